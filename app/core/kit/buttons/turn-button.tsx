import type { ComponentProps } from 'react';

interface TurnButtonProps extends Omit<ComponentProps<'button'>, 'type' | 'disabled' | 'onClick'> {
  /** Whether there is nothing further on. */
  isAtEnd: boolean;
  onTurn: () => void;
}

/** Leads a step on or back. Whoever steps by keyboard keeps their place at either end, where `disabled` would lose it. */
export function TurnButton({ isAtEnd, onTurn, className = 'qlmr-btn', ...rest }: TurnButtonProps) {
  return (
    <button
      {...rest}
      type="button"
      className={className}
      aria-disabled={isAtEnd}
      onClick={() => !isAtEnd && onTurn()}
    />
  );
}
