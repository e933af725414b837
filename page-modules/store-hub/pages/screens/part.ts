import type { Content } from '#modules/kit/pieces/button';
import { html, type Markup } from '#shared/lib/markup';

/**
 * Wraps a part of the page in an element with `data-sc`, by which scripts of the host find it. The element has no box
 * of its own.
 */
export function part(name: string, content: Content): Markup {
  return html`<div class="qlmr-sh-part" data-sc="${name}" data-key="part-${name}">${content}</div>`;
}
