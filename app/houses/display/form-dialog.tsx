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
  onSubmit: () => void;
  onClose: () => void;
  children: ReactNode;
}

/** A form in a dialog, which a click beside it doesn't close: something may have been written. */
export function FormDialog(props: FormDialogProps) {
  const { title, submitLabel, busyLabel, isBusy, error, isReady = true } = props;
  return (
    <ModalOverlay ariaLabel={title} className="qlmr-overlay__panel">
      <form
        className="qlmr-house-form"
        noValidate
        onSubmit={(event) => {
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
          <button
            type="button"
            className="qlmr-btn qlmr-btn--ghost"
            disabled={isBusy}
            onClick={props.onClose}
          >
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
