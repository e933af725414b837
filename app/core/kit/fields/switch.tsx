import { Field, type FieldLook } from './field';
import '#modules/kit/pieces/switch.css';

interface SwitchProps extends Omit<FieldLook, 'note'> {
  checked: boolean;
  onChange: (checked: boolean) => void;
  disabled?: boolean;
}

/** For settings that take effect immediately. Use a check box for values that are sent with a form. */
export function Switch({ checked, onChange, disabled, ...look }: SwitchProps) {
  return (
    <Field {...look} className="qlmr-field--switch">
      {(control) => (
        <input
          {...control}
          type="checkbox"
          role="switch"
          aria-checked={checked}
          {...{ checked, disabled }}
          onChange={({ target }) => onChange(target.checked)}
        />
      )}
    </Field>
  );
}
