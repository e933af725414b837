/*
 * Asks the user to confirm or cancel an action in a narrow modal. It keeps no state of its own:
 * the caller sets `busy` while the action runs, passes `error` if it fails, and stops rendering
 * the dialog to close it.
 */
import { useId } from 'react';
import { FormMessage } from '../notices/form-message';
import { ModalOverlay } from './modal-overlay';
import '#modules/kit/pieces/confirm-dialog.css';

interface ConfirmDialogProps {
  title: string;
  /** The accessible name of the dialog. Default: the title. */
  label?: string;
  message?: string;
  confirmLabel: string;
  cancelLabel?: string;
  /** Set this if the action can't be undone. */
  danger?: boolean;
  busy?: boolean;
  error?: string | null;
  onConfirm: () => void;
  onCancel: () => void;
}

/**
 * `danger` is on unless the caller passes false, so a harmless question has to ask for the primary
 * button.
 */
export function ConfirmDialog({
  title,
  label = title,
  message,
  confirmLabel,
  cancelLabel = 'Cancel',
  danger = true,
  busy = false,
  error = null,
  onConfirm,
  onCancel,
}: ConfirmDialogProps) {
  // Escape, the backdrop and the cross all arrive here, while `disabled` covers just the two
  // buttons below. Without the check, they could cancel during a running action.
  const close = () => {
    if (!busy) onCancel();
  };
  const id = useId();
  return (
    <ModalOverlay
      ariaLabel={label}
      describedBy={message ? id : undefined}
      className="qlmr-overlay__panel qlmr-overlay__panel--narrow"
      onClose={close}
    >
      <div className="qlmr-confirm">
        <p className="qlmr-confirm__title">{title}</p>
        {message && (
          <p className="qlmr-confirm__message" id={id}>
            {message}
          </p>
        )}
        <FormMessage tone="error" isWaiting={busy}>
          {error}
        </FormMessage>
        <div className="qlmr-actions">
          <button
            type="button"
            className="qlmr-btn qlmr-btn--ghost"
            disabled={busy}
            onClick={() => onCancel()}
          >
            {cancelLabel}
          </button>
          <button
            type="button"
            className={`qlmr-btn qlmr-btn--${danger ? 'danger' : 'primary'}`}
            disabled={busy}
            onClick={() => onConfirm()}
          >
            {confirmLabel}
          </button>
        </div>
      </div>
    </ModalOverlay>
  );
}
