import type { InputHTMLAttributes } from 'react';
import { classNames } from '#shared/lib/class-names';
import './capitals-input.css';

interface CapitalsInputProps extends Omit<InputHTMLAttributes<HTMLInputElement>, 'onChange'> {
  value: string;
  onChange: (capitals: string) => void;
}

/** For codes and the like. */
export function CapitalsInput({ value, onChange, className, maxLength, ...input }: CapitalsInputProps) {
  return (
    <input
      type="text"
      autoComplete="off"
      autoCapitalize="characters"
      spellCheck={false}
      {...input}
      maxLength={maxLength}
      className={classNames('qlmr-capitals', className)}
      value={value}
      onChange={({ target }) => {
        const { value: typed, selectionStart: caret } = target;
        const capitals = typed.toUpperCase().slice(0, maxLength);
        if (capitals !== typed) {
          // In place already, it leaves the caret where somebody is typing.
          target.value = capitals;
          target.setSelectionRange(caret, caret);
        }
        onChange(capitals);
      }}
    />
  );
}
