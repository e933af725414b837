import { type FormEvent, useState } from 'react';
import type { ReportSource } from '#shared/api/reports';
import { REPORT_REASON_LABELS, REPORT_REASONS, type ReportReason } from '#shared/support/reports';
import { FormMessage } from '../../core/kit/notices/form-message';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { reportChatMessage } from './report-message';
import { ReportSent } from './report-sent';
import './report.css';

interface ReportMessageDialogProps {
  source: ReportSource;
  messageId: string;
  onClose: () => void;
}

export function ReportMessageDialog({ source, messageId, onClose }: ReportMessageDialogProps) {
  const [reason, setReason] = useState<ReportReason | null>(null);
  const [isSending, setSending] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const [outcome, setOutcome] = useState<string | null>(null);

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (!reason || isSending) return;
    setSending(true);
    setError(null);
    const result = await reportChatMessage({ source, messageId, reason });
    setSending(false);
    if (result.ok) setOutcome(result.duplicate ? 'Already reported' : 'Thanks — a moderator will review it.');
    else if (result.tosRequired) onClose();
    else setError(result.error);
  };

  return (
    <ModalOverlay
      ariaLabel="Report message"
      className="qlmr-overlay__panel qlmr-overlay__panel--narrow"
      onClose={onClose}
    >
      {outcome ? (
        <ReportSent onClose={onClose}>{outcome}</ReportSent>
      ) : (
        <form className="qlmr-report" onSubmit={submit}>
          <h2>Report message</h2>
          <fieldset className="qlmr-report__reasons" aria-label="Reason">
            {REPORT_REASONS.map((value) => (
              <label key={value} className="qlmr-check">
                <input
                  type="radio"
                  // biome-ignore lint/a11y/noAutofocus: the dialog was opened to choose one of them.
                  autoFocus={value === REPORT_REASONS[0]}
                  name="chat-report-reason"
                  value={value}
                  checked={value === reason}
                  onChange={() => setReason(value)}
                />
                {REPORT_REASON_LABELS[value]}
              </label>
            ))}
          </fieldset>
          <FormMessage tone="error" isWaiting={isSending}>
            {error}
          </FormMessage>
          <div className="qlmr-actions">
            <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={onClose}>
              Cancel
            </button>
            <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={!reason || isSending}>
              {isSending ? 'Submitting...' : 'Submit'}
            </button>
          </div>
        </form>
      )}
    </ModalOverlay>
  );
}
