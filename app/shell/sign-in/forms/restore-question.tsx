/*
 * Takes the pending restore from the auth store and hands the player's answer back to it. The
 * outcome of restoring isn't awaited here: errors and progress arrive through the subscriptions.
 * Only cancelling is also reported to the parent.
 */
import { restorePromptText } from '#shared/account/deletion';
import { FormMessage } from '../../../core/kit/notices/form-message';
import { useAuthStore } from '../../../core/session/auth-store';
import './forms.css';

/** Asks the player whether to restore an account that is scheduled for deletion. */
export function RestoreQuestion({ onCancel }: { onCancel: () => void }) {
  const error = useAuthStore((store) => store.error);
  const isLoading = useAuthStore((store) => store.isLoading);
  // Gives `undefined` when no restore is pending, and the prompt text is then made without a date.
  const deletesOn = useAuthStore((store) => store.pendingRestore?.deletesOn);
  const { restoreAccount, cancelRestore } = useAuthStore.getState();
  // Both calls are needed: the store holds the pending restore, and the parent has its own
  // reaction to the cancelling.
  const cancel = () => {
    cancelRestore();
    onCancel();
  };
  return (
    <div className="qlmr-login-form">
      <p className="qlmr-login-form__question">{restorePromptText(deletesOn)}</p>
      <FormMessage tone="error" isWaiting={isLoading}>
        {error}
      </FormMessage>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
        disabled={isLoading}
        onClick={() => void restoreAccount()}
      >
        {isLoading ? 'Please wait...' : 'Restore account'}
      </button>
      <button type="button" className="qlmr-btn qlmr-btn--lg" onClick={cancel}>
        Cancel
      </button>
    </div>
  );
}
