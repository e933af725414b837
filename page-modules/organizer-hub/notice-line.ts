import { said } from '#modules/kit/frame/changes';
import { attributes, html, type Markup } from '#shared/lib/markup';

/** The result of the last change of a place, with the markup that hosts and their scripts expect in the consoles. */
export function noticeLine(context: object, place: string): Markup | null {
  const message = said(context, place);
  if (!message?.text) return null;
  const [kind, role] = message.tone === 'error' ? ['err', 'alert'] : ['ok', 'status'];
  return html`
    <p class="qlmr-oh-msg qlmr-oh-msg--${kind} qlmr-form-message qlmr-form-message--${message.tone}" role="${role}" tabindex="-1"${attributes({ 'data-outcome': place, 'data-key': place })}>${message.text}</p>`;
}
