/*
 * Renders a controlled search input together with a clear button that exists only while there is
 * text. The text stays with the parent: typing and clearing both go through `onChange`, and
 * clearing reports an empty string.
 */
import { type InputHTMLAttributes, useRef } from 'react';
import { classNames } from '#shared/lib/class-names';
import '#modules/kit/pieces/search-field.css';

/**
 * The native `onChange` is left out because this one passes the text instead of an event.
 */
interface SearchFieldProps extends Omit<InputHTMLAttributes<HTMLInputElement>, 'onChange'> {
  /** Only for screen readers. */
  label: string;
  value: string;
  onChange: (value: string) => void;
}

/** A search field with a button to clear it. */
export function SearchField({ label, value, onChange, className, ...input }: SearchFieldProps) {
  const field = useRef<HTMLInputElement>(null);
  const clear = () => {
    onChange('');
    // The clear button disappears once the value is empty, so the focus has to move to the input
    // or it would be lost.
    field.current?.focus();
  };
  return (
    <div className={classNames('qlmr-search-field', className)}>
      <input
        ref={field}
        type="search"
        aria-label={label}
        value={value}
        onChange={({ target }) => onChange(target.value)}
        {...input}
      />
      {value !== '' && (
        <button type="button" aria-label="Clear search" onClick={clear}>
          ×
        </button>
      )}
    </div>
  );
}
