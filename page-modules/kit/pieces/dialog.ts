import { attributes, html, type Markup } from '#shared/lib/markup';
import type { Content } from './button';
import './modal-overlay.css';

export interface DialogOptions {
  /** Said by screen readers as its name. */
  label: string;
  /** The attributes that have its close button, Escape and a press beside it close it. */
  on: Markup;
  /** Only a button with `data-dismisses` in its content closes it, and Escape. */
  isKept?: boolean;
  /** The id of its heading, where it has one of its own. */
  titleId?: string;
  isNarrow?: boolean;
  className?: string;
}

/** A dialog above the page. It is open for as long as it is drawn. */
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
