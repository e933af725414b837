import type { ReactNode } from 'react';
import { classNames } from '#shared/lib/class-names';
import { CancelButton } from '../fields/cancel-button';
import { Form } from '../fields/form';
import { FormMessage } from '../notices/form-message';
import { ModalOverlay } from './modal-overlay';
import './form-dialog.css';

interface FormDialogProps {
  title: string;
  /** Unless it is the title. */
  heading?: ReactNode;
  submitLabel: string;
  busyLabel?: string;
  cancelLabel?: string;
  isBusy: boolean;
  /** Why it could not be sent. */
  error: string | null;
  /** What was wrong when it was last to be sent: the first of it comes into view. */
  errors?: object;
  /** Whether enough is filled in to be sent. */
  isReady?: boolean;
  /** Closes without a question, also while it is sent. */
  closesFreely?: boolean;
  /** Nothing but its buttons closes it. */
  isFirm?: boolean;
  isNarrow?: boolean;
  className?: string;
  /** Whether what is sent can't be taken back. */
  danger?: boolean;
  /** Takes the place of the form once there is one. */
  outcome?: ReactNode;
  onSubmit: () => void;
  onClose: () => void;
  children: ReactNode;
}

/** A form in a dialog. */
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
