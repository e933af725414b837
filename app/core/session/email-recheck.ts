import { deviceNow } from '#shared/lib/now';
import { useAuthStore } from './auth-store';

/** The minimum time between two checks. */
const EMAIL_RECHECK_MIN_MS = 15_000;

/**
 * Checks whether the e-mail address is verified each time the window gets the focus, because players verify it in their
 * browser. Returns the function that stops it.
 */
export function recheckEmailOnReturn(): () => void {
  let checkedAt = 0;
  const recheck = () => {
    if (deviceNow() - checkedAt < EMAIL_RECHECK_MIN_MS) return;
    checkedAt = deviceNow();
    void useAuthStore.getState().refreshEmailVerified();
  };
  window.addEventListener('focus', recheck);
  return () => window.removeEventListener('focus', recheck);
}
