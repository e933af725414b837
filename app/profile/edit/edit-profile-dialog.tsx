/*
 * Lets a player edit their own profile in a dialog and saves the result. The fields work on a
 * local copy of the profile, next to an untouched copy from the moment the dialog opened. On
 * submit the copy is checked first; if it passes, it is merged with the newest profile, turned
 * into a request and sent through the profile store. The dialog closes after a successful save and
 * stays open with the typed values after a failed one.
 */
import { type ReactNode, useState } from 'react';
import { POSTAL_CODE_HELP } from '#shared/account/postal-code';
import { toggleInList } from '#shared/lib/lists';
import { mergeChanges } from '#shared/lib/merging';
import { INTERESTS, INTERESTS_MAX } from '#shared/profile/interests';
import { BIO_MAX, DISPLAY_NAME_MAX, LOCATION_MAX, TAGLINE_MAX } from '#shared/profile/profile-texts';
import { SOCIAL_KINDS } from '#shared/profile/social-links';
import { ONLINE_GAME_TYPES } from '../../content/games/game-lists';
import { GAME_NAMES } from '../../content/games/game-names';
import { newestPlayer } from '../../core/api/player-requests';
import { useTask } from '../../core/async/use-task';
import { Field } from '../../core/kit/fields/field';
import { TextField } from '../../core/kit/fields/text-field';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { FormDialog } from '../../core/kit/overlays/form-dialog';
import type { PlayerProfile } from '../../core/profile/player-profile';
import { useProfileStore } from '../../core/profile/profile-store';
import { useAuthStore } from '../../core/session/auth-store';
import { changesOf, errorsIn, type FormErrors, formOf, type ProfileForm, SOCIALS } from './profile-form';
import './edit-profile-dialog.css';

/**
 * `profile` fills the form on the first render; after that only its id is used. `onClose` is
 * handed to the dialog frame and is also called after a successful save.
 */
interface EditProfileDialogProps {
  profile: PlayerProfile;
  onClose: () => void;
}

/**
 * Merges three versions: what the form started with, what the player typed and what the profile
 * holds now. Thus an edit made elsewhere while the dialog was open can be told apart from a value
 * the player left alone. Rejects if the store reports an error.
 */
async function save(playerId: string, form: ProfileForm, initial: ProfileForm): Promise<void> {
  const newest = await newestPlayer(playerId);
  // The fetched profile doesn't supply the ZIP code, so the starting one is filled in. Without a
  // newer profile the starting values serve as the latest ones.
  const latest = newest ? formOf(newest, initial.postalCode) : initial;
  // The second argument is `latest`, not `initial`: the privacy setting and ZIP code are left out
  // if they already match what is stored.
  const changes = changesOf(mergeChanges(initial, form, latest), latest);
  await useProfileStore.getState().updateProfile(changes);
  // The store keeps a failure in its state, so it is read again after the update and thrown.
  // Otherwise the caller would go on and close the dialog.
  const { error } = useProfileStore.getState();
  if (error) throw new Error(error);
  // Reached only after a successful update. An empty string is a removed ZIP code and becomes null
  // in the auth store; undefined means it wasn't part of the request, so the stored one stays.
  if (changes.postalCode !== undefined) useAuthStore.getState().setPostalCode(changes.postalCode || null);
}

