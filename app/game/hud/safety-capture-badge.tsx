/*
 * Shows a button while a safety capture is running, and opens the consent text in a dialog when it
 * is pressed. The outer component follows the capture session, and the inner one holds whether the
 * dialog is open.
 */
import { useState, useSyncExternalStore } from 'react';
import { SAFETY_CAPTURE_CONSENT } from '#shared/evidence/consent';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { ConsentText } from '../../safety/consent/consent-text';
import { isCaptureActive, subscribeCaptureState } from '../../safety/evidence/capture-session';

/** Tells players that pictures of the match are being recorded, and explains why. */
export function SafetyCaptureBadge() {
  const isActive = useSyncExternalStore(subscribeCaptureState, isCaptureActive);
  // `Badge` is unmounted when the capture ends, and its `isOpen` goes with it. If the state lived
  // up here, a dialog left open would reappear with the next capture.
  return isActive && <Badge />;
}

function Badge() {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--sm"
        data-accent="green"
        title="Safety capture is on — click for details"
        onClick={() => setOpen(true)}
      >
        ● Safety capture on
      </button>
      {isOpen && (
        <ModalOverlay
          ariaLabel={SAFETY_CAPTURE_CONSENT.title}
          className="qlmr-overlay__panel"
          onClose={() => setOpen(false)}
        >
          <ConsentText>
            <div className="qlmr-actions">
              <button type="button" className="qlmr-btn" onClick={() => setOpen(false)}>
                Close
              </button>
            </div>
          </ConsentText>
        </ModalOverlay>
      )}
    </>
  );
}
