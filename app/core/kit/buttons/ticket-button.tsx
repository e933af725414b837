/*
 * Renders a styled label that is a real button when `onClick` is given and a plain `span`
 * otherwise. Both forms share the same classes, tooltip and content, which are built once before
 * the choice between them is made.
 */
import type { ReactNode } from 'react';
import { classNames } from '#shared/lib/class-names';
import './ticket-button.css';

export type TicketTone = 'gold' | 'teal' | 'magenta' | 'navy' | 'cream' | 'red' | 'green' | 'muted';

interface TicketButtonProps {
  children?: ReactNode;
  tone?: TicketTone;
  variant?: 'solid' | 'outline';
  size?: 'xs' | 'sm' | 'md' | 'lg';
  icon?: ReactNode;
  onClick?: () => void;
  disabled?: boolean;
  active?: boolean;
  title?: string;
  className?: string;
  /** For a row of tickets in a `RadioCardGroup`. */
  role?: 'radio';
  'aria-checked'?: boolean;
  /** For tickets that switch something on and off. */
  'aria-pressed'?: boolean;
}

/** A small, prominent button. Without `onClick` it is a badge. */
export function TicketButton({
  children,
  tone = 'gold',
  variant = 'solid',
  size = 'sm',
  icon,
  onClick,
  disabled = false,
  active = false,
  title,
  className,
  ...state
}: TicketButtonProps) {
  const look = {
    className: classNames(
      'qv-ticket',
      `qv-ticket--${tone}`,
      `qv-ticket--${variant}`,
      `qv-ticket--${size}`,
      active && 'qv-ticket-on',
      disabled && 'qv-ticket-off',
      className,
    ),
    title,
  };
  const content = (
    <>
      {icon}
      {children}
    </>
  );
  // The radio and toggle attributes in `state` go to the button alone, so a badge drops them, and
  // `disabled` only changes its class. The button calls `onClick` through a wrapper, so the
  // handler doesn't receive the click event.
  if (!onClick) return <span {...look}>{content}</span>;
  return (
    <button type="button" {...look} {...state} disabled={disabled} onClick={() => onClick()}>
      {content}
    </button>
  );
}
