/*
 * Holds the fixed data behind the hero filters: the starting filter, the sort options and the
 * archetype icons.
 */
import type { HeroFilter } from '#shared/codex/hero-filter';
import type { HeroArchetype } from '#shared/codex/hero-traits';

/**
 * This one object is both the initial state and the value for resets, so its sets must be replaced
 * and never changed in place.
 */
export const DEFAULT_HERO_FILTER: HeroFilter = {
  sets: new Set(),
  archetypes: new Set(),
  query: '',
  sort: 'set',
};

/**
 * `satisfies` rejects a value that isn't a valid sort, while `as const` keeps the literal types.
 * It doesn't report a sort that is missing from the list.
 */
export const HERO_SORT_OPTIONS = [
  { value: 'set', label: 'Set' },
  { value: 'name', label: 'Name (A–Z)' },
  { value: 'complexity-asc', label: 'Complexity (Low → High)' },
  { value: 'complexity-desc', label: 'Complexity (High → Low)' },
] as const satisfies readonly { value: HeroFilter['sort']; label: string }[];

/** SVG paths on a grid of 24 units. */
export const ARCHETYPE_ICON_PATHS: Readonly<Record<HeroArchetype, string>> = {
  'All-In': 'M13.5 3 5 13.5h6L10 21l9-11h-6.5z',
  'Slow Burn':
    'M12.5 3c.3 4 5.5 5.8 5.5 11.2a6 6 0 0 1-12 0c0-2.4 1.1-4.2 2.5-5.5.2 1.5.9 2.5 2 3C10.5 8.5 10.8 5.5 12.5 3z',
  'Full Board': 'M4 4h7v16H4zM14 4h6v6.5h-6zM14 13.5h6V20h-6z',
  'Buh Bye': 'M4 6.5h16M9 6.5V4h6v2.500M6 6.5 7 21h10l1-14.500M10 10.5v6M14 10.5v6',
  'Iron Dial': 'm12 3 7.5 2.5v6c0 4.8-3 8-7.5 9.5-4.5-1.5-7.5-4.7-7.5-9.5v-6zM8.5 12l2.500 2.500 4.500-5',
};
