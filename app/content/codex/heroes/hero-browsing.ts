import { useState } from 'react';
import type { HeroFilter } from '#shared/codex/hero-filter';
import { HERO_ARCHETYPES, HERO_SETS } from '#shared/codex/hero-traits';
import { useKeptInAddress, useQueryAtFirst } from '../../../core/dom/kept-in-address';
import { DEFAULT_HERO_FILTER, HERO_SORT_OPTIONS } from './hero-filters';

/** A page by its place among those of its set, which it keeps while other heroes come and go. */
export interface PageAnchor {
  set: string;
  chunk: number;
}

export type HeroBrowsing = ReturnType<typeof useHeroBrowsing>;

/** Which heroes the player leafs through, and how far they are: so they find it after the tier list or another game. */
export function useHeroBrowsing() {
  const asked = useQueryAtFirst();
  const [filter, setFilter] = useState(() => filterIn(asked));
  const [anchor, setAnchor] = useState<PageAnchor | null>(null);
  return { filter, setFilter, anchor, setAnchor };
}

function filterIn(query: URLSearchParams): HeroFilter {
  const chosen = <Value extends string>(name: string, values: readonly Value[]) =>
    new Set(values.filter((value) => query.get(name)?.split(',').includes(value)));
  return {
    sets: chosen('sets', HERO_SETS),
    archetypes: chosen('archetypes', HERO_ARCHETYPES),
    query: query.get('q') ?? '',
    sort:
      HERO_SORT_OPTIONS.find(({ value }) => value === query.get('sort'))?.value ?? DEFAULT_HERO_FILTER.sort,
  };
}

export function useFilterInAddress({ sets, archetypes, query, sort }: HeroFilter): void {
  useKeptInAddress(
    { sets: [...sets].join(), archetypes: [...archetypes].join(), q: query, sort },
    { sort: DEFAULT_HERO_FILTER.sort },
  );
}
