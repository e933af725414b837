import { useMemo } from 'react';
import { cleanHtml } from '../../dom/clean-html';
import './legal-text.css';

/** A legal document as its authors formatted it. */
export function LegalText({ html }: { html: string }) {
  const content = useMemo(() => ({ __html: cleanHtml(html) }), [html]);
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: with the focus on it, keys scroll it.
    // biome-ignore lint/security/noDangerouslySetInnerHtml: it has just been cleaned.
    <div className="qlmr-legal-text" tabIndex={0} dangerouslySetInnerHTML={content} />
  );
}
