/*
 * Lets the player type a password and switch between hidden and readable text. The value belongs
 * to the parent; only the visibility is kept here, so the text is hidden again after each mount.
 */
import { useId, useState } from 'react';
import { LineIcon } from '../../../core/kit/icons/line-icon';
import './password-field.css';

interface PasswordFieldProps {
  value: string;
  onChange: (value: string) => void;
}

export function PasswordField({ value, onChange }: PasswordFieldProps) {
  const id = useId();
  const [isShown, setShown] = useState(false);
  // The label of the eye button stays the same because `aria-pressed` already tells the state.
  // `type="button"` keeps it from submitting the form around it, and with `tabIndex={-1}` the Tab
  // key skips it.
  return (
    <div className="qlmr-field">
      <label className="qlmr-field__label" htmlFor={id}>
        Password
      </label>
      <div className="qlmr-password">
        <input
          id={id}
          type={isShown ? 'text' : 'password'}
          name="password"
          autoComplete="current-password"
          placeholder="Your password"
          required
          value={value}
          onChange={(event) => onChange(event.target.value)}
        />
        <button
          type="button"
          className="qlmr-password__eye"
          tabIndex={-1}
          aria-label="Show password"
          aria-pressed={isShown}
          onClick={() => setShown(!isShown)}
        >
          <LineIcon>
            <path d="M2 12c2.5-4.5 6-7 10-7s7.5 2.5 10 7c-2.5 4.5-6 7-10 7s-7.5-2.5-10-7z" />
            <circle cx="12" cy="12" r="3" />
            {isShown && <path d="M4 20 20 4" />}
          </LineIcon>
        </button>
      </div>
    </div>
  );
}
