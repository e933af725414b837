import type { ComponentProps } from 'react';
import { type To, useNavigate } from 'react-router';
import { leaveScreen } from '#modules/kit/dom/on-link';

interface GoButtonProps extends Omit<ComponentProps<'button'>, 'type' | 'onClick'> {
  to: To;
  /** What the other screen is to know. */
  state?: unknown;
}

/** A button that leads to another screen. */
export function GoButton({ to, state, ...button }: GoButtonProps) {
  const navigate = useNavigate();
  return <button type="button" {...button} onClick={() => leaveScreen(() => void navigate(to, { state }))} />;
}
