/*
 * Renders a button that passes `onClose` to the `askToLeave` of the surrounding form.
 */
import { type ReactNode, useContext } from 'react';
import { FormAround } from '../overlays/form-within';

interface CancelButtonProps {
  onClose: () => void;
  children?: ReactNode;
}

/** Closes the surrounding form without asking about unsaved input. */
export function CancelButton({ onClose, children = 'Cancel' }: CancelButtonProps) {
  // This `isBusy` stays false for a form with `closesFreely`, which can thus be cancelled while it
  // is being sent.
  const { isBusy, askToLeave } = useContext(FormAround);
  return (
    <button
      type="button"
      className="qlmr-btn qlmr-btn--ghost"
      disabled={isBusy}
      onClick={() => askToLeave(onClose, true)}
    >
      {children}
    </button>
  );
}
