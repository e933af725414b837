import { useState } from 'react';
import { DEFAULT_HERO_FILTER } from './hero-filters';

/** A page by its place among those of its set, which it keeps while other heroes come and go. */
export interface PageAnchor {
  set: string;
  chunk: number;
}

export type HeroBrowsing = ReturnType<typeof useHeroBrowsing>;

/** Which heroes the player leafs through, and how far they are: so they find it after the tier list or another game. */
export function useHeroBrowsing() {
  const [filter, setFilter] = useState(DEFAULT_HERO_FILTER);
  const [anchor, setAnchor] = useState<PageAnchor | null>(null);
  return { filter, setFilter, anchor, setAnchor };
}
