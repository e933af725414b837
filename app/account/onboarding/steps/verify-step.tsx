/*
 * Connects the signed-in account to VerifyStepHost; the address is its key, so a changed address
 * mounts a fresh host instead of updating the old one.
 */
import { maskEmail } from '#shared/account/email-verification';
import { useAuthStore } from '../../../core/session/auth-store';
import { VerifyStepHost } from '../../signup/verify-step-host';

export function VerifyStep({ onContinue }: { onContinue: () => void }) {
  const { email, resendVerification } = useAuthStore();
  return (
    <VerifyStepHost
      key={email}
      options={{ email: email ?? '', maskedEmail: maskEmail(email) }}
      hooks={{ onResend: resendVerification, onContinue }}
    />
  );
}
