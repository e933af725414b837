/*
 * Answers the public HTTP calls about shop events: the search, a single event, likes and boosts,
 * and a calendar download. They all read from the shop book's publicEvents(), so an event that
 * isn't in that list can't be opened, reacted to or downloaded. The search filters by text, game,
 * type and date first, then by distance, then sorts and cuts out one page. Reactions are stored as
 * sets of players on the event itself.
 */
import type { Context } from 'hono';
import {
  EVENT_REACTIONS,
  type EventReactionAnswer,
  type EventSearchAnswer,
  type PublicEventDetail,
} from '#shared/api/shop-events';
import { LOCAL_EVENTS_RADIUS_MILES } from '#shared/events/calendar';
import { epochMsOrNull } from '#shared/lib/dates';
import { isOneOf } from '#shared/lib/records';
import { matchesQuery } from '#shared/lib/search';
import { sortedBy } from '#shared/lib/sorting';
import { canonicalShopGame } from '#shared/shops/shop-games';
import { sessions } from '../../accounts/sessions';
import type { Ground } from '../../core/family';
import { milesBetween, pointOfPostalCode } from '../../core/places';
import { Refusal } from '../../core/refusal';
import { bodyFields } from '../../core/request-body';
import { originOf, pageOf, queryNumber } from '../../core/search-query';
import { pointOf, type ShopEvent } from '../shop';
import { shopBook } from '../shop-book';
import { calendarFile } from './calendar-file';
import { eventRecords } from './event-records';
import { eventTournaments } from './event-tournaments';

/** The public search for events, and their pages. */
export function publicEvents({ http, use }: Ground) {
  const { member, senderOf } = use(sessions);
  const book = use(shopBook);
  const { isUpcoming } = use(eventTournaments);
  const { summaryOf, publicEventOf } = use(eventRecords);

  // Searches the list anew for each request, so an event that has left it since the client loaded
  // its page is answered with 404.
  function existing(id: string): ShopEvent {
    const event = book.publicEvents().find((candidate) => candidate.id === id);
    if (!event) throw new Refusal(404, 'This event no longer exists.');
    return event;
  }

  function matching(c: Context): ShopEvent[] {
    const { q = '', game, type, from, to } = c.req.query();
    // Both bounds are compared with the start of an event: one that began before the given date is
    // left out even if it is still running.
    const earliest = epochMsOrNull(from);
    const latest = epochMsOrNull(to) ?? Number.POSITIVE_INFINITY;
    return book.publicEvents().filter((event) => {
      const start = Date.parse(event.startDate);
      return (
        matchesQuery(`${event.title} ${event.shop.city}`, q) &&
        (!game || event.games.some((name) => canonicalShopGame(name) === canonicalShopGame(game))) &&
        (!type || event.eventType === type) &&
        // Without a start date only events that haven't ended are found.
        (earliest === null ? isUpcoming(event) : start >= earliest) &&
        start <= latest
      );
    });
  }

  http.get('/api/events', (c) => {
    const viewer = senderOf(c)?.player;
    const origin = originOf(c);
    // A postal code limits the search to its surroundings.
    const area = pointOfPostalCode(c.req.query('zip'));
    // Up to two circles apply at once: one around the postal code with a fixed radius, one around
    // the origin with the requested radius. A circle without a center or a radius is dropped, so a
    // radius alone limits nothing.
    const limits = [
      { center: area, miles: LOCAL_EVENTS_RADIUS_MILES },
      { center: origin, miles: queryNumber(c, 'radius') },
    ].flatMap(({ center, miles }) => (center && miles !== null ? [{ center, miles }] : []));
    const placed = matching(c).map((event) => ({ event, point: pointOf(event.shop) }));
    // Events of shops without a known location are left out of searches by distance.
    const known = limits.length > 0 ? placed.filter(({ point }) => point) : placed;
    // An event must lie in all circles. Without limits, every() on the empty list is true, so
    // events without a point pass as well.
    const found = known
      .filter(({ point }) =>
        limits.every(({ center, miles }) => point === null || milesBetween(center, point) <= miles),
      )
      .map(({ event, point }) => ({ event, distance: origin && point && milesBetween(origin, point) }));
    // Nearest first if there is an origin, unless the client asks for the date order, which keeps
    // the order of publicEvents(). Events without a distance get the largest number and so come
    // last.
    const sorted =
      origin && c.req.query('sort') !== 'date'
        ? sortedBy(found, (a, b) => (a.distance ?? Number.MAX_VALUE) - (b.distance ?? Number.MAX_VALUE))
        : found;
    // Paging is the last step, so that the total counts all matches and not just one page. If 4 of
    // 30 matches have no point, excludedNoCoords is 4 with a limit and 0 without one.
    const { items, pageSize } = pageOf(c, sorted);
    return c.json<EventSearchAnswer>({
      events: items.map(({ event, distance }) => {
        const { id, name, city, state, logoUrl, timezone, status, location } = event.shop;
        return {
          ...summaryOf(event),
          shop: {
            id,
            name,
            city,
            state,
            logoUrl,
            timeZone: timezone,
            latitude: location?.latitude ?? 0,
            longitude: location?.longitude ?? 0,
          },
          shopStatus: status,
          distance,
          viewerLiked: viewer !== undefined && event.likes.has(viewer),
        };
      }),
      total: sorted.length,
      pageSize,
      excludedNoCoords: placed.length - known.length,
    });
  });

  http.get('/api/events/:id', (c) =>
    c.json<PublicEventDetail>(publicEventOf(existing(c.req.param('id')), senderOf(c)?.player ?? null)),
  );

  // Leads from the kind of reaction in a request to the set on the event, so a like changes
  // event.likes.
  const listOf = { like: 'likes', boost: 'boosts' } as const;

  http.post('/api/events/:id/reactions', member, async (c) => {
    const { kind } = await bodyFields(c);
    if (!isOneOf(EVENT_REACTIONS, kind)) throw new Refusal(400, 'There is no such reaction.');
    // Looked up after the body has been awaited, so that an event removed in the meantime isn't
    // changed.
    const event = existing(c.req.param('id'));
    // A set holds each player once, so a repeated like leaves the count as it was.
    event[listOf[kind]].add(c.var.account.player);
    return c.json<EventReactionAnswer>({ counts: summaryOf(event).counts });
  });

  http.delete('/api/events/:id/reactions/:kind', member, (c) => {
    const kind = c.req.param('kind');
    if (!isOneOf(EVENT_REACTIONS, kind)) throw new Refusal(400, 'There is no such reaction.');
    const event = existing(c.req.param('id'));
    // Taking back a reaction that was never given changes nothing, and the current counts are sent
    // all the same.
    event[listOf[kind]].delete(c.var.account.player);
    return c.json<EventReactionAnswer>({ counts: summaryOf(event).counts });
  });

  http.get('/api/shops/:id/events.ics', (c) => {
    const event = existing(c.req.query('eventId') ?? '');
    // The event was found by its id alone, so its shop must be compared with the path. A mismatch
    // gets the same answer as an unknown event.
    if (event.shop.id !== c.req.param('id')) throw new Refusal(404, 'This event no longer exists.');
    return c.body(calendarFile(event), 200, {
      'Content-Type': 'text/calendar; charset=utf-8',
      'Content-Disposition': `attachment; filename="event.ics"`,
    });
  });
}
