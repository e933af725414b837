import { useMemo } from 'react';
import { cleanHtml } from '../../dom/clean-html';
import './legal-text.css';

/** A legal document as its authors formatted it. */
export function LegalText({ html }: { html: string }) {
  const content = useMemo(() => ({ __html: cleanHtml(html) }), [html]);
  // biome-ignore lint/security/noDangerouslySetInnerHtml: it has just been cleaned.
  return <div className="qlmr-legal-text" dangerouslySetInnerHTML={content} />;
}
