import { link } from '#modules/store-hub/kit/links';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';

/** Shown if the host has no organizers' hub, whose section would be embedded here. */
export function editorUnavailable({ links }: StoreVisit): Markup {
  const words = 'open the Organizer Hub';
  const href = link(links, 'organizerHub');
  return html`This editor is unavailable - ${href ? html`<a href="${href}">${words}</a>` : words}.`;
}
