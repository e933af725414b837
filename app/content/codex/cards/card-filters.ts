import type { TcgFacet } from '#shared/api/cards';
import type { FilterFacet, NumberRange } from '../../../core/kit/filters/filter-facet';

/** Facet id → selected values. Facets without a selection have no entry. */
type EnumSelection = ReadonlyMap<string, readonly string[]>;

/** Facet id → range with at least one limit. */
type RangeSelection = ReadonlyMap<string, NumberRange>;

/** The selected filters and the sort order. */
export interface CardFilters {
  /** The codes of the selected sets, in the order in which they were selected. Empty for all sets. */
  selectedSets: readonly string[];
  enumSelection: EnumSelection;
  rangeSelection: RangeSelection;
  query: string;
  /** The value of a sort option, or "" for the service's default order. */
  sort: string;
}

export const NO_FILTERS: CardFilters = {
  selectedSets: [],
  enumSelection: new Map(),
  rangeSelection: new Map(),
  query: '',
  sort: '',
};

export const CODEX_CARD_PAGE_SIZE = 60;

/** The parameters of the request for a page of cards. */
export function cardSearchParams(filters: CardFilters, page: number): URLSearchParams {
  const params = new URLSearchParams({ page: String(page), pageSize: String(CODEX_CARD_PAGE_SIZE) });
  for (const code of filters.selectedSets) params.append('set', code);
  for (const [id, values] of filters.enumSelection) for (const value of values) params.append(id, value);
  for (const [id, { min, max }] of filters.rangeSelection) {
    if (min !== null) params.set(`${id}Min`, String(min));
    if (max !== null) params.set(`${id}Max`, String(max));
  }
  if (filters.query) params.set('q', filters.query);
  if (filters.sort) params.set('sort', filters.sort);
  return params;
}

/** The filters for the toolbar. Facets without options are left out. */
export function facetFilterSpecs(
  facets: readonly TcgFacet[],
  enumSelection: EnumSelection,
  rangeSelection: RangeSelection,
): FilterFacet[] {
  return facets.flatMap(({ id, label, kind, values, min, max }): FilterFacet[] => {
    if (kind === 'range') {
      const state = rangeSelection.get(id) ?? { min: null, max: null };
      return min === undefined && max === undefined ? [] : [{ spec: { id, label, kind, min, max }, state }];
    }
    const state = { selected: enumSelection.get(id) ?? [] };
    return values.length === 0 ? [] : [{ spec: { id, label, kind, values }, state }];
  });
}

interface SortOption {
  value: string;
  label: string;
}

export function cardSortOptions(facets: readonly TcgFacet[]): SortOption[] {
  const ofFacets = facets.flatMap(({ id, label, kind }) => {
    const [up, down] = kind === 'range' ? ['low to high', 'high to low'] : ['A–Z', 'Z–A'];
    return [
      { value: id, label: `${label} (${up})` },
      { value: `${id}-desc`, label: `${label} (${down})` },
    ];
  });
  return [
    { value: 'name', label: 'Name A–Z' },
    { value: 'name-desc', label: 'Name Z–A' },
    { value: 'number', label: 'Number' },
    ...ofFacets,
  ];
}

/** Removes values that the facets no longer offer. Returns the same object if nothing was removed. */
export function pruneEnumSelection(selection: EnumSelection, facets: readonly TcgFacet[]): EnumSelection {
  const lists = facets.filter(({ kind }) => kind !== 'range');
  const offered = new Map(lists.map(({ id, values }) => [id, new Set(values.map(({ value }) => value))]));
  const kept = [...selection].map(
    ([id, values]) => [id, values.filter((value) => offered.get(id)?.has(value))] as const,
  );
  const isWhole = kept.every(([id, values]) => values.length === selection.get(id)?.length);
  return isWhole ? selection : new Map(kept.filter(([, values]) => values.length > 0));
}

/** The same for ranges: limits outside those of the facet are removed. */
export function pruneRangeSelection(selection: RangeSelection, facets: readonly TcgFacet[]): RangeSelection {
  const kept = new Map<string, NumberRange>();
  for (const [id, range] of selection) {
    const facet = facets.find((other) => other.id === id && other.kind === 'range');
    if (!facet || (facet.min === undefined && facet.max === undefined)) continue;
    const { min = -Infinity, max = Infinity } = facet;
    const within = (bound: number | null) => (bound !== null && bound >= min && bound <= max ? bound : null);
    const pruned = { min: within(range.min), max: within(range.max) };
    const isWhole = pruned.min === range.min && pruned.max === range.max;
    if (pruned.min !== null || pruned.max !== null) kept.set(id, isWhole ? range : pruned);
  }
  const isWhole = [...selection].every(([id, range]) => kept.get(id) === range);
  return isWhole ? selection : kept;
}
