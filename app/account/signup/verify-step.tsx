/*
 * The address serves as the key, so a changed one mounts a new host, which is needed because the
 * host reads its options only once.
 */
import { maskEmail } from '#shared/account/email-verification';
import { useAuthStore } from '../../core/session/auth-store';
import { VerifyStepHost } from './verify-step-host';

/** Asks the signed-in player to verify their e-mail address. */
export function VerifyStep({ onContinue }: { onContinue: () => void }) {
  const email = useAuthStore((store) => store.email);
  return (
    <VerifyStepHost
      key={email}
      options={{ email: email ?? '', maskedEmail: maskEmail(email) }}
      hooks={{ onResend: useAuthStore.getState().resendVerification, onContinue }}
    />
  );
}
