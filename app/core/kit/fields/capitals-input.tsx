import { type InputHTMLAttributes, useState } from 'react';
import { classNames } from '#shared/lib/class-names';
import './capitals-input.css';

interface CapitalsInputProps extends Omit<InputHTMLAttributes<HTMLInputElement>, 'onChange'> {
  value: string;
  onChange: (capitals: string) => void;
}

/** For codes and the like. Capitals are only shown: put in place of what was typed, they would move the caret to its end. */
export function CapitalsInput({ value, onChange, className, ...input }: CapitalsInputProps) {
  const [typed, setTyped] = useState(value);
  return (
    <input
      type="text"
      autoComplete="off"
      autoCapitalize="characters"
      spellCheck={false}
      {...input}
      className={classNames('qlmr-capitals', className)}
      value={typed.toUpperCase() === value ? typed : value}
      onChange={({ target }) => {
        setTyped(target.value);
        onChange(target.value.toUpperCase());
      }}
    />
  );
}
