import { type ReactNode, useActionState, useState } from 'react';
import { openModal } from '#modules/kit/dom/open-modal';
import { messageOf } from '../../../core/api/answers';
import { FormMessage } from '../../../core/kit/notices/form-message';
import { Scenery } from '../../../core/kit/scenery/scenery';
import { inPart } from '../../../core/parts/in-part';
import { useAuthStore } from '../../../core/session/auth-store';
import '#modules/kit/pieces/modal-overlay.css';
import './terms-gate.css';

const AgreementSummary = inPart(() => import('../legal/agreement-summary'), 'AgreementSummary');

/**
 * Hides the client until the player has accepted the current terms. If new terms come while the client is open, its
 * screens stay mounted below the dialog, so that no unsaved input is lost.
 */
export function TermsGate({ children }: { children: ReactNode }) {
  const isDue = useAuthStore((store) => store.needsTosAcceptance());
  const [isOpen, setOpen] = useState(!isDue);
  if (!isDue && !isOpen) setOpen(true);
  return (
    <>
      {isOpen && children}
      {isDue && <NewTerms />}
    </>
  );
}

function NewTerms() {
  const signOut = useAuthStore.getState().logout;
  const [error, accept, isSaving] = useActionState(acceptTerms, null);
  return (
    <dialog
      ref={openAbove}
      className="qlmr-terms"
      aria-labelledby="terms-title"
      // Otherwise an open dialog below would react to the keys.
      onKeyDown={(event) => event.stopPropagation()}
    >
      <Scenery />
      <form className="qlmr-overlay__panel qlmr-terms__dialog" action={accept}>
        <header className="qlmr-terms__head">
          <h1 id="terms-title">Our terms have been updated</h1>
          <p>Please review and accept the updated agreement to continue using Quillmoor.</p>
        </header>
        <div tabIndex={-1} className="qlmr-terms__body">
          <AgreementSummary />
          <FormMessage tone="error" isWaiting={isSaving}>
            {error}
          </FormMessage>
        </div>
        <footer className="qlmr-terms__foot">
          <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={signOut}>
            Log out
          </button>
          <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={isSaving}>
            {isSaving ? 'Saving…' : 'I Agree & Continue'}
          </button>
        </footer>
      </form>
    </dialog>
  );
}

/** Ignore Escape: the dialog can only be closed with its buttons. */
const openAbove = (dialog: HTMLDialogElement) => openModal(dialog, () => {});

/** Returns the error text, or null if the terms were accepted. */
function acceptTerms(): Promise<string | null> {
  return useAuthStore
    .getState()
    .acceptTerms()
    .then(() => null, messageOf);
}
