/*
 * Keeps a list that is loaded page by page with cursors, along with its loading state and error.
 * `reload` and `loadMore` share one request tracker, so starting either makes the answer of an
 * earlier one obsolete. `refreshQuietly` stays outside the tracker and instead compares the state
 * object. Local changes go through `edit`, for which the two helpers at the end build new arrays.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { latestRequest } from '../../core/async/latest-request';
import type { FeedResult } from './feed-requests';

interface Page<Item> {
  items: readonly Item[];
  /** The cursor of the next page, or null after the last one. */
  nextCursor: string | null;
}

interface Pages<Item> extends Page<Item> {
  isLoading: boolean;
  /** Why the last request failed. */
  error: string | null;
  /** More than the first page is loaded. */
  isPaged: boolean;
}

/**
 * The state that others are spread from; `never` lets it fit every item type.
 */
const NOTHING: Pages<never> = { items: [], nextCursor: null, isLoading: false, error: null, isPaged: false };

/** Loads posts or comments in pages. */
export function useFeedPages<Item extends { id: string }>(
  fetchPage: (cursor: string | null) => Promise<FeedResult<Page<Item>>>,
) {
  const [pages, setPages] = useState<Pages<Item>>({ ...NOTHING, isLoading: true });
  // Passed as an initializer, so one tracker is kept for all renders.
  const [loads] = useState(latestRequest);

  async function reload(): Promise<void> {
    const isNewest = loads.begin();
    // The old items stay visible while the first page is loading.
    setPages((now) => ({ ...now, isLoading: true, error: null }));
    const result = await fetchPage(null);
    if (!isNewest()) return;
    // A failed reload empties the list and the cursor, unlike a failed `loadMore`, which keeps
    // both so that it can be repeated.
    const { items, nextCursor } = result.ok ? result : NOTHING;
    setPages({ ...NOTHING, items, nextCursor, error: result.ok ? null : result.error });
  }

  async function loadMore(): Promise<void> {
    // Also true before the first page has arrived, so there is nothing to continue from.
    if (pages.nextCursor === null) return;
    const isNewest = loads.begin();
    setPages((now) => ({ ...now, isLoading: true, error: null }));
    const result = await fetchPage(pages.nextCursor);
    if (!isNewest()) return;
    setPages((now) => {
      if (!result.ok) return { ...now, isLoading: false, error: result.error };
      const { items, nextCursor } = result;
      // Pages can overlap if the list shifts between requests. With a and b loaded, a page of b
      // and c adds only c. Comparing with `now` respects edits made during the request.
      const added = items.filter(({ id }) => !now.items.some((item) => item.id === id));
      return { ...NOTHING, items: [...now.items, ...added], nextCursor, isPaged: true };
    });
  }

  // Lets the effect run on mount only and still call the current `reload`. A changed `fetchPage`
  // doesn't load anything by itself.
  const loadFirst = useEffectEvent(reload);
  useEffect(() => void loadFirst(), []);

  return {
    ...pages,
    reload,
    loadMore,
    /** Reloads the first page. The answer is dropped if the list has changed meanwhile. */
    async refreshQuietly(): Promise<void> {
      const result = await fetchPage(null);
      if (!result.ok) return;
      const { items, nextCursor } = result;
      // Every update creates a new object, so the same object means that nothing has changed since
      // the render this call came from. The list then consists of the first page alone.
      setPages((now) => (now === pages ? { ...NOTHING, items, nextCursor } : now));
    },
    edit(change: (items: readonly Item[]) => readonly Item[]): void {
      setPages((now) => ({ ...now, items: change(now.items) }));
    },
  };
}

/**
 * Keeps the position of the item; if its id isn't in the list, nothing is added.
 */
export function replaceItem<Item extends { id: string }>(items: readonly Item[], item: Item): Item[] {
  return items.map((other) => (other.id === item.id ? item : other));
}

export function withoutItem<Item extends { id: string }>(items: readonly Item[], id: string): Item[] {
  return items.filter((other) => other.id !== id);
}
