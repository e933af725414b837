/*
 * A controlled text input inside a `Field`, which gets the label and the messages; other
 * attributes go to the input. Those from `Field` are spread later, so they win over the caller's.
 */
import type { InputHTMLAttributes } from 'react';
import { Field, type FieldLook } from './field';

interface TextFieldProps extends FieldLook, Omit<InputHTMLAttributes<HTMLInputElement>, 'onChange'> {
  value: string;
  onChange: (value: string) => void;
}

export function TextField({ label, hint, error, note, onChange, ...input }: TextFieldProps) {
  return (
    <Field {...{ label, hint, error, note }}>
      {(control) => <input {...input} {...control} onChange={({ target }) => onChange(target.value)} />}
    </Field>
  );
}
