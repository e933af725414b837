import { html, type Markup } from '#shared/lib/markup';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { link } from '#shared/storehub-ui/kit/links';

/** Stands in the place of a section of the organizers' hub that this host doesn't have. */
export function editorUnavailable({ links }: HubVisit): Markup {
  const words = 'open the Organizer Hub';
  const href = link(links, 'organizerHub');
  return html`This editor is unavailable - ${href ? html`<a href="${href}">${words}</a>` : words}.`;
}
