/*
 * Draws the two event cards of the overview, one for today and one for the days after it. The
 * shop's events are split in the shop's time zone, and each one becomes a row with its time, its
 * badges and, for a tournament, links to sign-up and console.
 */
import { dayBlock, whenText } from '#modules/kit/frame/event-words';
import { row } from '#modules/kit/pieces/row';
import { consoleLink, eventPills, signUpLink, tournamentOf } from '#modules/store-hub/event-pills';
import { card, empty, pill } from '#modules/store-hub/kit/pieces';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { ShopEventSummary } from '#shared/api/shop-events';
import { html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { capitalize } from '#shared/lib/texts';
import { shopTimeZone } from '#shared/times/zones';
import { isLive, splitTodayAndComingUp } from './event-days';

/** The events of today and of the following days. */
export function upcomingEvents(visit: StoreVisit): Markup {
  // One reading of the clock serves both the split and the live badges, so they can't disagree
  // within a draw.
  const now = serviceNow();
  const { today, comingUp } = splitTodayAndComingUp(visit.shop.events, shopTimeZone(visit.shop), now);
  const drawAll = (some: readonly ShopEventSummary[], nothing: string, isToday: boolean) =>
    some.length > 0 ? some.map((event) => drawEvent(visit, event, now, isToday)) : empty(nothing);
  return html`
    <div class="qlmr-sh-halves" data-key="events">
      ${card(drawAll(today, 'Nothing scheduled today.', true), { title: 'Today', isFlush: true })}
      ${card(drawAll(comingUp, 'Nothing in the next 6 days.', false), { title: 'Coming up', isFlush: true })}
    </div>`;
}

function drawEvent(visit: StoreVisit, event: ShopEventSummary, now: number, isToday: boolean): Markup {
  const { id, title, startDate, endDate } = event;
  const tournament = tournamentOf(event);
  const zone = shopTimeZone(visit.shop);
  const time = whenText(startDate, endDate, zone, 'time');
  // There may be no day block; the row then shows just the time. Lowercasing first lets
  // `capitalize` turn "SAT" into "Sat".
  const day = dayBlock(startDate, endDate, zone)?.weekday.toLowerCase();
  // An event without a tournament can still be live, since an undefined status also differs from
  // 'cancelled'. Today's rows omit the weekday because the card title gives it.
  return row({
    key: id,
    title,
    meta: isToday || !day ? time : `${capitalize(day)} ${time}`,
    badges: html`${isLive(event, now) && tournament?.status !== 'cancelled' && pill('live', 'Live')} ${eventPills(event)}`,
    action: tournament && html`${signUpLink(visit, tournament)} ${consoleLink(visit, tournament)}`,
  });
}
