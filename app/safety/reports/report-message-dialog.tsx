/*
 * Asks for a reason and reports a chat message or post with it. The choice enables the submit
 * button, `submit` runs through `useTask`, and its result ends in one of three ways: an outcome
 * that replaces the form, an error text in the form, or a closed dialog.
 */
import { useState } from 'react';
import type { ReportSource } from '#shared/api/reports';
import { REPORT_REASON_LABELS, REPORT_REASONS, type ReportReason } from '#shared/support/reports';
import { useTask } from '../../core/async/use-task';
import { FormDialog } from '../../core/kit/overlays/form-dialog';
import { reportChatMessage } from './report-message';
import { ReportSent } from './report-sent';
import './report.css';

interface ReportMessageDialogProps {
  source: ReportSource;
  messageId: string;
  onClose: () => void;
}

export function ReportMessageDialog({ source, messageId, onClose }: ReportMessageDialogProps) {
  // Null until the player chooses, which keeps the form from being ready. No reason is
  // preselected, although the first one has the focus.
  const [reason, setReason] = useState<ReportReason | null>(null);
  const { isBusy, error, run } = useTask('Could not submit the report.');
  const [outcome, setOutcome] = useState<string | null>(null);

  const submit = async () => {
    // Also narrows the type, because a request needs a reason.
    if (!reason) return;
    const result = await reportChatMessage({ source, messageId, reason });
    // A duplicate counts as success with its own text. With `tosRequired` the dialog closes
    // without a message. Other failures are thrown so that `run` can show their text as `error`.
    if (result.ok) setOutcome(result.duplicate ? 'Already reported' : 'Thanks — a moderator will review it.');
    else if (result.tosRequired) onClose();
    else throw new Error(result.error);
  };

  return (
    <FormDialog
      title="Report message"
      submitLabel="Submit"
      busyLabel="Submitting..."
      isBusy={isBusy}
      isReady={reason !== null}
      closesFreely
      isNarrow
      error={error}
      outcome={outcome && <ReportSent onClose={onClose}>{outcome}</ReportSent>}
      onSubmit={() => void run(submit)}
      onClose={onClose}
    >
      <fieldset className="qlmr-report__reasons" aria-label="Reason">
        {REPORT_REASONS.map((value) => (
          <label key={value} className="qlmr-check">
            <input
              type="radio"
              // biome-ignore lint/a11y/noAutofocus: the first reason should have the focus when the dialog opens.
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
    </FormDialog>
  );
}
