import type { ComponentProps } from 'react';
import { classNames } from '#shared/lib/class-names';
import { Icon } from '../icons/icon';

interface CloseButtonProps extends Omit<ComponentProps<'button'>, 'type' | 'children' | 'aria-label'> {
  /** Pass a label if the button does more than to close its parent. */
  label?: string;
}

/** A cross that closes, dismisses or removes the element that contains it. */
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
