/*
 * Draws the head of the page: a welcome, the date, and buttons that begin a post, an event or a
 * tournament. A button is drawn only if the viewer has the right for it and can get to where it
 * leads; otherwise its place holds false and stays empty.
 */
import { formatEventWhen } from '#shared/events/event-when';
import { html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { goTo } from '#shared/storehub-ui/kit/go-to';
import { link } from '#shared/storehub-ui/kit/links';
import { btn, pageHead } from '#shared/storehub-ui/kit/pieces';
import { can } from '#shared/storehub-ui/kit/rights';
import { pageAdmits } from '#shared/storehub-ui/open-page';
import { shopTimeZone } from '#shared/times/zones';

/** The head of the page, with what staff begin most often. */
export function greeting(visit: HubVisit): Markup {
  const { shop, viewerCan } = visit;
  // Formatted in the shop's time zone, so the date is the shop's even when the viewer's device is
  // set to another.
  const today = formatEventWhen(serviceNow(), null, shopTimeZone(shop), 'short');
  // Both checks are needed: the right to do it, and a page that admits the viewer.
  const post = can(viewerCan, 'announcements.manage') && pageAdmits('posts', viewerCan);
  const event = can(viewerCan, 'event.create') && pageAdmits('calendar', viewerCan);
  const actions = html`
    ${post && btn('Post', { kind: 'accent', icon: 'plus', on: goTo('posts', { id: 'new' }) })}
    ${event && btn('Create Event', { kind: 'accent', icon: 'plus', on: goTo('events', { id: 'new' }) })}
    ${newTournament(visit)}`;
  return pageHead('Welcome back', `Here’s what’s happening at ${shop.name || 'your shop'}.`, actions, today);
}

function newTournament(visit: HubVisit): Markup | false {
  const { viewerCan, consoleOptions, surface, links, shopId } = visit;
  if (!can(viewerCan, 'tournamentTag.review')) return false;
  const look = { kind: 'accent', icon: 'trophy' } as const;
  // Leads to the hub's own tournament page only with console options and off mobile. Otherwise the
  // link below is used.
  if (consoleOptions && surface !== 'mobile' && pageAdmits('tournaments', viewerCan)) {
    return btn('New Tournament', { ...look, on: goTo('tournaments', { id: 'new' }) });
  }
  // An empty address means there is no such link, and the function then returns false instead of a
  // button that leads nowhere.
  const href = link(links, 'tournamentCreate', shopId);
  return href !== '' && btn('New Tournament', { ...look, href });
}
