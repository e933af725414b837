import { FormattedText } from '../../../core/dom/formatted-text';
import './legal-text.css';

/** The text of a legal document. It can be focused, so that it can be scrolled by keyboard. */
export function LegalText({ html }: { html: string }) {
  return <FormattedText className="qlmr-legal-text" tabIndex={0} html={html} />;
}
