/*
 * Collects a support request in a draft, validates it and sends it, for signed-in players as well
 * as for guests. Each field writes its change into the one draft. On submit, the validation either
 * fills the errors beside the fields or lets the request go out. A failed request leaves the form
 * and its draft in place with a message, while a successful one replaces the form with a notice.
 */
import { useState } from 'react';
import type { SupportTicket } from '#shared/api/support-tickets';
import {
  EMPTY_DRAFT,
  SUPPORT_CATEGORIES,
  SUPPORT_LIMITS,
  type SupportTicketDraft,
  type TicketErrors,
  validateSupportTicket,
} from '#shared/support/ticket-draft';
import { APP_VERSION } from '../../core/app-version';
import { useTask } from '../../core/async/use-task';
import { takeFocus } from '../../core/dom/tab-stops';
import { CancelButton } from '../../core/kit/fields/cancel-button';
import { Field } from '../../core/kit/fields/field';
import { Form } from '../../core/kit/fields/form';
import { SelectField } from '../../core/kit/fields/select-field';
import { TextField } from '../../core/kit/fields/text-field';
import { FormMessage } from '../../core/kit/notices/form-message';
import { submitSupportTicket } from './support-requests';
import './support-ticket-form.css';

/**
 * The first entry stands for "nothing chosen yet". The others send the category's id and show its
 * label.
 */
const CATEGORY_OPTIONS = [
  { value: '', label: 'Choose one' },
  ...SUPPORT_CATEGORIES.map(({ id, label }) => ({ value: id, label })),
];

interface SupportTicketFormProps {
  /** The visitor isn't signed in, so the form asks for an e-mail address. */
  guest?: boolean;
  /**
   * Called once the request was accepted. The ticket is null if the answer held no valid one, so a
   * caller can't rely on getting it.
   */
  onCreated?: (ticket: SupportTicket | null) => void;
  /**
   * Also called by the Close button of the notice after sending. The form has a Cancel button only
   * if this is given.
   */
  onCancel?: () => void;
}

export function SupportTicketForm({ guest = false, onCreated, onCancel }: SupportTicketFormProps) {
  // Holds the text as typed, including outer spaces, which `submitSupportTicket` trims. If a
  // screenshot is chosen, the request is sent as form data, otherwise as JSON.
  const [draft, setDraft] = useState<SupportTicketDraft<File>>(EMPTY_DRAFT);
  // Replaced only on submit, so a message stays beside its field during editing until the next
  // attempt.
  const [errors, setErrors] = useState<TicketErrors>({});
  const [isSent, setSent] = useState(false);
  const { isBusy, error, setError, run } = useTask('Could not send your request.');
  // Merges into the latest draft rather than the rendered one, so that two changes before the next
  // render don't undo each other.
  const change = (changes: Partial<typeof draft>) => setDraft((now) => ({ ...now, ...changes }));

  const submit = async () => {
    const found = validateSupportTicket(draft, guest);
    setErrors(found);
    // Removes the message of an earlier failed attempt, which would otherwise stand next to new
    // field errors.
    setError(null);
    // The validation has one entry per faulty field, so an object without keys means that the
    // draft can be sent.
    if (Object.keys(found).length > 0) return;

    await run(async () => {
      const result = await submitSupportTicket(draft, { guest, appVersion: APP_VERSION });
      // A failure arrives as a value, not as a rejection. Throwing it hands the text to `run` and
      // skips the two steps below, so the draft survives for another try.
      if (!result.ok) throw new Error(result.error);
      setSent(true);
      onCreated?.(result.ticket);
    });
  };

  // Has to stay below the hooks, which React needs to run in the same order at each render.
  if (isSent) return <SentNotice guest={guest} onClose={onCancel} />;
  return (
    <Form
      className="qlmr-ticket-form"
      isBusy={isBusy}
      errors={errors}
      onSubmit={() => void submit()}
      onClose={onCancel}
    >
      <SelectField
        label="Category"
        name="category"
        error={errors.category}
        options={CATEGORY_OPTIONS}
        value={draft.category}
        onChange={(category) => change({ category })}
      />
      {guest && (
        <TextField
          label="Contact email"
          type="email"
          name="email"
          autoComplete="email"
          maxLength={SUPPORT_LIMITS.contactEmail}
          error={errors.contactEmail}
          value={draft.contactEmail}
          onChange={(contactEmail) => change({ contactEmail })}
        />
      )}
      <TextField
        label="Subject"
        name="subject"
        note={`${draft.subject.length}/${SUPPORT_LIMITS.subject}`}
        error={errors.subject}
        value={draft.subject}
        onChange={(subject) => change({ subject })}
      />
      <Field
        label="How can we help?"
        note={`${draft.body.length}/${SUPPORT_LIMITS.body}`}
        error={errors.body}
      >
        {(control) => (
          <textarea
            {...control}
            name="body"
            rows={6}
            value={draft.body}
            onChange={(event) => change({ body: event.target.value })}
          />
        )}
      </Field>
      <Field label="Screenshot (optional, PNG, JPEG or WebP, 5 MB max)" error={errors.screenshot}>
        {(control) => (
          <input
            {...control}
            type="file"
            aria-label="Screenshot"
            accept={SUPPORT_LIMITS.screenshotTypes.join(',')}
            onChange={(event) => change({ screenshot: event.target.files?.[0] ?? null })}
          />
        )}
      </Field>
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
      <div className="qlmr-actions">
        {onCancel && <CancelButton onClose={onCancel} />}
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={isBusy}>
          {isBusy ? 'Sending...' : 'Send request'}
        </button>
      </div>
    </Form>
  );
}

/**
 * Takes the place of the form after sending. The button that had the focus is gone by then, so the
 * notice takes the focus itself, and its status role lets screen readers announce it. Guests are
 * pointed to their email because the list of tickets is for signed-in players.
 */
function SentNotice({ guest, onClose }: { guest: boolean; onClose?: () => void }) {
  return (
    <div ref={takeFocus} className="qlmr-ticket-form" role="status">
      <h3>Request sent</h3>
      <p>
        {guest
          ? 'Check your email: we sent you a link to view this request and reply to us.'
          : 'We will reply here. Find it under My tickets.'}
      </p>
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={onClose}>
          Close
        </button>
      </div>
    </div>
  );
}
