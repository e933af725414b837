/** A feed belongs to a topic, a House or a shop. */
export const FEED_KINDS = ['topic', 'house', 'shop'] as const;

export type FeedKind = (typeof FEED_KINDS)[number];

/** Identifies a feed. */
export interface FeedRef {
  kind: FeedKind;
  /** The name of the topic, or the id of the House or shop. */
  key: string;
}

/** The topic in which shops announce their events. Only shops can post there. */
export const STORE_EVENTS_FEED: FeedRef = { kind: 'topic', key: 'store-events' };

export function sameFeed(a: FeedRef, b: FeedRef): boolean {
  return a.kind === b.kind && a.key === b.key;
}
