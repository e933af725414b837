import { useState } from 'react';
import { useNavigate } from 'react-router';
import {
  HOUSE_JOIN_POLICIES,
  HOUSE_TEXT_LIMITS,
  HOUSE_TYPES,
  HOUSE_VISIBILITIES,
  MAX_PICKED_GAMES,
  PLAY_STYLES,
  REGIONS,
} from '#shared/houses/house-choices';
import { houseRoute } from '#shared/links/place-routes';
import { ONLINE_GAME_TYPES } from '../../content/games/game-lists';
import { GameTilePicker } from '../../content/games/rails/game-tile-picker';
import { useTask } from '../../core/async/use-task';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { CapitalsInput } from '../../core/kit/fields/capitals-input';
import { Field } from '../../core/kit/fields/field';
import { Form } from '../../core/kit/fields/form';
import { SelectField } from '../../core/kit/fields/select-field';
import { TextField } from '../../core/kit/fields/text-field';
import { Panel } from '../../core/kit/layout/panel';
import { FormMessage } from '../../core/kit/notices/form-message';
import { Spinner } from '../../core/kit/notices/spinner';
import { useToastStore } from '../../core/toasts/toast-store';
import { socialHref } from '../../social/social-routes';
import { BackToHouses } from '../display/back-to-houses';
import { HouseShield } from '../display/house-shield';
import { createHouse, uploadHouseImage } from '../house-requests';
import { ChoiceField } from './choice-field';
import {
  buildCreateHousePayload,
  checkFoundForm,
  type FoundErrors,
  type FoundForm,
  HOUSE_ACCENT_COLORS,
  JOIN_POLICY_TEXTS,
  NEW_HOUSE,
  toggleCapped,
} from './found-form';
import { ImagePickTile } from './image-pick-tile';
import './found-house.css';

const asOptions = <Value extends string>(values: readonly Value[]) =>
  values.map((value) => ({ value, label: value }));

const PLAY_STYLE_OPTIONS = PLAY_STYLES.map(({ id, label }) => ({ value: id, label }));
const REGION_OPTIONS = [
  { value: '', label: 'No region' },
  ...REGIONS.map(({ id, label }) => ({ value: id, label })),
];

const NO_PICTURES = { image: null, banner: null };

const tellOfPicture = (kind: keyof typeof NO_PICTURES) =>
  useToastStore.getState().push({
    title: `Your House has no ${kind === 'image' ? 'profile image' : 'banner'} yet`,
    body: 'It could not be saved. Add it again under Manage.',
    tone: 'error',
  });

