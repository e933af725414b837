/*
 * Shows a modal dialog that signs the same player in again with just a password. The name and
 * email are still in the auth store, and errors and progress come from there too. Nothing here
 * closes the dialog after a login, so whoever renders it has to remove it.
 */
import { type FormEvent, useState } from 'react';
import { openModal } from '#shared/ui/dom/open-modal';
import { SectionHeading } from '../../../core/kit/layout/section-heading';
import { FormMessage } from '../../../core/kit/notices/form-message';
import { useAuthStore } from '../../../core/session/auth-store';
import { currentSession } from '../../../core/session/session';
import { useSignOut } from '../../frame/use-sign-out';
import { PasswordField } from '../forms/password-field';
import '#shared/ui/kit/modal-overlay.css';
import './lapsed-session.css';

/** Asks a player whose session has ended for their password, above whatever they were doing. */
export function LapsedSession() {
  const name = useAuthStore((store) => store.displayName);
  const email = useAuthStore((store) => store.email);
  const error = useAuthStore((store) => store.error);
  const isLoading = useAuthStore((store) => store.isLoading);
  // Held only here, so the password is gone as soon as the dialog is unmounted.
  const [password, setPassword] = useState('');
  const signOut = useSignOut();

  const signIn = (event: FormEvent) => {
    event.preventDefault();
    // The email comes first, then the display name: with no email and the name "Ada", the login is
    // for "Ada". `remember` is taken over from the session that ended, so the player's earlier
    // choice stays in force.
    void useAuthStore.getState().login(email ?? name ?? '', password, currentSession()?.remember);
  };
  // `openAbove` is defined outside the component so that it is the same function in each render.
  // React would call an inline ref again after every render, and so with each typed character.
  return (
    <dialog ref={openAbove} className="qlmr-overlay" aria-labelledby="lapsed-title">
      <form
        className="qlmr-overlay__dialog qlmr-overlay__panel qlmr-overlay__panel--narrow qlmr-lapsed"
        onSubmit={signIn}
      >
        <SectionHeading level={2} size="sm">
          <span id="lapsed-title">Sign in again</span>
        </SectionHeading>
        <p>
          Your session has ended. Sign in as <strong>{name}</strong> to go on where you were: nothing that you
          have typed is lost.
        </p>
        <PasswordField value={password} onChange={setPassword} />
        <FormMessage tone="error" isWaiting={isLoading}>
          {error}
        </FormMessage>
        <div className="qlmr-actions">
          <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={signOut}>
            Sign Out
          </button>
          <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={isLoading}>
            {isLoading ? 'Please wait...' : 'Sign In'}
          </button>
        </div>
      </form>
    </dialog>
  );
}

/** It has no way out but its buttons. */
const openAbove = (dialog: HTMLDialogElement) => openModal(dialog, () => {});
