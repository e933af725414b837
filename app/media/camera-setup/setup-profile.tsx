/*
 * Manages setup profiles through the monitoring store, which holds both the active profile and the
 * saved ones. A single state value tells whether the rename field, the create form or the delete
 * dialog is open, so two of them are never open together. Both text fields receive `close`, which
 * removes them, and `leave`, which moves the focus back to the button that opened them. They end
 * in different ways: renaming is saved on blur, creating only on submit.
 */
import { type KeyboardEvent, type MouseEvent, useRef, useState } from 'react';
import { boardCameraSlots, type MonitoringProfile, NO_MICROPHONE } from '#shared/camera/camera-profile';
import { countText } from '#shared/lib/texts';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { Form } from '../../core/kit/fields/form';
import { ConfirmDialog } from '../../core/kit/overlays/confirm-dialog';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import './setup-profile.css';

/** Lets the player choose, create, rename, copy and delete setup profiles. */
export function SetupProfile() {
  const profile = useMonitoringStore((store) => store.profile);
  // May be empty; the select then offers just the active profile, so that its value still matches
  // an option.
  const saved = useMonitoringStore((store) => store.savedProfiles);
  const { switchProfile, duplicateProfile, deleteProfile } = useMonitoringStore.getState();
  const [asked, setAsked] = useState<'rename' | 'create' | 'delete' | null>(null);
  const asker = useRef<HTMLElement>(null);
  const { id, name } = profile;
  // Called while rendering, it returns the click handler for one button. `currentTarget` is stored
  // at once because it is only set while the event is being handled.
  const ask = (what: typeof asked) => (event: MouseEvent<HTMLElement>) => {
    asker.current = event.currentTarget;
    setAsked(what);
  };
  const close = () => setAsked(null);
  /** Returns the focus to the button that opened the field, for keyboard users. */
  const leave = () => asker.current?.focus();
  return (
    <div className="qlmr-setup-profile">
      {asked === 'rename' ? (
        <RenameField {...{ id, name, close, leave }} />
      ) : (
        <select
          aria-label="Active setup profile"
          value={id}
          onChange={({ target }) => switchProfile(target.value)}
        >
          {(saved.length > 0 ? saved : [profile]).map((entry) => (
            <option key={entry.id} value={entry.id}>
              {entry.name}
            </option>
          ))}
        </select>
      )}
      <div className="qlmr-setup-profile__buttons">
        <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={ask('rename')}>
          Rename
        </button>
        <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={ask('create')}>
          + New
        </button>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          onClick={onFirstClick(() => duplicateProfile(id, `${name} Copy`))}
        >
          Duplicate
        </button>
        {saved.length > 1 && (
          <button type="button" className="qlmr-btn qlmr-btn--sm" data-accent="red" onClick={ask('delete')}>
            Delete
          </button>
        )}
      </div>
      {asked === 'create' && <NewProfile {...{ close, leave }} />}
      {asked === 'delete' && (
        <ConfirmDialog
          title={`Delete profile "${name}"?`}
          confirmLabel="Delete"
          onConfirm={() => {
            // The Delete button is offered only with two or more saved profiles, so the last one
            // isn't deleted from here.
            deleteProfile(id);
            close();
          }}
          onCancel={close}
        />
      )}
      <p className="qlmr-field__hint">{summaryOf(profile)}</p>
    </div>
  );
}

/**
 * Cameras are counted among the board slots only, but zones across all slots.
 */
function summaryOf({ cameras, microphoneDeviceId }: MonitoringProfile): string {
  const boards = boardCameraSlots(cameras).length;
  const zones = cameras.flatMap((slot) => slot.zones).length;
  return [
    countText(boards, 'camera'),
    countText(zones, 'zone'),
    microphoneDeviceId === NO_MICROPHONE ? 'No mic' : 'Mic configured',
  ].join(' · ');
}

interface NameFieldProps {
  close: () => void;
  /** Moves the focus out of the field. */
  leave: () => void;
}

/** Replaces the select until it loses the focus, which saves the name. */
function RenameField({ id, name, close, leave }: NameFieldProps & { id: string; name: string }) {
  const onKeyDown = (event: KeyboardEvent<HTMLInputElement>) => {
    if (event.key !== 'Escape' && event.key !== 'Enter') return;
    // An empty name isn't saved on blur.
    if (event.key === 'Escape') event.currentTarget.value = '';
    // Otherwise the same key press would also activate the button that gets the focus.
    event.preventDefault();
    // Moving the focus fires the blur handler, which does the saving and closing. Enter therefore
    // saves the text, while Escape arrives there with an empty field.
    leave();
  };
  return (
    <input
      ref={focus}
      aria-label="Profile name"
      defaultValue={name}
      onKeyDown={onKeyDown}
      onBlur={({ target }) => {
        // The field is uncontrolled, so this reads what is in the DOM, including the text that
        // Escape has just cleared. A name of spaces counts as empty and leaves the old name in
        // place.
        const text = target.value.trim();
        if (text) useMonitoringStore.getState().renameProfile(id, text);
        close();
      }}
    />
  );
}

function NewProfile({ close, leave }: NameFieldProps) {
  const [name, setName] = useState('');
  // The focus moves while the form still exists. If the focused input were removed first, keyboard
  // users would lose their place on the page.
  const end = () => {
    leave();
    close();
  };
  return (
    <Form
      className="qlmr-setup-profile__new"
      isBusy={false}
      onSubmit={() => {
        // The name can't be blank here: the submit button is disabled until the trimmed text has a
        // character.
        useMonitoringStore.getState().createProfile(name.trim());
        end();
      }}
      onClose={end}
    >
      <input
        ref={focus}
        aria-label="Name of the new profile"
        placeholder="Profile name…"
        value={name}
        onChange={({ target }) => setName(target.value)}
        onKeyDown={({ key }) => key === 'Escape' && end()}
      />
      <button type="submit" className="qlmr-btn" disabled={!name.trim()}>
        Create
      </button>
    </Form>
  );
}

/**
 * Used as a ref callback: React passes the input on mounting and null on removal. Defined outside
 * the components, it stays the same function, so React doesn't call it again on each render and
 * pull the focus back while the field is open.
 */
function focus(input: HTMLInputElement | null): void {
  input?.focus();
}
