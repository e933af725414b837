import { deviceNow } from '#shared/lib/now';
import { useAuthStore } from './auth-store';

/** The least time between two checks. */
const EMAIL_RECHECK_MIN_MS = 15_000;

/** Asks whether the address is confirmed when the player returns to the window, until the returned function is called. */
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
