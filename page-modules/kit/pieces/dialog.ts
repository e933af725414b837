import { attributes, html, type Markup } from '#shared/lib/markup';
import type { Content } from './button';
import './modal-overlay.css';

export interface DialogOptions {
  /** Accessible name. */
  label: string;
  /** Attributes of the close button. Escape and a press on the backdrop click that button. */
  on: Markup;
  /** For dialogs without a close button: only Escape and the button with `data-dismisses` in the content close them. */
  isKept?: boolean;
  /** Id of the heading in the content that labels the dialog. */
  titleId?: string;
  isNarrow?: boolean;
  className?: string;
}

/** A modal dialog. It is open while it is drawn. */
export function dialog(
  { label, on, isKept, titleId, isNarrow, className }: DialogOptions,
  content: Content,
): Markup {
  return html`
    <dialog class="qlmr-overlay" data-key="dialog-${label}"${attributes({ 'aria-label': titleId ? null : label, 'aria-labelledby': titleId, 'data-kept': isKept })}>
      <div class="qlmr-overlay__dialog qlmr-overlay__panel${isNarrow && ' qlmr-overlay__panel--narrow'}${className && ` ${className}`}">
        ${!isKept && html`<button type="button" class="qlmr-overlay__close" aria-label="Close"${on}>×</button>`}
        <div class="qlmr-overlay__body">${content}</div>
      </div>
    </dialog>`;
}
