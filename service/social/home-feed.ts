/*
 * Serves two views of coming events: a short public list together with the platform's posts, and a
 * full list for a signed-in player. Shop events and House events have different shapes, so small
 * converters bring them into the form of the answer. The player's list merges both kinds and sorts
 * them by time. Distance from the home postal code decides only how a shop event is labelled, not
 * whether it is listed.
 */
import type { FeedEvent, HomeFeed, LocalEvent, LocalEventsAnswer } from '#shared/api/home-feed';
import type { PlayerRecord } from '#shared/api/players';
import { LOCAL_EVENTS_RADIUS_MILES } from '#shared/events/calendar';
import { toEpochMs } from '#shared/lib/dates';
import { sortedBy } from '#shared/lib/sorting';
import { eventTimeZone } from '#shared/times/zones';
import { accounts } from '../accounts/accounts';
import { sessions } from '../accounts/sessions';
import { platformPosts } from '../admin/platform-posts';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { milesBetween, type Point, pointOfPostalCode } from '../core/places';
import { type House, type HouseEvent, upcomingEvents as upcomingIn } from '../houses/house';
import { houseBook } from '../houses/house-book';
import { eventTournaments } from '../shops/events/event-tournaments';
import { pointOf, type Shop, type ShopEvent } from '../shops/shop';
import { shopBook } from '../shops/shop-book';

/** More events would push the sections below them out of the sidebar. */
const FEED_EVENTS_MAX = 5;

/** Announcements, news and events for the home page and its sidebar. */
export function homeFeed({ http, use }: Ground) {
  const { now } = use(clock);
  const { publicEvents } = use(shopBook);
  const { isUpcoming } = use(eventTournaments);
  // A function and not a stored list, so each request filters the current events anew.
  const upcomingEvents = () => publicEvents().filter(isUpcoming);
  const { of: housesOf } = use(houseBook);
  const { of: accountOf } = use(accounts);

  const feedEvent = ({ id, title, shop, startDate, timeZone }: ShopEvent): FeedEvent => ({
    id,
    title,
    startsAt: startDate,
    timeZone: eventTimeZone({ timeZone }, shop),
    shopName: shop.name,
    city: shop.city,
  });

  /** Without a postal code nothing is nearby. */
  const isNear = (shop: Shop, home: Point | null) => {
    const place = pointOf(shop);
    // Both places must be known. A shop whose location cannot be determined is never near, just as
    // for a player without a home.
    return home !== null && place !== null && milesBetween(home, place) <= LOCAL_EVENTS_RADIUS_MILES;
  };

  const localEvent = (
    { id, title, shop, startDate, timeZone }: ShopEvent,
    home: Point | null,
  ): LocalEvent => ({
    id,
    title,
    startsAt: startDate,
    timeZone: eventTimeZone({ timeZone }, shop),
    source: 'shop',
    scope: isNear(shop, home) ? 'local' : 'more',
    placeName: shop.name,
    city: shop.city,
    state: shop.state,
  });

  // A House event has no shop and so no place or time zone to show. It carries the id of its House
  // instead, and its scope does not depend on distance.
  const houseEvent = (house: House, { id, name, startsAt }: HouseEvent): LocalEvent => ({
    id,
    title: name,
    startsAt: startsAt.toISOString(),
    timeZone: null,
    source: 'house',
    scope: 'house',
    placeName: '',
    city: '',
    state: '',
    houseId: house.id,
  });

  /** Events of the player's Houses and nearby public events of shops, the earliest first. */
  function localEvents(player: PlayerRecord): LocalEvent[] {
    // A missing account or postal code is passed on as undefined. All shop events then get the
    // scope "more".
    const home = pointOfPostalCode(accountOf(player)?.postalCode);
    // Sorts by points in time and not by text, because the start of a shop event is passed on as
    // stored while that of a House event is formatted here.
    return sortedBy(
      [
        ...housesOf(player).flatMap((house) =>
          upcomingIn(house, now()).map((event) => houseEvent(house, event)),
        ),
        ...upcomingEvents().map((event) => localEvent(event, home)),
      ],
      (a, b) => toEpochMs(a.startsAt) - toEpochMs(b.startsAt),
    );
  }

  // Needs no session, unlike the route below. It takes the first five events in the order that
  // publicEvents gives and does not sort them itself.
  http.get('/api/feed', (c) =>
    c.json<HomeFeed>({
      ...use(platformPosts).shown(),
      events: upcomingEvents().slice(0, FEED_EVENTS_MAX).map(feedEvent),
    }),
  );

  http.get('/api/feed/events', use(sessions).member, (c) =>
    c.json<LocalEventsAnswer>({ events: localEvents(c.var.account.player) }),
  );

  // findEvent searches all public events without the isUpcoming filter, so it can also find an
  // event that the lists no longer show. An unknown id gives null.
  return { findEvent: (id: string) => publicEvents().find((event) => event.id === id) ?? null, localEvents };
}
