/*
 * Loads the home feed and keeps it in a module variable, so that components mounted within the
 * next five minutes start with it at once. If the cache is empty or expired, useHomeFeed returns
 * null first and fetches after mounting.
 */
import { useEffect, useState } from 'react';
import type { Announcement, FeedEvent, HomeFeed, NewsItem } from '#shared/api/home-feed';
import { isRecord } from '#shared/lib/records';
import { readRecord } from '../../core/api/answers';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { singleFlight } from '../../core/async/single-flight';

const FEED_CACHE_MS = 300_000;

/** The feed is the same for everybody, so it outlives sessions. */
let cache: { feed: Required<HomeFeed>; expiresAt: number } | null = null;

/**
 * Only the id and the title are checked. The other fields of T are merely asserted.
 */
function isEntry<T>(value: unknown): value is T {
  return isRecord(value) && typeof value.id === 'string' && typeof value.title === 'string';
}

function entriesOf<T>(list: unknown): T[] {
  return Array.isArray(list) ? list.filter(isEntry<T>) : [];
}

/** Null when the service doesn't answer. */
const fetchFeed = singleFlight(async () => {
  // A network failure becomes null here, so it leaves by the same branch as an error status. The
  // cache stays as it was then.
  const response = await fetch(`${SERVER_ORIGIN}/api/feed`).catch(() => null);
  if (!response?.ok) return null;
  const { announcements, news, events } = await readRecord(response);
  const feed = {
    announcements: entriesOf<Announcement>(announcements),
    news: entriesOf<NewsItem>(news),
    events: entriesOf<FeedEvent>(events),
  };
  cache = { feed, expiresAt: Date.now() + FEED_CACHE_MS };
  return feed;
});

function cachedFeed(): Required<HomeFeed> | null {
  return cache && Date.now() < cache.expiresAt ? cache.feed : null;
}

export function useHomeFeed(): Required<HomeFeed> | null {
  // The function itself is passed, so React calls it for the first render only.
  const [feed, setFeed] = useState(cachedFeed);
  useEffect(() => {
    if (!cachedFeed()) void fetchFeed().then(setFeed);
  }, []);
  return feed;
}
