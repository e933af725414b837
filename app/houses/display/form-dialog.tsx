/*
 * Wraps the caller's fields in a modal form with an error line, a Cancel button and a submit
 * button. It keeps no state: the caller passes isBusy, isReady and error, and reacts to onSubmit
 * and onClose. While isBusy is true the dialog can't be closed or sent again from here, so a
 * failed request still has a place to show its error.
 */
import type { ReactNode } from 'react';
import { FormMessage } from '../../core/kit/notices/form-message';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import './form-dialog.css';

interface FormDialogProps {
  title: string;
  submitLabel: string;
  busyLabel: string;
  isBusy: boolean;
  error: string | null;
  /** Whether enough is filled in to be sent. */
  isReady?: boolean;
  /** Nothing but its buttons closes it. */
  isFirm?: boolean;
  onSubmit: () => void;
  onClose: () => void;
  children: ReactNode;
}

/** A form in a dialog, which stays until what was sent is answered. */
export function FormDialog(props: FormDialogProps) {
  // isReady defaults to true, so a dialog without conditions can be submitted at once.
  const { title, submitLabel, busyLabel, isBusy, error, isReady = true, isFirm = false } = props;
  // Serves both Cancel and the overlay. Cancel is disabled while busy anyway, so the check matters
  // for the overlay.
  const close = () => {
    if (!isBusy) props.onClose();
  };
  // A firm dialog passes no onClose to the overlay at all, which leaves Cancel as the way out.
  return (
    <ModalOverlay ariaLabel={title} className="qlmr-overlay__panel" {...(!isFirm && { onClose: close })}>
      <form
        className="qlmr-house-form"
        noValidate
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and load a new page.
          event.preventDefault();
          props.onSubmit();
        }}
      >
        <h2>{title}</h2>
        {props.children}
        <FormMessage tone="error" isWaiting={isBusy}>
          {error}
        </FormMessage>
        <div className="qlmr-actions">
          <button type="button" className="qlmr-btn qlmr-btn--ghost" disabled={isBusy} onClick={close}>
            Cancel
          </button>
          <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={isBusy || !isReady}>
            {isBusy ? busyLabel : submitLabel}
          </button>
        </div>
      </form>
    </ModalOverlay>
  );
}
