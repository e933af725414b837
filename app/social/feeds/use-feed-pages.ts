import { useEffect, useEffectEvent, useState } from 'react';
import { latestRequest } from '../../core/async/latest-request';
import type { FeedResult } from './feed-requests';

interface Page<Item> {
  items: readonly Item[];
  /** Where the next one begins; null behind the last. */
  nextCursor: string | null;
}

interface Pages<Item> extends Page<Item> {
  isLoading: boolean;
  /** Why the last load came to nothing. */
  error: string | null;
  /** Whether there is more than the first page. */
  isPaged: boolean;
}

const NOTHING: Pages<never> = { items: [], nextCursor: null, isLoading: false, error: null, isPaged: false };

/** Posts or comments, which come a page at a time. */
export function useFeedPages<Item extends { id: string }>(
  fetchPage: (cursor: string | null) => Promise<FeedResult<Page<Item>>>,
) {
  const [pages, setPages] = useState<Pages<Item>>({ ...NOTHING, isLoading: true });
  const [loads] = useState(latestRequest);

  async function reload(): Promise<void> {
    const isNewest = loads.begin();
    setPages((now) => ({ ...now, isLoading: true, error: null }));
    const result = await fetchPage(null);
    if (!isNewest()) return;
    const { items, nextCursor } = result.ok ? result : NOTHING;
    setPages({ ...NOTHING, items, nextCursor, error: result.ok ? null : result.error });
  }

  async function loadMore(): Promise<void> {
    if (pages.nextCursor === null) return;
    const isNewest = loads.begin();
    setPages((now) => ({ ...now, isLoading: true, error: null }));
    const result = await fetchPage(pages.nextCursor);
    if (!isNewest()) return;
    setPages((now) => {
      if (!result.ok) return { ...now, isLoading: false, error: result.error };
      const { items, nextCursor } = result;
      const added = items.filter(({ id }) => !now.items.some((item) => item.id === id));
      return { ...NOTHING, items: [...now.items, ...added], nextCursor, isPaged: true };
    });
  }

  const loadFirst = useEffectEvent(reload);
  useEffect(() => void loadFirst(), []);

  return {
    ...pages,
    reload,
    loadMore,
    /** Brings the first page up to date, unless anything happens to the list meanwhile. */
    async refreshQuietly(): Promise<void> {
      const result = await fetchPage(null);
      if (!result.ok) return;
      const { items, nextCursor } = result;
      setPages((now) => (now === pages ? { ...NOTHING, items, nextCursor } : now));
    },
    edit(change: (items: readonly Item[]) => readonly Item[]): void {
      setPages((now) => ({ ...now, items: change(now.items) }));
    },
  };
}

export function replaceItem<Item extends { id: string }>(items: readonly Item[], item: Item): Item[] {
  return items.map((other) => (other.id === item.id ? item : other));
}

export function withoutItem<Item extends { id: string }>(items: readonly Item[], id: string): Item[] {
  return items.filter((other) => other.id !== id);
}
