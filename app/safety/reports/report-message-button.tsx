/*
 * Renders a flag button that opens the dialog for reporting one message. `useReportGate` decides
 * whether the button is disabled, and its text then replaces the usual tooltip and extends the
 * label for screen readers.
 */
import { useState } from 'react';
import type { ReportSource } from '#shared/api/reports';
import { classNames } from '#shared/lib/class-names';
import { inPart } from '../../core/parts/in-part';
import { useReportGate } from './report-gate';

const ReportMessageDialog = inPart(() => import('./report-message-dialog'), 'ReportMessageDialog');

interface ReportMessageButtonProps {
  source: ReportSource;
  messageId: string;
  className?: string;
}

/** The button beside messages and posts by other players. Use `canReportMessage` to decide where to show it. */
export function ReportMessageButton({ source, messageId, className }: ReportMessageButtonProps) {
  const { blocked, message } = useReportGate();
  // The dialog is mounted only while this is true, so its chosen reason and outcome are gone when
  // it is opened again.
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <button
        type="button"
        className={classNames('qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon', className)}
        title={message ?? 'Report message'}
        aria-label={blocked ? `Report message unavailable. ${message}` : 'Report message'}
        disabled={blocked}
        onClick={() => setOpen(true)}
      >
        ⚑
      </button>
      {isOpen && <ReportMessageDialog {...{ source, messageId }} onClose={() => setOpen(false)} />}
    </>
  );
}
