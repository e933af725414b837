/*
 * Uploads a new avatar and saves a portrait border, both through the profile store. The visible
 * avatar button forwards its click to a hidden file input, whose change event starts the upload.
 * The border picker is mounted only while open and marks a clicked border at once, before the
 * store has finished saving it. Errors aren't handled here but read from the store.
 */
import { type ChangeEvent, useRef, useState } from 'react';
import { PICTURE_TYPES } from '#shared/lib/pictures';
import { PORTRAIT_BORDER_LABELS, PORTRAIT_BORDERS, type PortraitBorder } from '#shared/profile/cosmetics';
import { Icon } from '../../core/kit/icons/icon';
import { FormMessage } from '../../core/kit/notices/form-message';
import { Avatar } from '../../core/kit/portraits/avatar';
import { PortraitFrame } from '../../core/kit/portraits/portrait-frame';
import type { PlayerProfile } from '../../core/profile/player-profile';
import { useProfileStore } from '../../core/profile/profile-store';
import './portrait-box.css';

/** Lets players change their picture and its border. */
export function PortraitBox({ profile }: { profile: PlayerProfile }) {
  // The store has one error for its actions, so this message isn't tied to the upload alone.
  const error = useProfileStore((store) => store.error);
  const [isOpen, setOpen] = useState(false);
  // Needed to open the file dialog from the button, as the input itself is hidden.
  const picker = useRef<HTMLInputElement>(null);

  const upload = ({ target }: ChangeEvent<HTMLInputElement>) => {
    // Without a chosen file the list is empty, `file` is undefined and nothing is uploaded. The
    // file has to be taken before the input is cleared below.
    const [file] = target.files ?? [];
    if (file) void useProfileStore.getState().uploadAvatar(file);
    // Otherwise choosing the same file again wouldn't fire an event.
    target.value = '';
  };
  return (
    <section className="qlmr-portrait-box" aria-label="Portrait">
      <input ref={picker} type="file" accept={PICTURE_TYPES.join()} hidden onChange={upload} />
      <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={() => picker.current?.click()}>
        <Icon name="camera" /> Change Avatar
      </button>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--sm"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        {isOpen ? 'Hide Borders' : 'Change Border'}
      </button>
      <FormMessage tone="error">{error}</FormMessage>
      {isOpen && <BorderPicker profile={profile} />}
    </section>
  );
}

function BorderPicker({ profile }: { profile: PlayerProfile }) {
  // Marked as pressed whenever `chosen` is null, so after an answer the profile decides again.
  const saved = profile.cosmetics.activePortraitBorder;
  /** The clicked border, shown until the service has answered. */
  const [chosen, setChosen] = useState<PortraitBorder | null>(null);
  // Clicks may overlap, as the buttons stay enabled while a border is being saved.
  const choose = async (border: PortraitBorder) => {
    setChosen(border);
    const cosmetics = { activePortraitBorder: border };
    await useProfileStore.getState().updateProfile({ cosmetics });
    // Clears the mark only if it still belongs to this request. After clicks on A and then B, the
    // answer for A finds B and leaves it, and the answer for B sets null. Clearing it regardless
    // would make the mark jump back to the saved border while B is still pending.
    setChosen((last) => (last === border ? null : last));
  };
  return (
    <fieldset className="qlmr-portrait-box__borders">
      <legend>Portrait Border</legend>
      {PORTRAIT_BORDERS.map((border) => (
        <button
          key={border}
          type="button"
          aria-pressed={border === (chosen ?? saved)}
          onClick={() => void choose(border)}
        >
          <span aria-hidden="true">
            <PortraitFrame border={border} size="sm">
              <Avatar name={profile.displayName} />
            </PortraitFrame>
          </span>
          {PORTRAIT_BORDER_LABELS[border]}
        </button>
      ))}
    </fieldset>
  );
}