/** Where a player founds a house. */
export function FoundHousePage() {
  const navigate = useNavigate();
  const [form, setForm] = useState(NEW_HOUSE);
  const [pictures, setPictures] = useState<Record<keyof typeof NO_PICTURES, File | null>>(NO_PICTURES);
  const [errors, setErrors] = useState<FoundErrors>({});
  const { isBusy, error, run, isHere } = useTask('Could not found the House.');
  /** Until the page is left: it can't be founded again. */
  const [isFounded, setFounded] = useState(false);

  const change = (changes: Partial<FoundForm>) => setForm((now) => ({ ...now, ...changes }));

  function found() {
    const missing = checkFoundForm(form);
    setErrors(missing);
    if (Object.keys(missing).length > 0) return;
    void run(async () => {
      const { id } = await createHouse(buildCreateHousePayload(form));
      setFounded(true);
      for (const kind of ['image', 'banner'] as const) {
        const file = pictures[kind];
        // The house stands without them, and its console takes them later.
        if (file && id) await uploadHouseImage(id, kind, file).catch(() => tellOfPicture(kind));
      }
      // Back would invite to found another one.
      if (isHere.current) navigate(id ? houseRoute(id) : socialHref({ tab: 'houses' }), { replace: true });
    });
  }

  return (
    <Form
      className="qlmr-page"
      data-pillar="community"
      isBusy={isBusy || isFounded}
      errors={errors}
      onSubmit={found}
    >
      <BackToHouses />
      <PageBanner
        pillar="community"
        eyebrow="Community"
        title="Found a House"
        subtitle="Pick your games, set the tone and start recruiting your crew."
      />
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
      <div className="qlmr-found">
        <Panel title="Identity" contentClassName="qlmr-found__fields">
          <div className="qlmr-found__names">
            <TextField
              label="House Name *"
              name="name"
              placeholder="e.g. Iron Vanguard"
              error={errors.name}
              value={form.name}
              onChange={(name) => change({ name })}
            />
            <Field label="Tag (2–6 chars) *" error={errors.tag}>
              {(control) => (
                <CapitalsInput
                  {...control}
                  name="tag"
                  placeholder="IVG"
                  maxLength={HOUSE_TEXT_LIMITS.tag}
                  value={form.tag}
                  onChange={(tag) => change({ tag })}
                />
              )}
            </Field>
          </div>
          <div className="qlmr-field">
            <span className="qlmr-field__label">Emblem Color</span>
            <div className="qlmr-found__emblem">
              <HouseShield house={{ ...form, name: '?', imageUrl: null }} />
              <fieldset className="qlmr-found__chips" aria-label="Emblem Color">
                {HOUSE_ACCENT_COLORS.map(({ name, value }) => (
                  <button
                    key={value}
                    type="button"
                    className="qlmr-found__swatch"
                    style={{ background: value }}
                    title={value}
                    aria-label={name}
                    aria-pressed={value === form.emblemColor}
                    onClick={() => change({ emblemColor: value })}
                  />
                ))}
              </fieldset>
            </div>
          </div>
          <div className="qlmr-found__pictures">
            <ImagePickTile
              label="Profile"
              aspect="1"
              file={pictures.image}
              onPick={(image) => setPictures({ ...pictures, image })}
            />
            <ImagePickTile
              label="Banner"
              hint="Shown behind the House header."
              aspect="16 / 6"
              file={pictures.banner}
              onPick={(banner) => setPictures({ ...pictures, banner })}
            />
          </div>
          <p className="qlmr-field__hint">
            Profile image is shown instead of the emblem when set. Both optional.
          </p>
          <Field label="Description">
            {(control) => (
              <textarea
                {...control}
                name="description"
                rows={4}
                placeholder="What is your House about?"
                value={form.description}
                onChange={({ target }) => change({ description: target.value })}
              />
            )}
          </Field>
        </Panel>
        <Panel title="Games, type & access" contentClassName="qlmr-found__fields">
          <fieldset className="qlmr-field" aria-label="Games">
            <span className="qlmr-field__label">Games * (up to {MAX_PICKED_GAMES})</span>
            <GameTilePicker
              games={ONLINE_GAME_TYPES}
              activeGames={form.games}
              isAvailable={() => true}
              onSelect={(game) => change({ games: toggleCapped(form.games, game) })}
            />
            {errors.games && (
              <p className="qlmr-field__error" role="alert">
                {errors.games}
              </p>
            )}
          </fieldset>
          <ChoiceField
            label="House Type"
            options={asOptions(HOUSE_TYPES)}
            value={form.type}
            onChange={(type) => change({ type })}
          />
          <ChoiceField
            label="Visibility"
            options={asOptions(HOUSE_VISIBILITIES)}
            value={form.visibility}
            onChange={(visibility) => change({ visibility })}
          />
          <ChoiceField
            label="Join Policy"
            options={asOptions(HOUSE_JOIN_POLICIES)}
            value={form.joinPolicy}
            onChange={(joinPolicy) => change({ joinPolicy })}
            hint={JOIN_POLICY_TEXTS[form.joinPolicy]}
          />
          <SelectField
            label="Region (optional)"
            name="region"
            options={REGION_OPTIONS}
            value={form.region}
            onChange={(region) => change({ region })}
          />
          <ChoiceField
            label="Play style"
            options={PLAY_STYLE_OPTIONS}
            value={form.playstyle}
            onChange={(playstyle) => change({ playstyle })}
          />
          <div className="qlmr-field">
            <span className="qlmr-field__label">Recruiting</span>
            <div className="qlmr-found__chips">
              <button
                type="button"
                className="qlmr-btn qlmr-btn--sm"
                aria-pressed={form.recruiting}
                onClick={() => change({ recruiting: !form.recruiting })}
              >
                {form.recruiting ? 'Recruiting new members' : 'Not recruiting'}
              </button>
            </div>
          </div>
        </Panel>
      </div>
      <div className="qlmr-actions">
        <button
          type="submit"
          className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
          disabled={isBusy || isFounded}
        >
          {isBusy || isFounded ? (
            <>
              <Spinner /> Creating...
            </>
          ) : (
            'Found this House'
          )}
        </button>
      </div>
    </Form>
  );
}
