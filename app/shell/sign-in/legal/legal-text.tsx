import { FormattedText } from '../../../core/dom/formatted-text';
import './legal-text.css';

/** A legal document. With the focus on it, keys scroll it. */
export function LegalText({ html }: { html: string }) {
  return <FormattedText className="qlmr-legal-text" tabIndex={0} html={html} />;
}
