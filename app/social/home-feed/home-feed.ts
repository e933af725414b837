import { useEffect, useState } from 'react';
import { HomeFeed } from '#shared/api/home-feed';
import { callService } from '../../core/api/call-service';
import { timedFetch } from '../../core/api/timed-fetch';
import { singleFlight } from '../../core/async/single-flight';

const FEED_CACHE_MS = 300_000;

/** The feed is the same for everybody, so it outlives sessions. */
let cache: { feed: HomeFeed; expiresAt: number } | null = null;

/** Null when the service doesn't answer. */
const fetchFeed = singleFlight(async () => {
  const feed = await callService('/api/feed', HomeFeed, { via: timedFetch }).catch(() => null);
  if (feed) cache = { feed, expiresAt: Date.now() + FEED_CACHE_MS };
  return feed;
});

function cachedFeed(): HomeFeed | null {
  return cache && Date.now() < cache.expiresAt ? cache.feed : null;
}

export function useHomeFeed(): HomeFeed | null {
  const [feed, setFeed] = useState(cachedFeed);
  useEffect(() => {
    if (!cachedFeed()) void fetchFeed().then(setFeed);
  }, []);
  return feed;
}
