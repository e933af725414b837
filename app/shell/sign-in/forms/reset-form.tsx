/*
 * Sends a request for a password reset and shows the outcome in one neutral message, whether it
 * succeeded or failed. The parent holds the email address, so it can outlive this form.
 */
import { useActionState } from 'react';
import { messageOf } from '../../../core/api/answers';
import { FormMessage } from '../../../core/kit/notices/form-message';
import { useAuthStore } from '../../../core/session/auth-store';
import './forms.css';

interface ResetFormProps {
  email: string;
  onChange: (email: string) => void;
  onBack: () => void;
}

export function ResetForm({ email, onChange, onBack }: ResetFormProps) {
  const { requestPasswordReset } = useAuthStore.getState();
  // The message is `null` until the first answer, then whatever the request resolves to. A failure
  // has to be caught and turned into text here, since an error thrown in the action would reach
  // the nearest error boundary and replace the form. `isSending` is true until the promise
  // settles.
  const [message, send, isSending] = useActionState(
    () => requestPasswordReset(email.trim()).catch(messageOf),
    null,
  );
  return (
    <form className="qlmr-login-form" action={send}>
      <p>Enter your account email and we will send you a reset link.</p>
      <label className="qlmr-field">
        <span className="qlmr-field__label">Email</span>
        <input
          type="email"
          name="email"
          autoComplete="email"
          placeholder="you@example.com"
          required
          value={email}
          onChange={(event) => onChange(event.target.value)}
        />
      </label>
      <FormMessage tone="neutral" isWaiting={isSending}>
        {message}
      </FormMessage>
      <button type="submit" className="qlmr-btn qlmr-btn--primary qlmr-btn--lg" disabled={isSending}>
        {isSending ? 'Please wait...' : 'Send reset link'}
      </button>
      <button type="button" className="qlmr-login-form__link" onClick={onBack}>
        Back to sign in
      </button>
    </form>
  );
}
