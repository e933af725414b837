import { button, type Content } from '#modules/kit/pieces/button';
import { skeleton } from '#modules/kit/pieces/notices';
import { type PanelOptions, panel } from '#modules/kit/pieces/panel';
import { html, type Markup } from '#shared/lib/markup';

/** Components of the kit with the class names that hosts and their scripts rely on. */

const PANEL_PARTS = { title: 'qlmr-oh-h2' };

export function housePanel({ className = '', ...options }: PanelOptions, content: Content): Markup {
  return panel(
    { ...options, className: `qlmr-oh-panel ${className}`.trim(), partClasses: PANEL_PARTS },
    content,
  );
}

export const emptyLine = (text: string) => html`<p class="qlmr-oh-empty">${text}</p>`;

export function loadingBox(label?: string): Markup {
  return html`<div class="qlmr-oh-skeleton" aria-busy="true">${skeleton({ count: 2, label })}</div>`;
}

/** The buttons at the end of a form or panel. */
export function formBar(...buttons: Content[]): Markup {
  return html`<div class="qlmr-oh-formbar qlmr-actions">${buttons}</div>`;
}

export function submitButton(label: string, isBusy: boolean): Markup {
  return button(label, { look: 'primary', accent: 'cyan', submits: true, disabled: isBusy });
}

/** Includes the name of the form, because several forms of the page have fields with the same name. */
export function houseFieldId(draft: string, name: string): string {
  return `qlmr-oh-h-${draft.replace(/[^A-Za-z0-9]/g, '-')}-${name}`;
}
