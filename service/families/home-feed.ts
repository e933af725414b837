/*
 * Puts together what the home page shows: fixed announcements and news, dated relative to the
 * clock, and the public events of the shops that have not ended yet. The same shop events are
 * shaped in two ways, one for the open feed and one for the members' list of local events, which
 * also has a house's game night. The list and a lookup by id are handed back for other families to
 * use.
 */
import type { FeedEvent, HomeFeed, LocalEvent, LocalEventsAnswer } from '#shared/api/home-feed';
import { DAY_MS } from '#shared/lib/dates';
import { DEFAULT_SHOP_TIMEZONE } from '#shared/times/zones';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { endOf } from '../shops/events/shop-event';
import type { ShopEvent } from '../shops/shop';
import { shopBook } from '../shops/shop-book';
import { houses } from './houses';

/** Where the players live whom the seeds make. */
const HOME_CITY = 'Chicago';

/** Announcements, news and events for the rail. */
export function homeFeed({ http, use }: Ground) {
  const { now } = use(clock);
  const { publicEvents } = use(shopBook);
  // Filters by the end and not the start, so an event stays while it is running. It is a function
  // because the clock moves on between requests.
  const upcomingEvents = () => publicEvents().filter((event) => endOf(event) > now().getTime());
  const { misses } = use(houses);
  const daysFromNow = (days: number) => new Date(now().getTime() + days * DAY_MS).toISOString();
  /** Midnight in UTC is the evening before at the shops. */
  const eveningInDays = (days: number) => `${daysFromNow(days + 1).slice(0, 10)}T00:00:00.000Z`;

  const feedEvent = ({ id, title, shop, startDate }: ShopEvent): FeedEvent => ({
    id,
    title,
    startsAt: startDate,
    timeZone: shop.timezone,
    shopName: shop.name,
    city: shop.city,
  });

  // Differs from the feed's shape in its scope, which is 'local' only for shops in the home city,
  // and in naming the source, by which readers tell shop events from house events.
  const localEvent = ({ id, title, shop, startDate }: ShopEvent): LocalEvent => ({
    id,
    title,
    startsAt: startDate,
    timeZone: shop.timezone,
    source: 'shop',
    scope: shop.city === HOME_CITY ? 'local' : 'more',
    placeName: shop.name,
    city: shop.city,
    state: shop.state,
  });

  // No shop holds this night, so the place stays blank and houseId says whose it is. Its start is
  // worked out once, when the family is set up.
  const missesNight: LocalEvent = {
    id: 'critical-misses-night',
    title: 'Critical Misses game night',
    startsAt: eveningInDays(1),
    timeZone: DEFAULT_SHOP_TIMEZONE,
    source: 'house',
    scope: 'house',
    placeName: '',
    city: '',
    state: '',
    houseId: misses.id,
  };
  // The house night comes first and the shops' events follow in the order of the shop book;
  // nothing is sorted here.
  const localEvents = () => [missesNight, ...upcomingEvents().map(localEvent)];

  http.get('/api/feed', (c) =>
    c.json<HomeFeed>({
      announcements: [
        {
          id: 'welcome',
          title: 'Pull up a chair',
          body: 'Every player, shop and event here is made up, so break whatever you like.',
          pinned: true,
          publishedAt: daysFromNow(-1),
        },
        {
          id: 'quick-match',
          title: 'Tables are open tonight',
          body: 'Find somebody to play with in the arena.',
          pinned: false,
          publishedAt: daysFromNow(-2),
          link: '/matchmaking',
        },
      ],
      news: [
        {
          id: 'lost-die',
          title: 'Lost die found under the couch after six years',
          body: 'It shows a natural 20. Its owner wants the roll to count.',
          publishedAt: daysFromNow(-4),
        },
        {
          id: 'camera-height',
          title: 'How high should a camera hang?',
          body: 'High enough to see the whole board, low enough to read the cards: about as long as your arm.',
          publishedAt: daysFromNow(-11),
        },
      ],
      events: upcomingEvents().map(feedEvent),
    }),
  );

  // Unlike the feed above, this one is for signed-in members.
  http.get('/api/feed/events', use(sessions).member, (c) =>
    c.json<LocalEventsAnswer>({ events: localEvents() }),
  );

  // Looks through all public events, not just the upcoming ones, so an event that is over can
  // still be found by its id. An unknown id gives null.
  return { findEvent: (id: string) => publicEvents().find((event) => event.id === id) ?? null, localEvents };
}
