/*
 * Shows the closing message of a report with a button to leave. The heading appears only with a
 * `title`, which the player report passes and the message report omits.
 */
import { takeFocus } from '../../core/dom/tab-stops';

interface ReportSentProps {
  title?: string;
  children: string;
  onClose: () => void;
}

/** Replaces the form after a report was sent. */
export function ReportSent({ title, children, onClose }: ReportSentProps) {
  return (
    <div ref={takeFocus} className="qlmr-report" role="status">
      {title && <h2>{title}</h2>}
      <p>{children}</p>
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={onClose}>
          Close
        </button>
      </div>
    </div>
  );
}
