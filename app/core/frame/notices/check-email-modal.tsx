/*
 * Shows a banner while a signed-in player's address is unconfirmed, and a dialog over it on
 * request or after a refusal by the service. The refusal arrives as a window event. Returning to
 * the window asks for the state again, and once the store says it is confirmed, both disappear.
 */
import { useEffect, useState } from 'react';
import { maskEmail } from '#shared/account/email-verification';
import { VerifyBannerHost } from '../../../account/signup/verify-banner-host';
import { VerifyStepHost } from '../../../account/signup/verify-step-host';
import { ModalOverlay } from '../../kit/overlays/modal-overlay';
import { useAuthStore } from '../../session/auth-store';

/** The least time between two checks that returning to the window sets off. */
const EMAIL_RECHECK_MIN_MS = 15_000;

/** Asks players to confirm their address, and opens the dialog when the service refuses something without. */
export function CheckEmailModal() {
  const { isAuthenticated, emailVerified, email, resendVerification, refreshEmailVerified } = useAuthStore();
  const [modalOpen, setModalOpen] = useState(false);
  const showBanner = isAuthenticated && emailVerified === false;

  useEffect(() => {
    if (!isAuthenticated) return;
    const onRefusal = () => {
      // Read from the store at the time of the event, because this effect doesn't run again when
      // `emailVerified` changes. If the state isn't known yet, the dialog appears once the refresh
      // yields false.
      if (useAuthStore.getState().emailVerified !== true) setModalOpen(true);
      void refreshEmailVerified();
    };
    window.addEventListener('qlmr:email-unverified', onRefusal);
    return () => window.removeEventListener('qlmr:email-unverified', onRefusal);
  }, [isAuthenticated, refreshEmailVerified]);

  useEffect(() => {
    if (!showBanner) return;
    // Zero lets the first return check at once. After that, a return 10 seconds after a check is
    // ignored, one after 15 seconds isn't.
    let checkedAt = 0;
    const recheck = () => {
      if (Date.now() - checkedAt < EMAIL_RECHECK_MIN_MS) return;
      checkedAt = Date.now();
      void refreshEmailVerified();
    };
    window.addEventListener('focus', recheck);
    return () => {
      window.removeEventListener('focus', recheck);
      // Otherwise the dialog would open by itself the next time the banner is shown.
      setModalOpen(false);
    };
  }, [showBanner, refreshEmailVerified]);

  if (!showBanner) return null;
  const closeModal = () => setModalOpen(false);
  return (
    <>
      <VerifyBannerHost hooks={{ onResend: resendVerification, onOpen: () => setModalOpen(true) }} />
      {modalOpen && (
        <ModalOverlay
          ariaLabel="Check your email"
          className="qlmr-overlay__panel qlmr-overlay__panel--narrow"
          onClose={closeModal}
        >
          <VerifyStepHost
            key={email}
            options={{ email: email ?? '', maskedEmail: maskEmail(email) }}
            hooks={{ onResend: resendVerification, onContinue: closeModal }}
          />
        </ModalOverlay>
      )}
    </>
  );
}
