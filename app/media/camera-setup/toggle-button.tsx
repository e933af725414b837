/*
 * Draws a button whose colour and `aria-pressed` follow `isOn`; it keeps no state, so the parent
 * must change `isOn` after a click.
 */
import type { ReactNode } from 'react';

interface ToggleButtonProps {
  isOn: boolean;
  onClick: () => void;
  disabled?: boolean;
  children: ReactNode;
}

export function ToggleButton({ isOn, onClick, disabled, children }: ToggleButtonProps) {
  return (
    <button
      type="button"
      className="qlmr-btn qlmr-btn--sm"
      data-accent={isOn ? 'cyan' : undefined}
      aria-pressed={isOn}
      disabled={disabled}
      onClick={onClick}
    >
      {children}
    </button>
  );
}
