import { navButton } from '#modules/organizer-hub/hub-nav';
import { html, type Markup } from '#shared/lib/markup';

/** The list of events is the host's own. */
export function backToEvents(): Markup {
  return html`<div data-key="back">${navButton('Back to Events', { tab: 'events', view: '' }, { look: 'ghost', size: 'sm' })}</div>`;
}
