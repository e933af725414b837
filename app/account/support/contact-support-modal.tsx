import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { SupportTicketForm, type SupportTicketFormProps } from './support-ticket-form';
import './contact-support-modal.css';

interface ContactSupportModalProps extends Pick<SupportTicketFormProps, 'unsent' | 'onWrite'> {
  onClose: () => void;
}

/** For visitors who can't sign in, or haven't yet. */
export function ContactSupportModal({ onClose, ...draft }: ContactSupportModalProps) {
  return (
    <ModalOverlay ariaLabel="Contact support" className="qlmr-overlay__panel" onClose={onClose}>
      <h2>Contact support</h2>
      <p className="qlmr-contact-support__text">
        You are not signed in. Give us an email address and we will reply there.
      </p>
      <SupportTicketForm guest onCancel={onClose} {...draft} />
    </ModalOverlay>
  );
}
