import { groupBy } from '#shared/lib/lists';
import { matchesQuery } from '#shared/lib/search';
import { compareNames, mostFirst, type Order, sortedBy } from '#shared/lib/sorting';

export interface CardSet {
  code: string;
  name: string;
  /** Starts with the four-digit year. */
  releasedAt?: string;
  /** The number of cards. */
  count: number;
}

export interface SetGroup {
  key: string;
  /** The year, or null if the sets aren't grouped. */
  label: string | null;
  sets: CardSet[];
}

export const CARD_SET_SORTS = [
  { id: 'newest', label: 'Newest first' },
  { id: 'oldest', label: 'Oldest first' },
  { id: 'name', label: 'Name' },
  { id: 'count', label: 'Card count' },
] as const;

export type CardSetSort = (typeof CARD_SET_SORTS)[number]['id'];

export function releaseYear(date: string | null | undefined): number | null {
  const digits = /^\d{4}/.exec(date?.trim() ?? '');
  return digits && Number(digits[0]);
}

/** Returns the same array for an empty query, to avoid a re-render. */
export function filterCardSets(sets: readonly CardSet[], query: string): readonly CardSet[] {
  if (query.trim() === '') return sets;
  return sets.filter((set) => matchesQuery(set.name, query) || matchesQuery(set.code, query));
}

export function compareSetNames(a: CardSet, b: CardSet): number {
  return compareNames(a.name, b.name);
}

/** Oldest first for 1, newest first for -1. Sets with equal dates are sorted by name. */
export function compareSetDates(direction: 1 | -1): Order<CardSet> {
  return (a, b) => direction * compareNames(a.releasedAt ?? '', b.releasedAt ?? '') || compareSetNames(a, b);
}

function groupByYear(sets: readonly CardSet[], direction: 1 | -1): SetGroup[] {
  const byYear = groupBy(sets, (set) => String(releaseYear(set.releasedAt) ?? 'undated'));
  const undated = byYear.get('undated');
  byYear.delete('undated');
  const groups: SetGroup[] = [...byYear]
    .sort(([a], [b]) => direction * (Number(a) - Number(b)))
    .map(([year, ofYear]) => ({ key: year, label: year, sets: ofYear.sort(compareSetDates(direction)) }));
  if (undated) groups.push({ key: 'undated', label: 'Undated', sets: undated.sort(compareSetNames) });
  return groups;
}

/** Filters and sorts the sets. Groups them by year when sorted by date. */
export function groupCardSets(
  sets: readonly CardSet[],
  { query = '', sort = 'newest' }: { query?: string; sort?: CardSetSort } = {},
): SetGroup[] {
  const found = filterCardSets(sets, query);
  if (found.length === 0) return [];
  if (sort === 'name') return [{ key: 'all', label: null, sets: sortedBy(found, compareSetNames) }];
  if (sort === 'count') {
    return [{ key: 'all', label: null, sets: sortedBy(found, mostFirst('count'), compareSetNames) }];
  }
  return groupByYear(found, sort === 'newest' ? -1 : 1);
}
