/*
 * Draws the toasts from the toast store in the order of its list and sends dismissals back to it.
 * The cards keep no state and set no timers, so a toast disappears when the store drops it.
 */
import { CloseButton } from '../../../core/kit/buttons/close-button';
import { type Toast, useToastStore } from '../../../core/toasts/toast-store';
import './toast-viewport.css';

interface ToastViewportProps {
  /** Use "middle" on screens without a frame, whose main button is in the corner. */
  place?: 'corner' | 'middle';
}

export function ToastViewport({ place = 'corner' }: ToastViewportProps) {
  const toasts = useToastStore((store) => store.toasts);
  if (toasts.length === 0) return null;
  return (
    <div className="qlmr-toasts" data-place={place}>
      {toasts.map((toast) => (
        <ToastCard key={toast.id} toast={toast} />
      ))}
    </div>
  );
}

function ToastCard({ toast: { id, title, body, tone, onClick } }: { toast: Toast }) {
  const dismiss = () => useToastStore.getState().dismiss(id);
  // Shared by the two variants below: a button if the toast has an action, and plain text if it
  // has none.
  const text = (
    <>
      <span className="qlmr-toast__title">{title}</span>
      {body && <span className="qlmr-toast__body">{body}</span>}
    </>
  );
  // A click on the text runs the action and then dismisses the toast, while the close button
  // dismisses it without running the action.
  const run = () => {
    onClick?.();
    dismiss();
  };
  return (
    <div className="qlmr-toast" data-tone={tone} role="status">
      {onClick ? (
        <button type="button" className="qlmr-toast__text" onClick={run}>
          {text}
        </button>
      ) : (
        <div className="qlmr-toast__text">{text}</div>
      )}
      <CloseButton className="qlmr-toast__dismiss" label="Dismiss" onClick={dismiss} />
    </div>
  );
}
