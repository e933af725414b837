/** Whom a feed belongs to: everybody who cares for a topic, a house, or a shop. */
export const FEED_KINDS = ['topic', 'house', 'shop'] as const;

export type FeedKind = (typeof FEED_KINDS)[number];

/** Names one feed. */
export interface FeedRef {
  kind: FeedKind;
  /** The name of the topic, or the id of the house or the shop. */
  key: string;
}

/** The topic on which shops tell of their events, so that every post is written for one. */
export const STORE_EVENTS_FEED: FeedRef = { kind: 'topic', key: 'store-events' };

export function sameFeed(a: FeedRef, b: FeedRef): boolean {
  return a.kind === b.kind && a.key === b.key;
}
