/*
 * Builds the page heading with today's date and buttons for posting, creating an event and
 * starting a tournament, depending on the viewer's rights. The first two buttons lead to hub pages
 * with the id "new", while the tournament button can also be a link.
 */
import { whenText } from '#modules/kit/frame/event-words';
import { link } from '#modules/store-hub/kit/links';
import { btn, pageHead } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import { embedsConsole } from '#modules/store-hub/pages/tournaments/embeds-console';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { shopTimeZone } from '#shared/times/zones';
import { ovGo } from './ov-go';

/** The heading of the page, with the most common actions. */
export function greeting(visit: StoreVisit): Markup {
  const { shop, viewerCan } = visit;
  // Uses the service's clock and the shop's time zone, so the day doesn't depend on where the
  // viewer's device is.
  const today = whenText(serviceNow(), null, shopTimeZone(shop), 'short');
  const post = can(viewerCan, 'announcements.manage');
  const event = can(viewerCan, 'event.create');
  const actions = html`
    ${post && btn('Post', { kind: 'accent', icon: 'plus', on: ovGo('posts', { id: 'new' }) })}
    ${event && btn('Create Event', { kind: 'accent', icon: 'plus', on: ovGo('events', { id: 'new' }) })}
    ${newTournament(visit)}`;
  return pageHead('Welcome back', `Here’s what’s happening at ${shop.name || 'your shop'}.`, actions, today);
}

/**
 * If the console is embedded, the button opens the hub's own tournament page. Otherwise it links
 * to the address found in `links`.
 */
function newTournament(visit: StoreVisit): Markup | false {
  const { viewerCan, links, shopId } = visit;
  if (!can(viewerCan, 'tournamentTag.review')) return false;
  const look = { kind: 'accent', icon: 'trophy' } as const;
  if (embedsConsole(visit)) {
    return btn('New Tournament', { ...look, on: ovGo('tournaments', { id: 'new' }) });
  }
  const href = link(links, 'tournamentCreate', shopId);
  // An empty address yields false, so no button is drawn instead of one that leads nowhere.
  return href !== '' && btn('New Tournament', { ...look, href });
}
