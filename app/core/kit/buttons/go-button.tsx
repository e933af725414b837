import type { ComponentProps } from 'react';
import { type To, useNavigate } from 'react-router';
import { leaveScreen } from '#modules/kit/dom/on-link';

interface GoButtonProps extends Omit<ComponentProps<'button'>, 'type' | 'onClick'> {
  to: To;
  /** The `location.state` of the other screen. */
  state?: unknown;
}

/** A button that navigates to another screen. */
export function GoButton({ to, state, ...button }: GoButtonProps) {
  const navigate = useNavigate();
  return <button type="button" {...button} onClick={() => leaveScreen(() => void navigate(to, { state }))} />;
}
