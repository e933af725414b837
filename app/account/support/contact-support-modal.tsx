/*
 * Puts the ticket form into a dialog in its guest variant, which asks for an email address.
 * Closing the dialog and cancelling the form both call the same onClose.
 */
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { SupportTicketForm } from './support-ticket-form';
import './contact-support-modal.css';

/** For visitors who aren't signed in. */
export function ContactSupportModal({ onClose }: { onClose: () => void }) {
  return (
    <ModalOverlay ariaLabel="Contact support" className="qlmr-overlay__panel" onClose={onClose}>
      <h2>Contact support</h2>
      <p className="qlmr-contact-support__text">
        You are not signed in. Give us an email address and we will reply there.
      </p>
      <SupportTicketForm guest onCancel={onClose} />
    </ModalOverlay>
  );
}
