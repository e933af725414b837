import type { Content } from '#modules/kit/pieces/button';
import { html, type Markup } from '#shared/lib/markup';
import './facts.css';

/** What has been settled, each fact under its name. */
export function facts(given: readonly (readonly [name: string, value: Content])[]): Markup {
  return html`
    <dl class="qlmr-tn-facts">
      ${given.map(([name, value]) => html`<div data-key="${name}"><dt>${name}</dt> <dd>${value}</dd></div>`)}
    </dl>`;
}
