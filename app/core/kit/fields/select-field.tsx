/*
 * Wraps a native select in a `Field` and reports the chosen option with the exact string type of
 * the caller's options. The parent holds the value, and the attributes that `Field` hands to its
 * child connect the two.
 */
import { Field, type FieldLook } from './field';

interface SelectFieldProps<Value extends string> extends FieldLook {
  options: readonly { value: Value; label: string; disabled?: boolean }[];
  value: Value;
  onChange: (value: Value) => void;
  name?: string;
  disabled?: boolean;
}

export function SelectField<Value extends string>({
  options,
  value,
  onChange,
  name,
  disabled,
  ...look
}: SelectFieldProps<Value>) {
  const choose = (wanted: string) => {
    // The DOM only supplies a plain string. Looking it up in `options` gives back the narrower
    // `Value` without a cast, and a string that isn't in the list is ignored.
    const chosen = options.find((option) => option.value === wanted);
    if (chosen) onChange(chosen.value);
  };
  return (
    <Field {...look}>
      {(control) => (
        <select {...control} {...{ name, value, disabled }} onChange={({ target }) => choose(target.value)}>
          {options.map((option) => (
            <option key={option.value} value={option.value} disabled={option.disabled}>
              {option.label}
            </option>
          ))}
        </select>
      )}
    </Field>
  );
}
