import type { Content } from '#modules/kit/pieces/button';
import { html, type Markup } from '#shared/lib/markup';

/** A list of labels with values, in as many columns as fit. */
export function facts(entries: Readonly<Record<string, Content>>): Markup {
  return html`
    <dl class="qlmr-oh-facts">
      ${Object.entries(entries).map(([name, value]) => html`<div data-key="${name}"><dt>${name}</dt><dd>${value}</dd></div>`)}
    </dl>`;
}
