import { type FormEvent, useEffect, useRef, useState } from 'react';
import {
  EMPTY_DRAFT,
  SUPPORT_CATEGORIES,
  SUPPORT_LIMITS,
  type SupportTicketDraft,
  type TicketErrors,
  validateSupportTicket,
} from '#shared/support/ticket-draft';
import { APP_VERSION } from '../../core/app-version';
import { FormMessage } from '../../core/kit/notices/form-message';
import { submitSupportTicket } from './submit-ticket';
import { TicketField } from './ticket-field';
import './support-ticket-form.css';

type Draft = SupportTicketDraft<File>;

export interface SupportTicketFormProps {
  /** Whether nobody is signed in, so that the answer has to go to an e-mail address. */
  guest?: boolean;
  /** What was written earlier and not sent. */
  unsent?: Draft;
  /** Hears of every change, for a host that may close the form by mistake. */
  onWrite?: (draft: Draft) => void;
  onCancel?: () => void;
}

export function SupportTicketForm({
  guest = false,
  unsent = EMPTY_DRAFT,
  onWrite,
  onCancel,
}: SupportTicketFormProps) {
  const [draft, setDraft] = useState<Draft>(unsent);
  const [errors, setErrors] = useState<TicketErrors>({});
  const [failure, setFailure] = useState<string | null>(null);
  const [progress, setProgress] = useState<'writing' | 'sending' | 'sent'>('writing');
  const change = (changes: Partial<Draft>) => {
    const next = { ...draft, ...changes };
    setDraft(next);
    // No page can fill in a field for files, and none is sent that doesn't show there.
    onWrite?.({ ...next, screenshot: null });
  };

  // The first field to mend may lie outside the dialog's view.
  const form = useRef<HTMLFormElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the errors decide which field that is.
  useEffect(() => {
    form.current?.querySelector<HTMLElement>('[aria-invalid="true"]')?.focus();
  }, [errors]);

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (progress !== 'writing') return;
    const found = validateSupportTicket(draft, guest);
    setErrors(found);
    setFailure(null);
    if (Object.keys(found).length > 0) return;

    setProgress('sending');
    const result = await submitSupportTicket(draft, { guest, appVersion: APP_VERSION });
    setProgress(result.ok ? 'sent' : 'writing');
    if (result.ok) onWrite?.(EMPTY_DRAFT);
    else setFailure(result.error);
  };

  if (progress === 'sent') return <SentNotice guest={guest} onClose={onCancel} />;
  return (
    <form ref={form} className="qlmr-ticket-form" noValidate onSubmit={submit}>
      <TicketField label="Category" error={errors.category}>
        {(attributes) => (
          <select
            {...attributes}
            name="category"
            value={draft.category}
            onChange={(event) => change({ category: event.target.value })}
          >
            <option value="">Choose one</option>
            {SUPPORT_CATEGORIES.map(({ id, label }) => (
              <option key={id} value={id}>
                {label}
              </option>
            ))}
          </select>
        )}
      </TicketField>
      {guest && (
        <TicketField label="Contact email" error={errors.contactEmail}>
          {(attributes) => (
            <input
              {...attributes}
              type="email"
              name="email"
              autoComplete="email"
              maxLength={SUPPORT_LIMITS.contactEmail}
              value={draft.contactEmail}
              onChange={(event) => change({ contactEmail: event.target.value })}
            />
          )}
        </TicketField>
      )}
      <TicketField
        label="Subject"
        error={errors.subject}
        length={{ typed: draft.subject.length, limit: SUPPORT_LIMITS.subject }}
      >
        {(attributes) => (
          <input
            {...attributes}
            name="subject"
            value={draft.subject}
            onChange={(event) => change({ subject: event.target.value })}
          />
        )}
      </TicketField>
      <TicketField
        label="How can we help?"
        error={errors.body}
        length={{ typed: draft.body.length, limit: SUPPORT_LIMITS.body }}
      >
        {(attributes) => (
          <textarea
            {...attributes}
            name="body"
            rows={6}
            value={draft.body}
            onChange={(event) => change({ body: event.target.value })}
          />
        )}
      </TicketField>
      <TicketField label="Screenshot (optional, PNG, JPEG or WebP, 5 MB max)" error={errors.screenshot}>
        {(attributes) => (
          <input
            {...attributes}
            type="file"
            aria-label="Screenshot"
            accept={SUPPORT_LIMITS.screenshotTypes.join(',')}
            onChange={(event) => change({ screenshot: event.target.files?.[0] ?? null })}
          />
        )}
      </TicketField>
      <FormMessage tone="error" isWaiting={progress === 'sending'}>
        {failure}
      </FormMessage>
      <div className="qlmr-actions">
        {onCancel && (
          <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={onCancel}>
            Cancel
          </button>
        )}
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={progress === 'sending'}>
          {progress === 'sending' ? 'Sending...' : 'Send request'}
        </button>
      </div>
    </form>
  );
}

function SentNotice({ guest, onClose }: { guest: boolean; onClose?: () => void }) {
  return (
    <div ref={focusButton} className="qlmr-ticket-form" role="status">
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

/** The button that had the focus has gone with the form. */
function focusButton(notice: HTMLElement | null) {
  notice?.querySelector('button')?.focus();
}
