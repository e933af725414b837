import type { ReactNode } from 'react';
import { styleVariables } from '../../core/kit/style-variables';
import './filter-chip.css';

interface FilterChipProps {
  isPressed: boolean;
  onClick: () => void;
  /** Its colour while it is pressed. */
  tone?: string;
  title?: string;
  children: ReactNode;
}

/** Narrows a list of heroes down while it is pressed. */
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
