/*
 * Lets a player sign up for an event or cancel, in one of several forms. A linked tournament
 * replaces the whole panel with its own sign-up button. Otherwise an existing registration shows
 * its label and a cancel button, and without one a button opens the registration form. The
 * requests themselves are left to the parent through `onRegister` and `onCancel`.
 */
import { useState } from 'react';
import type { PublicEventDetail } from '#shared/api/shop-events';
import { goingLabel, registerButtonLabel } from '#shared/events/event-texts';
import { GLOSSARY } from '#shared/organizer/glossary';
import { useTask } from '../../core/async/use-task';
import { safeHttpUrl } from '../../core/dom/safe-url';
import { CancelButton } from '../../core/kit/fields/cancel-button';
import { Field } from '../../core/kit/fields/field';
import { Form } from '../../core/kit/fields/form';
import { TextField } from '../../core/kit/fields/text-field';
import { Panel } from '../../core/kit/layout/panel';
import { FormMessage } from '../../core/kit/notices/form-message';
import { OutsideLink } from '../../core/kit/outside-link';
import { useProfileStore } from '../../core/profile/profile-store';
import { TournamentSignUpButton } from '../events/linked-tournament';

/**
 * Both limits are applied by the inputs to the text as typed, before it is trimmed for sending.
 */
const NAME_MAX = 60;
const NOTE_MAX = 500;

interface SignUpPanelProps {
  detail: PublicEventDetail;
  /**
   * Blocks the cancel button and the button that opens the form; the open form has a busy flag of
   * its own.
   */
  isBusy: boolean;
  /** Rejects with an error whose message is shown in the form. */
  onRegister: (wish: { displayName: string; note?: string }) => Promise<void>;
  onCancel: () => void;
}

export function SignUpPanel({ detail, isBusy, onRegister, onCancel }: SignUpPanelProps) {
  const [isOpen, setOpen] = useState(false);
  const { tournament, signupUrl, capacity } = detail.event;
  // Returns before the count, the outside link and the registration are looked at, so none of
  // these appear for an event with a tournament.
  if (tournament) {
    return (
      <Panel title={GLOSSARY.signUp}>
        <p className="qlmr-event__line">{GLOSSARY.runsTournament}</p>
        <TournamentSignUpButton tournament={tournament} />
      </Panel>
    );
  }
  // A label takes precedence over `isOpen`: once there is a registration to show, the form gives
  // way to the cancel button even if it was open.
  const label = registerButtonLabel(detail.me?.registration);
  // The link text parses this with `new URL`, which throws on anything but a full address, so only
  // a checked value may get there.
  const elsewhere = safeHttpUrl(signupUrl);
  return (
    <Panel title={GLOSSARY.signUp}>
      <p className="qlmr-event__line">{goingLabel(detail.counts.going, capacity)}</p>
      {elsewhere && (
        <p className="qlmr-event__line">
          <OutsideLink href={elsewhere}>Sign up at {new URL(elsewhere).host}</OutsideLink>
        </p>
      )}
      {label ? (
        <p className="qlmr-event__row">
          <span className="qlmr-badge qlmr-badge--green">{label}</span>
          <button type="button" className="qlmr-btn" disabled={isBusy} onClick={onCancel}>
            Cancel registration
          </button>
        </p>
      ) : isOpen ? (
        <EventRegistrationForm onRegister={onRegister} onClose={() => setOpen(false)} />
      ) : (
        <button
          type="button"
          className="qlmr-btn qlmr-btn--primary"
          disabled={isBusy}
          onClick={() => setOpen(true)}
        >
          {GLOSSARY.signUp}
        </button>
      )}
    </Panel>
  );
}

function EventRegistrationForm({
  onRegister,
  onClose,
}: Pick<SignUpPanelProps, 'onRegister'> & { onClose: () => void }) {
  // `||` also covers a missing profile and a name made of spaces, so the suggestion is never
  // blank.
  const ownName = useProfileStore((store) => store.profile?.displayName.trim()) || 'Player';
  /** Null until the player changes the suggested name. */
  const [typedName, setTypedName] = useState<string | null>(null);
  const [note, setNote] = useState('');
  const { isBusy, error, run } = useTask('Event full — could not register.');
  // `??` keeps an emptied field empty instead of bringing the suggestion back while the player is
  // typing. A blank name disables the submit button. Until the first change, the field follows the
  // profile if that loads late.
  const name = typedName ?? ownName;

  const send = () =>
    run(async () => {
      // A blank note is left out altogether: spreading the empty string adds no property, so "  "
      // sends only the name.
      await onRegister({ displayName: name.trim(), ...(note.trim() && { note: note.trim() }) });
      // Reached only if the registration succeeded. A rejection skips it, so the form stays open
      // with the typed name and note.
      onClose();
    });
  return (
    <Form className="qlmr-event__form" isBusy={isBusy} onSubmit={() => void send()} onClose={onClose}>
      <TextField
        label="Display name"
        name="displayName"
        value={name}
        onChange={setTypedName}
        maxLength={NAME_MAX}
      />
      <Field label="Note to host (optional)">
        {(control) => (
          <textarea
            {...control}
            name="note"
            rows={3}
            maxLength={NOTE_MAX}
            value={note}
            onChange={({ target }) => setNote(target.value)}
          />
        )}
      </Field>
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
      <div className="qlmr-actions">
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={isBusy || !name.trim()}>
          {GLOSSARY.signUp}
        </button>
        <CancelButton onClose={onClose} />
      </div>
    </Form>
  );
}
