import { useEffect, useState } from 'react';
import { HomeFeed, type LocalEvent, LocalEventsAnswer } from '#shared/api/home-feed';
import { MINUTE_MS } from '#shared/lib/dates';
import { deviceNow } from '#shared/lib/now';
import { singleFlight } from '#shared/lib/single-flight';
import { callService } from '../../core/api/call-service';
import { createPlayerStore } from '../../core/session/player-store';

const FEED_CACHE_MS = 5 * MINUTE_MS;

/** A cached answer. */
interface Kept<T> {
  /** The last answer, or null if it has expired. */
  known(): T | null;
  /** Resolves to null if the request fails. */
  load(): Promise<T | null>;
}

function kept<T>(request: () => Promise<T | null>): Kept<T> {
  let last: T | null = null;
  let expiresAt = 0;
  return {
    known: () => (deviceNow() < expiresAt ? last : null),
    load: singleFlight(async () => {
      const answer = await request();
      if (answer) {
        last = answer;
        expiresAt = deviceNow() + FEED_CACHE_MS;
      }
      return answer;
    }),
  };
}

const fetchFeed = () => callService('/api/feed', HomeFeed, { via: fetch }).catch(() => null);

async function fetchLocalEvents(): Promise<LocalEvent[] | null> {
  const answer = await callService('/api/feed/events', LocalEventsAnswer).catch(() => null);
  return answer?.events ?? null;
}

/** The same for all players, so it is kept when the session ends. */
const homeFeed = kept(fetchFeed);

const useLocalEventsStore = createPlayerStore<Kept<LocalEvent[]>>(() => kept(fetchLocalEvents));

function useKept<T>({ known, load }: Kept<T>): T | null {
  const [value, setValue] = useState(known);
  useEffect(() => {
    const young = known();
    setValue(young);
    if (!young) void load().then(setValue);
  }, [known, load]);
  return value;
}

export const useHomeFeed = (): HomeFeed | null => useKept(homeFeed);

/** Events near the player and in their Houses. */
export const useLocalEvents = (): LocalEvent[] | null => useKept(useLocalEventsStore());
