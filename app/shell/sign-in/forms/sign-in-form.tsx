/*
 * Collects a name, a password and the choice to be remembered, and passes them to the auth store.
 * The parent holds the credentials and gets a whole new object on each change. The result of
 * signing in comes back through the store, as an error, a loading flag or a notice about a
 * scheduled deletion.
 */
import type { FormEvent } from 'react';
import { deletionScheduledNotice } from '#shared/account/deletion';
import { SERVER_UNAVAILABLE } from '../../../core/api/answers';
import { FormMessage } from '../../../core/kit/notices/form-message';
import { useAuthStore } from '../../../core/session/auth-store';
import { PasswordField } from './password-field';
import './forms.css';

interface Credentials {
  /**
   * May also be an email address, as the label of the field says.
   */
  username: string;
  password: string;
  remember: boolean;
}

/**
 * The state of an untouched form, in which "Remember me" is already ticked.
 */
export const NO_CREDENTIALS: Credentials = { username: '', password: '', remember: true };

interface SignInFormProps {
  credentials: Credentials;
  onChange: (credentials: Credentials) => void;
  onForgot: () => void;
}

export function SignInForm({ credentials, onChange, onForgot }: SignInFormProps) {
  const error = useAuthStore((store) => store.error);
  const isLoading = useAuthStore((store) => store.isLoading);
  // A token can be there although the player isn't signed in, for example after a start at which
  // the service didn't answer. Selecting a boolean avoids a render when one token replaces
  // another.
  const isKeptSession = useAuthStore((store) => store.token !== null);
  const deletionNotice = useAuthStore((store) => store.deletionNotice);
  const { username, password, remember } = credentials;

  // Without `preventDefault` the browser would submit the form itself and reload the page. The
  // deletion notice is cleared before the login starts, so an old one doesn't stay beside the new
  // attempt.
  const signIn = (event: FormEvent) => {
    event.preventDefault();
    const { clearDeletionNotice, login } = useAuthStore.getState();
    clearDeletionNotice();
    void login(username, password, remember);
  };
  // "Try again" needs both conditions. With a kept token but some other error, only the password
  // form is offered; with `SERVER_UNAVAILABLE` but no token, there is no session to check.
  return (
    <form className="qlmr-login-form" onSubmit={signIn}>
      <FormMessage tone="notice" isWaiting={isLoading}>
        {deletionNotice && deletionScheduledNotice(deletionNotice.deletesOn)}
      </FormMessage>
      <label className="qlmr-field">
        <span className="qlmr-field__label">Email or username</span>
        <input
          type="text"
          name="username"
          autoComplete="username"
          autoCapitalize="none"
          spellCheck={false}
          placeholder="Your email or username"
          required
          value={username}
          onChange={(event) => onChange({ ...credentials, username: event.target.value })}
        />
      </label>
      <PasswordField value={password} onChange={(value) => onChange({ ...credentials, password: value })} />
      <label className="qlmr-check">
        <input
          type="checkbox"
          checked={remember}
          onChange={(event) => onChange({ ...credentials, remember: event.target.checked })}
        />
        Remember me
      </label>
      <FormMessage tone="error" isWaiting={isLoading}>
        {error}
      </FormMessage>
      {/* If the session is remembered, the player can get in without a password once the service is back. */}
      {isKeptSession && error === SERVER_UNAVAILABLE && (
        <button type="button" className="qlmr-btn" onClick={() => void useAuthStore.getState().checkAuth()}>
          Try again
        </button>
      )}
      <button type="submit" className="qlmr-btn qlmr-btn--primary qlmr-btn--lg" disabled={isLoading}>
        {isLoading ? 'Please wait...' : 'Sign In'}
      </button>
      <button type="button" className="qlmr-login-form__link" onClick={onForgot}>
        Forgot password?
      </button>
    </form>
  );
}
