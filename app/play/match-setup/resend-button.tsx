/*
 * Asks the auth store for another verification e-mail and reports the progress in the button's own
 * label. A failure shows a message and frees the button for a new attempt.
 */
import { type ReactNode, useState } from 'react';
import { messageOf } from '../../core/api/answers';
import { useAuthStore } from '../../core/session/auth-store';

const RESEND_TEXTS = { sending: 'Sending...', sent: 'Email Sent' } as const;

/** Sends another e-mail to verify the player's address. */
export function ResendButton({ children }: { children: ReactNode }) {
  // Null means idle: the children are the label and the button is enabled. A success leaves 'sent'
  // in place, so this mounted button can't send a second e-mail.
  const [state, setState] = useState<keyof typeof RESEND_TEXTS | null>(null);
  const [error, setError] = useState('');

  async function resend(): Promise<void> {
    setState('sending');
    setError('');
    try {
      await useAuthStore.getState().resendVerification();
      setState('sent');
    } catch (reason) {
      setState(null);
      setError(messageOf(reason) || 'Could not resend the email.');
    }
  }

  return (
    <div>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--primary"
        disabled={state !== null}
        onClick={() => void resend()}
      >
        {state ? RESEND_TEXTS[state] : children}
      </button>
      {error && (
        <p role="alert" className="qlmr-field__error">
          {error}
        </p>
      )}
    </div>
  );
}
