import type { Content } from '#modules/kit/pieces/button';
import { html, type Markup } from '#shared/lib/markup';

/** Figures with their names, as many in a line as there is room for. */
export function facts(entries: Readonly<Record<string, Content>>): Markup {
  return html`
    <dl class="qlmr-oh-facts">
      ${Object.entries(entries).map(([name, value]) => html`<div data-key="${name}"><dt>${name}</dt><dd>${value}</dd></div>`)}
    </dl>`;
}
