import type { ReactNode } from 'react';
import { classNames } from '#shared/lib/class-names';
import { CancelButton } from '../fields/cancel-button';
import { Form } from '../fields/form';
import { FormMessage } from '../notices/form-message';
import { ModalOverlay } from './modal-overlay';
import './form-dialog.css';

interface FormDialogProps {
  title: string;
  /** Default: the title. */
  heading?: ReactNode;
  submitLabel: string;
  busyLabel?: string;
  cancelLabel?: string;
  isBusy: boolean;
  /** Why the request failed. */
  error: string | null;
  /** The errors of the last attempt to send the form. The first invalid field is scrolled into view. */
  errors?: object;
  /** False disables the submit button, e.g. while a required field is empty. */
  isReady?: boolean;
  /** Never ask about unsaved input, and allow the dialog to be closed while the form is being sent. */
  closesFreely?: boolean;
  /** Only the buttons in the form close the dialog: no cross, no Escape, no click outside. */
  isFirm?: boolean;
  isNarrow?: boolean;
  className?: string;
  /** Set this if the change can't be undone. */
  danger?: boolean;
  /** Shown instead of the form after it was sent. */
  outcome?: ReactNode;
  onSubmit: () => void;
  onClose: () => void;
  children: ReactNode;
}

/** A dialog that contains a form. */
export function FormDialog({
  title,
  heading = title,
  submitLabel,
  busyLabel = submitLabel,
  cancelLabel = 'Cancel',
  isBusy,
  error,
  errors,
  isReady = true,
  closesFreely,
  isFirm = false,
  isNarrow = false,
  className,
  danger = false,
  outcome,
  onSubmit,
  onClose,
  children,
}: FormDialogProps) {
  return (
    <ModalOverlay
      ariaLabel={title}
      className={classNames('qlmr-overlay__panel', isNarrow && 'qlmr-overlay__panel--narrow')}
      {...(!isFirm && { onClose })}
    >
      {outcome ?? (
        <Form
          className={classNames('qlmr-form-dialog', className)}
          {...{ isBusy, errors, closesFreely, onSubmit }}
        >
          {typeof heading === 'string' ? <h2>{heading}</h2> : heading}
          {children}
          <FormMessage tone="error" isWaiting={isBusy}>
            {error}
          </FormMessage>
          <div className="qlmr-actions">
            <CancelButton onClose={onClose}>{cancelLabel}</CancelButton>
            <button
              type="submit"
              className={`qlmr-btn qlmr-btn--${danger ? 'danger' : 'primary'}`}
              disabled={isBusy || !isReady}
            >
              {isBusy ? busyLabel : submitLabel}
            </button>
          </div>
        </Form>
      )}
    </ModalOverlay>
  );
}
