import type { ReactNode } from 'react';
import { styleVariables } from '../../core/kit/style-variables';
import './filter-chip.css';

interface FilterChipProps {
  isPressed: boolean;
  onClick: () => void;
  /** The colour while it is pressed. */
  tone?: string;
  title?: string;
  children: ReactNode;
}

/** A toggle button that filters a list. */
export function FilterChip({ isPressed, onClick, tone, title, children }: FilterChipProps) {
  return (
    <button
      type="button"
      className="qlmr-chip"
      style={styleVariables({ '--tone': tone })}
      title={title}
      aria-pressed={isPressed}
      onClick={onClick}
    >
      {children}
    </button>
  );
}
