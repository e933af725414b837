import type { Content } from '#modules/kit/pieces/button';
import { html, type Markup } from '#shared/lib/markup';

/** A part of the page by the name under which others find it. It takes no room of its own. */
export function part(name: string, content: Content): Markup {
  return html`<div class="qlmr-sh-part" data-sc="${name}" data-key="part-${name}">${content}</div>`;
}
