/*
 * Asks for the consent to safety captures in an overlay, for as long as the store is open. The
 * answers go through the store's `accept` and `decline`, which also close the dialog; only the
 * tick of the box is kept here. After a failed request the dialog stays open and shows the store's
 * message.
 */
import { AnimatePresence } from 'motion/react';
import { useState } from 'react';
import { SAFETY_CAPTURE_CONSENT } from '#shared/evidence/consent';
import { FormMessage } from '../../core/kit/notices/form-message';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { useSafetyConsentStore } from './consent-store';
import { ConsentText } from './consent-text';
import './safety-consent-dialog.css';

/** Renders nothing while no consent is needed. */
export function SafetyConsentDialog() {
  const isOpen = useSafetyConsentStore((store) => store.open);
  // `AnimatePresence` stays mounted, as it can only animate the removal of its children. The
  // question is removed on closing, and the tick goes with it.
  return <AnimatePresence>{isOpen && <Question />}</AnimatePresence>;
}

function Question() {
  const isBusy = useSafetyConsentStore((store) => store.busy);
  const error = useSafetyConsentStore((store) => store.error);
  const { accept, decline } = useSafetyConsentStore.getState();
  const [isTicked, setTicked] = useState(false);
  const { title, checkboxLabel } = SAFETY_CAPTURE_CONSENT;
  // Closing the overlay counts as declining, so waiting callers get an answer then, too. "Not now"
  // stays enabled during a request: the store then withdraws the consent after the grant.
  return (
    <ModalOverlay ariaLabel={title} className="qlmr-overlay__panel" onClose={decline}>
      <ConsentText>
        <footer className="qlmr-consent__foot">
          <label className="qlmr-check">
            <input type="checkbox" checked={isTicked} onChange={(event) => setTicked(event.target.checked)} />
            {checkboxLabel}
          </label>
          <FormMessage tone="error" isWaiting={isBusy}>
            {error}
          </FormMessage>
          <div className="qlmr-actions">
            <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={decline}>
              Not now
            </button>
            <button
              type="button"
              className="qlmr-btn qlmr-btn--primary"
              disabled={!isTicked || isBusy}
              onClick={accept}
            >
              I agree
            </button>
          </div>
        </footer>
      </ConsentText>
    </ModalOverlay>
  );
}
