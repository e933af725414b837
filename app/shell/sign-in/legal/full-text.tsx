/*
 * Shows a button that expands one legal document below itself. The parent owns the open state and
 * the component owns the loaded text, which is why the text can outlast closing and reopening.
 */
import type { LegalDocumentKey } from '#shared/api/legal';
import { fetchLegalDocument } from '../../../core/api/legal-requests';
import { useLoad } from '../../../core/async/use-load';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { LegalText } from './legal-text';
import { LEGAL_TITLES } from './legal-titles';
import './full-text.css';

interface FullTextProps {
  document: LegalDocumentKey;
  isOpen: boolean;
  onToggle: () => void;
}

/** A legal document that can be expanded. It is loaded when it is first opened. */
export function FullText({ document, isOpen, onToggle }: FullTextProps) {
  const { value: text, failed, load } = useLoad(() => fetchLegalDocument(document));
  // Every opening calls `load`, the second one too, and closing doesn't. The summary's test relies
  // on a loaded document not being requested again.
  const toggle = () => {
    if (!isOpen) load();
    onToggle();
  };
  return (
    <div className="qlmr-full-text">
      <button type="button" className="qlmr-full-text__toggle" aria-expanded={isOpen} onClick={toggle}>
        <span aria-hidden="true">{isOpen ? '▾' : '▸'}</span> Read the full {LEGAL_TITLES[document].full}
      </button>
      {isOpen && (
        <div ref={bringIntoView} className="qlmr-full-text__box">
          {text && <LegalText html={text.html} />}
          {failed && (
            <p role="alert">
              Couldn’t load this document.{' '}
              <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={load}>
                Retry
              </button>
            </p>
          )}
          {!text && !failed && <LoadingLine />}
        </div>
      )}
    </div>
  );
}

/** At the bottom of the page, the document would open outside the view. */
function bringIntoView(box: HTMLElement | null) {
  // React calls this with the box when it opens and with null when it closes. As the function is
  // the same in each render, later renders don't scroll again.
  box?.scrollIntoView({ block: 'nearest' });
}
