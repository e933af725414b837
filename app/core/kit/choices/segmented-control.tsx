/*
 * Draws a row of buttons and marks the one whose value equals `value`. It holds no state: a click
 * reports the option's value through `onChange`, and the mark moves once the caller passes that
 * value back.
 */
import type { ReactNode } from 'react';
import { classNames } from '#shared/lib/class-names';
import '#modules/kit/pieces/segmented-control.css';

interface SegmentedControlProps<Value extends string> {
  /**
   * Values must be unique, since they are also the React keys. A disabled option can't be clicked
   * but is still marked if it is the current value.
   */
  options: readonly { value: Value; label: ReactNode; disabled?: boolean }[];
  value: Value;
  onChange: (value: Value) => void;
  className?: string;
  size?: 'md' | 'lg';
}

/** Switches between a few views. */
export function SegmentedControl<Value extends string>({
  options,
  value,
  onChange,
  className,
  size = 'md',
}: SegmentedControlProps<Value>) {
  return (
    <div className={classNames('seg-slab', size === 'lg' && 'seg-slab--lg', className)} role="tablist">
      {options.map((option) => (
        <button
          key={option.value}
          type="button"
          role="tab"
          className={classNames('t', option.value === value && 'on')}
          aria-selected={option.value === value}
          disabled={option.disabled}
          onClick={() => onChange(option.value)}
        >
          {option.label}
        </button>
      ))}
    </div>
  );
}
