/*
 * Shows a banner and, on demand, a dialog while a signed-in player's address is known to be
 * unverified. A window event reports refusals; its handler sets the open flag and asks the auth
 * store to refresh, and the store's state decides whether anything is rendered. The flag can
 * therefore be set before the store knows that the address is unverified, and the dialog appears
 * once it does.
 */
import { useEffect, useState } from 'react';
import { ModalOverlay } from '../../../core/kit/overlays/modal-overlay';
import { inPart } from '../../../core/parts/in-part';
import { useAuthStore } from '../../../core/session/auth-store';
import { recheckEmailOnReturn } from '../../../core/session/email-recheck';

const VerifyBannerHost = inPart(
  () => import('../../../account/signup/verify-banner-host'),
  'VerifyBannerHost',
);
const VerifyStep = inPart(() => import('../../../account/signup/verify-step'), 'VerifyStep');

/**
 * A banner that asks players to verify their e-mail address. Its dialog also opens when the service refuses a request
 * because of an unverified address.
 */
export function CheckEmailModal() {
  const isAuthenticated = useAuthStore((store) => store.isAuthenticated);
  // Null means that the answer isn't known yet, so only false shows the banner.
  const isUnverified = useAuthStore((store) => store.isAuthenticated && store.emailVerified === false);
  const [isOpen, setOpen] = useState(false);

  useEffect(() => {
    if (!isAuthenticated) return;
    const onRefusal = () => {
      // The state is read when the event arrives, so the listener needn't be replaced whenever
      // emailVerified changes.
      const { emailVerified, refreshEmailVerified } = useAuthStore.getState();
      if (emailVerified !== true) setOpen(true);
      void refreshEmailVerified();
    };
    window.addEventListener('qlmr:email-unverified', onRefusal);
    return () => window.removeEventListener('qlmr:email-unverified', onRefusal);
  }, [isAuthenticated]);

  useEffect(() => {
    if (!isUnverified) return;
    const stopRechecking = recheckEmailOnReturn();
    return () => {
      stopRechecking();
      // Runs when the address is verified or the player signs out. Otherwise the dialog would be
      // open at once if the address became unverified again.
      setOpen(false);
    };
  }, [isUnverified]);

  if (!isUnverified) return null;
  const close = () => setOpen(false);
  return (
    <>
      <VerifyBannerHost
        hooks={{ onResend: useAuthStore.getState().resendVerification, onOpen: () => setOpen(true) }}
      />
      {isOpen && (
        <ModalOverlay
          ariaLabel="Check your email"
          className="qlmr-overlay__panel qlmr-overlay__panel--narrow"
          onClose={close}
        >
          <VerifyStep onContinue={close} />
        </ModalOverlay>
      )}
    </>
  );
}
