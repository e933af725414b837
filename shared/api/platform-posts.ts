import {
  date,
  filledText,
  flag,
  givenList,
  givenNumber,
  id,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
  withDefault,
} from '#shared/lib/reading';

/** News and announcements of the service itself, shown on every player's start page. */

export const FEED_POST_KINDS = ['NEWS', 'ANNOUNCEMENT'] as const;
export type FeedPostKind = (typeof FEED_POST_KINDS)[number];

/** An entry of GET `/api/admin/feed`. */
export const AdminFeedItem = record({
  id,
  /** A `FeedPostKind`. */
  kind: text,
  title: text,
  body: text,
  link: text,
  imageUrl: picture,
  pinned: flag,
  publishedAt: date,
  /** ISO time, or "" if the post doesn't expire. */
  expiresAt: date,
});
export type AdminFeedItem = Read<typeof AdminFeedItem>;

/** POST `/api/admin/feed`, and PATCH `/api/admin/feed/<id>`. */
export interface FeedPostRequest {
  kind: FeedPostKind;
  title: string;
  body: string;
  link: string | null;
  imageUrl: string | null;
  pinned: boolean;
  expiresAt: string | null;
}

/** An entry of GET `/api/news`. The list is always saved whole, and its items have no ids. */
export const PlatformNewsItem = record({
  tag: withDefault(filledText, 'News'),
  /** For example "2027-01-05". */
  date: text,
  title: text,
  body: text,
  image: optional(text),
  /** False for drafts. */
  published: withDefault(flag, true),
  sort: optional(givenNumber),
});
export type PlatformNewsItem = Read<typeof PlatformNewsItem>;

/** PUT `/api/news` */
export const SavedNewsAnswer = record({ items: orNull(givenList(PlatformNewsItem)) });

/** POST `/api/admin/feed/upload` and `/api/news/upload` */
export const PostImageAnswer = record({ url: filledText });

export const POST_TITLE_MAX = 120;
export const FEED_BODY_MAX = 2000;
export const FEED_LINK_MAX = 500;
export const NEWS_BODY_MAX = 500;
export const NEWS_TAG_MAX = 24;
export const NEWS_MAX = 50;
