import { useEffect, useEffectEvent, useState } from 'react';
import { maskEmail } from '#shared/account/email-verification';
import { fetchSampleNotice } from '../../core/api/sample-notice';
import { useLoad } from '../../core/async/use-load';
import { useAuthStore } from '../../core/session/auth-store';
import { recheckEmailOnReturn } from '../../core/session/email-recheck';
import { VerifyStepHost } from './verify-step-host';
import './verify-step.css';

/** Asks the signed-in player to confirm their address. */
export function VerifyStep({ onContinue }: { onContinue: () => void }) {
  const email = useAuthStore((store) => store.email);
  // Made-up e-mails never reach an inbox, and the service says where they are.
  const { value: notice, load } = useLoad(fetchSampleNotice);
  useEffect(() => load(), [load]);

  // The link in the e-mail is opened elsewhere: whoever comes back from there goes on.
  const isVerified = useAuthStore((store) => store.emailVerified === true);
  const [wasVerified] = useState(isVerified);
  const goOn = useEffectEvent(onContinue);
  useEffect(recheckEmailOnReturn, []);
  useEffect(() => {
    if (isVerified && !wasVerified) goOn();
  }, [isVerified, wasVerified]);
  return (
    <>
      <VerifyStepHost
        key={email}
        options={{ email: email ?? '', maskedEmail: maskEmail(email) }}
        hooks={{ onResend: useAuthStore.getState().resendVerification, onContinue }}
      />
      {notice && <p className="qlmr-verify-notice">{notice}</p>}
    </>
  );
}
