import {
  date,
  filledText,
  flag,
  given,
  givenList,
  id,
  list,
  oneOf,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

/** Answers of `/api/feed` and `/api/feed/events`. Times are ISO times. */

export const NewsItem = record({
  id,
  title: filledText,
  body: text,
  publishedAt: optional(date),
  /** A URL or a client route. */
  link: optional(text),
  imageUrl: optional(picture),
});
export type NewsItem = Read<typeof NewsItem>;

export const Announcement = record({ ...NewsItem.fields, pinned: flag });
export type Announcement = Read<typeof Announcement>;

export const FeedEvent = record({
  id,
  title: filledText,
  startsAt: date,
  /** IANA name. */
  timeZone: optional(text),
  shopName: text,
  city: text,
});
export type FeedEvent = Read<typeof FeedEvent>;

/** GET `/api/feed`: identical for all players. */
export const HomeFeed = record({
  announcements: list(Announcement),
  news: list(NewsItem),
  events: list(FeedEvent),
});
export type HomeFeed = Read<typeof HomeFeed>;

/** Why an event is listed: it is nearby, it belongs to one of the player's Houses, or it fills up the list. */
export const LOCAL_EVENT_SCOPES = ['local', 'house', 'more'] as const;

export const LocalEvent = record({
  id,
  title: filledText,
  startsAt: given(date),
  timeZone: orNull(text),
  source: oneOf(['shop', 'house']),
  scope: oneOf(LOCAL_EVENT_SCOPES),
  placeName: text,
  city: text,
  state: text,
  houseId: optional(id),
});
export type LocalEvent = Read<typeof LocalEvent>;

/** GET `/api/feed/events`, for the signed-in player. */
export const LocalEventsAnswer = record({ events: givenList(LocalEvent) });
export type LocalEventsAnswer = Read<typeof LocalEventsAnswer>;
