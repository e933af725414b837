import type { HubVisit } from '#modules/store-hub/hub-page';
import { link } from '#modules/store-hub/kit/links';
import { html, type Markup } from '#shared/lib/markup';

/** Stands in the place of a section of the organizers' hub that this host doesn't have. */
export function editorUnavailable({ links }: HubVisit): Markup {
  const words = 'open the Organizer Hub';
  const href = link(links, 'organizerHub');
  return html`This editor is unavailable - ${href ? html`<a href="${href}">${words}</a>` : words}.`;
}
