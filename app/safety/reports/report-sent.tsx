interface ReportSentProps {
  title?: string;
  children: string;
  onClose: () => void;
}

/** Takes the place of a report's form. */
export function ReportSent({ title, children, onClose }: ReportSentProps) {
  return (
    <div ref={focusButton} className="qlmr-report" role="status">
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

/** The button that had the focus has gone with the form. */
function focusButton(notice: HTMLElement | null) {
  notice?.querySelector('button')?.focus();
}
