/*
 * Loads one legal document when the dialog is mounted and shows its text, a loading line or an
 * error. The parent closes the dialog by no longer rendering it.
 */
import { useEffect } from 'react';
import type { LegalDocumentKey } from '#shared/api/legal';
import { fetchLegalDocument } from '../../../core/api/legal-requests';
import { useLoad } from '../../../core/async/use-load';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { ModalOverlay } from '../../../core/kit/overlays/modal-overlay';
import { LegalText } from './legal-text';
import { LEGAL_TITLES } from './legal-titles';

interface LegalDocModalProps {
  document: LegalDocumentKey;
  onClose: () => void;
}

/** A dialog with one legal document. */
export function LegalDocModal({ document, onClose }: LegalDocModalProps) {
  const { value: text, failed, load } = useLoad(() => fetchLegalDocument(document, 'default'));
  useEffect(load, [load]);
  // The short title names the dialog for screen readers. The full one is the heading until the
  // text is loaded, and stays if the loaded title is empty.
  const title = LEGAL_TITLES[document];
  return (
    <ModalOverlay ariaLabel={title.short} className="qlmr-overlay__panel" onClose={onClose}>
      <h2>{text?.title || title.full}</h2>
      {text && <LegalText html={text.html} />}
      {failed && <p role="alert">Could not load document.</p>}
      {!text && !failed && <LoadingLine />}
    </ModalOverlay>
  );
}
