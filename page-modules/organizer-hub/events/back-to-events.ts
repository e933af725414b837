import { navButton } from '#modules/organizer-hub/hub-nav';
import { html, type Markup } from '#shared/lib/markup';

/** Leaves the embedded section: the host has its own list of events. */
export function backToEvents(): Markup {
  return html`<div data-key="back">${navButton('Back to Events', { tab: 'events', view: '' }, { look: 'ghost', size: 'sm' })}</div>`;
}
