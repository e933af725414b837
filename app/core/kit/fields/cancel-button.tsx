import { type ReactNode, useContext } from 'react';
import { FormAround } from '../overlays/form-within';

interface CancelButtonProps {
  onClose: () => void;
  children?: ReactNode;
}

/** Closes the form that it stands in, whatever was typed. */
export function CancelButton({ onClose, children = 'Cancel' }: CancelButtonProps) {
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
