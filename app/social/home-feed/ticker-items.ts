/*
 * Turns the feed and the local events into one flat list for the ticker: events first, then
 * announcements, then news. Each kind has its own function that builds the text and picks a
 * target, and the ticker decides from the target how to draw the item.
 */
import type { FeedEvent, HomeFeed, LocalEvent, NewsItem } from '#shared/api/home-feed';
import { eventRoute, houseRoute } from '#shared/links/place-routes';
import { safeHttpUrl, safeInternalPath } from '../../core/dom/safe-url';
import { eventDayLabel } from './feed-dates';

/**
 * The type demands an entry for each scope, so a new scope does not compile until it is given a
 * tag or null.
 */
const LOCAL_SCOPE_TAGS: Readonly<Record<LocalEvent['scope'], string | null>> = {
  local: 'Near you',
  house: 'House',
  more: null,
};

const TICKER_LOCAL_EVENTS_MAX = 15;

/**
 * The target of an item: a path of the client, a URL, or a dialog with the full text. Without any of them, the item is
 * plain text.
 */
interface TickerTarget {
  /**
   * The ticker tries the path first, then the URL, then the post.
   */
  path?: string | null;
  url?: string | null;
  post?: NewsItem;
}

export interface TickerItem extends TickerTarget {
  /**
   * The kind in front keeps equal ids apart: "event e" and "Announcement e".
   */
  key: string;
  kind: 'Event' | 'Announcement' | 'News';
  tag?: string | null;
  text: string;
}

/** One item for each event, announcement and news item. Local events replace the general ones. */
export function buildTickerItems(
  feed: HomeFeed | null,
  localEvents: readonly LocalEvent[] | null,
): TickerItem[] {
  const { announcements = [], news = [], events = [] } = feed ?? {};
  // Only null falls back to the general events. An empty list of local events leaves the ticker
  // without events.
  return [
    ...(localEvents?.slice(0, TICKER_LOCAL_EVENTS_MAX).map(localEventItem) ?? events.map(eventItem)),
    ...announcements.map((item) => newsItem('Announcement', item)),
    ...news.map((item) => newsItem('News', item)),
  ];
}

/**
 * An empty place or day disappears with its separator: "Late Dice @ The Copper Die — Jan 4"
 * becomes "Late Dice" without both.
 */
function eventText(event: FeedEvent | LocalEvent, place: string): string {
  const day = eventDayLabel(event);
  return `${event.title}${place && ` @ ${place}`}${day && ` — ${day}`}`;
}

function eventItem(event: FeedEvent): TickerItem {
  const { id, shopName } = event;
  return { key: `event ${id}`, kind: 'Event', text: eventText(event, shopName), path: eventRoute(id) };
}

function localEventItem(event: LocalEvent): TickerItem {
  const { id, source, scope, houseId, placeName } = event;
  // A House event leads to its House and not to an event page. Without a House id it has no target
  // and is plain text.
  const housePath = houseId ? houseRoute(houseId) : null;
  return {
    key: `${source} event ${id}`,
    kind: 'Event',
    tag: LOCAL_SCOPE_TAGS[scope],
    text: eventText(event, placeName),
    path: source === 'house' ? housePath : eventRoute(id),
  };
}

function newsItem(kind: 'Announcement' | 'News', item: NewsItem): TickerItem {
  const { id, title, link } = item;
  // The post is set only without a link, so an item whose link is refused by both checks becomes
  // plain text and does not open a dialog.
  const target = link ? { url: safeHttpUrl(link), path: safeInternalPath(link) } : { post: item };
  return { key: `${kind} ${id}`, kind, text: title, ...target };
}