export function EditProfileDialog({ profile, onClose }: EditProfileDialogProps) {
  // Taken once, on the first render, and never set again. If it followed later changes of
  // `profile`, the merge in `save` would lose its common starting point.
  const [initial] = useState(() => formOf(profile, useAuthStore.getState().postalCode ?? null));
  const [form, setForm] = useState(initial);
  /**
   * `found`: the errors of the last attempt to save, to scroll to the first one. `errors`: those that weren't corrected
   * since.
   */
  const [found, setFound] = useState<FormErrors>({});
  const [errors, setErrors] = useState<FormErrors>({});
  const { isBusy, error, setError, run } = useTask('Failed to save profile. Please try again.');
  // Checked on each render, not on submit: a name of nothing but spaces shows its error at once
  // and makes the dialog not ready. That is why `errorsIn` has no entry for the name.
  const hasName = form.displayName.trim() !== '';

  // Merges the top level only, into the latest state, so two changes in a row don't undo each
  // other. Nested values such as `links` must be passed whole.
  const change = (changes: Partial<ProfileForm>) => setForm((last) => ({ ...last, ...changes }));
  // Copies the errors without this field and leaves `found` as it was.
  const forget = (field: keyof FormErrors) => setErrors(({ [field]: _, ...others }) => others);

  const submit = () => {
    // Clears the message of an earlier failed save first, because the return below would otherwise
    // leave it beside the new field errors.
    setError(null);
    const wrong = errorsIn(form);
    // Both are set even when nothing is wrong, which removes the marks of the previous attempt.
    setFound(wrong);
    setErrors(wrong);
    if (Object.keys(wrong).length > 0) return;
    // `onClose` comes after the awaited save, so a rejection skips it and the typed values aren't
    // lost.
    void run(async () => {
      await save(profile.id, form, initial);
      onClose();
    });
  };

  return (
    <FormDialog
      title="Edit profile"
      heading="Edit Profile"
      submitLabel="Save"
      busyLabel="Saving…"
      isBusy={isBusy}
      isReady={hasName}
      error={error}
      errors={found}
      onSubmit={submit}
      className="qlmr-edit-profile"
      onClose={onClose}
    >
      <TextField
        label="Display Name"
        name="displayName"
        maxLength={DISPLAY_NAME_MAX}
        value={form.displayName}
        error={hasName ? null : 'Display name is required.'}
        onChange={(displayName) => change({ displayName })}
      />
      <TextField
        label="Tagline"
        name="tagline"
        maxLength={TAGLINE_MAX}
        note={<CharCounter length={form.tagline.length} max={TAGLINE_MAX} />}
        value={form.tagline}
        onChange={(tagline) => change({ tagline })}
      />
      <Field label="Bio" note={<CharCounter length={form.bio.length} max={BIO_MAX} />}>
        {(control) => (
          <textarea
            {...control}
            name="bio"
            rows={3}
            maxLength={BIO_MAX}
            value={form.bio}
            onChange={({ target }) => change({ bio: target.value })}
          />
        )}
      </Field>
      <div className="qlmr-edit-profile__pair">
        <TextField
          label="Location"
          name="location"
          maxLength={LOCATION_MAX}
          note={<CharCounter length={form.location.length} max={LOCATION_MAX} />}
          value={form.location}
          onChange={(location) => change({ location })}
        />
        <TextField
          label="ZIP code"
          name="postalCode"
          note="(optional)"
          maxLength={10}
          inputMode="numeric"
          autoComplete="postal-code"
          hint={POSTAL_CODE_HELP}
          error={errors.postalCode}
          value={form.postalCode}
          onChange={(postalCode) => {
            // The error goes away with the first keystroke; the new text isn't checked until the
            // next submit.
            forget('postalCode');
            change({ postalCode });
          }}
        />
        {SOCIAL_KINDS.map((kind) => (
          <TextField
            key={kind}
            label={SOCIALS[kind].label}
            name={kind}
            placeholder={SOCIALS[kind].help}
            hint={errors[kind] ? null : SOCIALS[kind].help}
            error={errors[kind]}
            value={form.links[kind]}
            onChange={(value) => {
              forget(kind);
              // `change` replaces `links` as a whole, so the other links have to be copied in, or
              // they would vanish from the form.
              change({ links: { ...form.links, [kind]: value } });
            }}
          />
        ))}
      </div>
      <Chips label="Tags" note={`${form.tags.length}/${INTERESTS_MAX} selected`}>
        {INTERESTS.map((tag) => {
          // At the limit the tags that aren't chosen are disabled, but chosen ones stay clickable.
          // Otherwise a player with a full list could not swap one tag for another.
          const isChosen = form.tags.includes(tag);
          return (
            <button
              key={tag}
              type="button"
              className="qlmr-btn qlmr-btn--sm"
              aria-pressed={isChosen}
              disabled={!isChosen && form.tags.length >= INTERESTS_MAX}
              onClick={() => change({ tags: toggleInList(form.tags, tag) })}
            >
              {tag}
            </button>
          );
        })}
      </Chips>
      <Chips label="Banner">
        {[null, ...ONLINE_GAME_TYPES].map((game) => (
          <button
            key={game}
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            aria-pressed={form.bannerKey === game}
            onClick={() => change({ bannerKey: game })}
          >
            {game ? (
              <>
                <GameGlyph gameType={game} name="none" layout="row" /> {GAME_NAMES[game]}
              </>
            ) : (
              'Derive from my main game'
            )}
          </button>
        ))}
      </Chips>
      <fieldset className="qlmr-edit-profile__privacy">
        <legend>Privacy</legend>
        <label>
          <input
            type="checkbox"
            name="shareDecksCollection"
            checked={form.shareDecksCollection}
            onChange={({ target }) => change({ shareDecksCollection: target.checked })}
          />{' '}
          Show my decks and collection to other players
        </label>
        <p>Off by default. When off, nobody else can see your decks, collection or collection progress.</p>
      </fieldset>
    </FormDialog>
  );
}

/**
 * Marks a text as too long only above the limit: with a `max` of 100, 100/100 looks normal and
 * 101/100 is highlighted. `maxLength` limits typing but doesn't shorten a value that was already
 * longer when the form was filled, so this state can occur.
 */
function CharCounter({ length, max }: { length: number; max: number }) {
  return (
    <span className={length > max ? 'qlmr-edit-profile__excess' : undefined}>
      {length}/{max}
    </span>
  );
}

/**
 * Groups toggle buttons in a fieldset, so that the legend names the whole group. The note is left
 * out when it is missing or empty.
 */
function Chips({ label, note, children }: { label: string; note?: string; children: ReactNode }) {
  return (
    <fieldset className="qlmr-edit-profile__chips">
      <legend>
        {label} {note && <span className="qlmr-field__hint">{note}</span>}
      </legend>
      {children}
    </fieldset>
  );
}
