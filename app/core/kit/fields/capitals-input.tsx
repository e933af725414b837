import type { InputHTMLAttributes } from 'react';
import { classNames } from '#shared/lib/class-names';
import './capitals-input.css';

interface CapitalsInputProps extends Omit<InputHTMLAttributes<HTMLInputElement>, 'onChange'> {
  value: string;
  onChange: (capitals: string) => void;
}

/** A text field for codes, which converts its text to upper case. */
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
          // Set the value before React does: React would move the caret to the end.
          target.value = capitals;
          target.setSelectionRange(caret, caret);
        }
        onChange(capitals);
      }}
    />
  );
}
