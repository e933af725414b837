import type { ComponentProps } from 'react';

interface TurnButtonProps extends Omit<ComponentProps<'button'>, 'type' | 'disabled' | 'onClick'> {
  /** There is no further step in this direction. */
  isAtEnd: boolean;
  onTurn: () => void;
}

/**
 * A button for the previous or next step. At the end it has `aria-disabled` instead of `disabled`, which would lose the
 * keyboard focus.
 */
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
