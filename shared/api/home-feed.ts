/** Answers of `/api/feed` and `/api/feed/events`. Times are ISO times. */

export interface NewsItem {
  id: string;
  title: string;
  body: string;
  publishedAt?: string;
  /** An address, or a path of the client. */
  link?: string;
  imageUrl?: string;
}

export interface Announcement extends NewsItem {
  pinned: boolean;
}

export interface FeedEvent {
  id: string;
  title: string;
  startsAt: string;
  /** IANA name. */
  timeZone?: string;
  shopName: string;
  city: string;
}

/** GET `/api/feed`, the same for everybody. */
export interface HomeFeed {
  announcements?: Announcement[];
  news?: NewsItem[];
  events?: FeedEvent[];
}

/** Why an event is shown to a player: it is near, it is of one of the player's houses, or there is room for more. */
export const LOCAL_EVENT_SCOPES = ['local', 'house', 'more'] as const;

export interface LocalEvent {
  id: string;
  title: string;
  startsAt: string;
  timeZone: string | null;
  source: 'shop' | 'house';
  scope: (typeof LOCAL_EVENT_SCOPES)[number];
  placeName: string;
  city: string;
  state: string;
  houseId?: string;
}

/** GET `/api/feed/events`, for the signed-in player. */
export interface LocalEventsAnswer {
  events: LocalEvent[];
}
