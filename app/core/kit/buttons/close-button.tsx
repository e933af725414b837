import type { ComponentProps } from 'react';
import { classNames } from '#shared/lib/class-names';
import { Icon } from '../icons/icon';

interface CloseButtonProps extends Omit<ComponentProps<'button'>, 'type' | 'children' | 'aria-label'> {
  /** What it does, when that is more than to close what it stands in. */
  label?: string;
}

/** The cross that closes, dismisses or removes what it stands in. */
export function CloseButton({ label = 'Close', className, ...button }: CloseButtonProps) {
  return (
    <button
      type="button"
      className={classNames('qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon', className)}
      aria-label={label}
      {...button}
    >
      <Icon name="cross" />
    </button>
  );
}
