import { useState } from 'react';
import { DEFAULT_HERO_FILTER } from './hero-filters';

/** Identifies a page by its index in its set, which stays the same when filters change the pages before it. */
export interface PageAnchor {
  set: string;
  chunk: number;
}

export type HeroBrowsing = ReturnType<typeof useHeroBrowsing>;

/**
 * The filters and the current page. Held by the codex page, so that they are kept while the player looks at the tier
 * list or another game.
 */
export function useHeroBrowsing() {
  const [filter, setFilter] = useState(DEFAULT_HERO_FILTER);
  const [anchor, setAnchor] = useState<PageAnchor | null>(null);
  return { filter, setFilter, anchor, setAnchor };
}
