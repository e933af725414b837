/*
 * Turns the filter choices of the pack list into toolbar facets and into the filtered, sorted list
 * of packs. The option tables drive both: the toolbar shows their labels, and visiblePacks looks
 * up the predicate or the sort orders by the chosen value. A filter is never changed in place;
 * choosePackFacet returns a new one without the entries that are at their default, and
 * isPackFiltered relies on that.
 */
import { matchesQuery } from '#shared/lib/search';
import { alphabetical, type Order, sortedBy } from '#shared/lib/sorting';
import type { FacetOption, FilterFacet } from '../../../core/kit/filters/filter-facet';
import { gameDisplayName } from '../../games/game-lookups';
import { packTotalSize } from '../../packs/pack-size';
import type { LibraryPack } from './library-packs';

interface StatusFilter extends FacetOption {
  keeps(pack: LibraryPack): boolean;
}

/**
 * Later orders only break the ties of earlier ones. Packs of equal size therefore come out by
 * name.
 */
interface PackSort extends FacetOption {
  orders: readonly Order<LibraryPack>[];
}

/** The first option of each filter is the default. */
const PACK_STATUS_FILTERS: readonly StatusFilter[] = [
  { value: 'all', label: 'All Status', keeps: () => true },
  { value: 'installed', label: 'Installed', keeps: ({ isInstalled }) => isInstalled },
  { value: 'available', label: 'Not installed', keeps: ({ isInstalled }) => !isInstalled },
  { value: 'update', label: 'Update available', keeps: ({ newVersion }) => newVersion !== undefined },
];

const byName = alphabetical('name');
const smallestFirst: Order<LibraryPack> = (a, b) => packTotalSize(a) - packTotalSize(b);
/**
 * Swaps the arguments of a single order, so the tie-breaker after it keeps its direction. With
 * sizes 25, 10 and 10, largest first still lists the two equal packs from A to Z.
 */
const reversed =
  (order: Order<LibraryPack>): Order<LibraryPack> =>
  (a, b) =>
    order(b, a);
/**
 * True counts as 1. If only a is installed, the result is 0 - 1 = -1 and a comes first.
 */
const installedFirst: Order<LibraryPack> = (a, b) => Number(b.isInstalled) - Number(a.isInstalled);

const PACK_SORTS: readonly PackSort[] = [
  { value: 'name-asc', label: 'Name (A–Z)', orders: [byName] },
  { value: 'name-desc', label: 'Name (Z–A)', orders: [reversed(byName)] },
  { value: 'size-desc', label: 'Size (largest first)', orders: [reversed(smallestFirst), byName] },
  { value: 'size-asc', label: 'Size (smallest first)', orders: [smallestFirst, byName] },
  { value: 'installed-first', label: 'Installed first', orders: [installedFirst, byName] },
];

export interface PackFilter {
  /**
   * Kept as typed, including spaces; they are trimmed only where the filter is tested for being
   * empty.
   */
  query: string;
  /** Id of the filter → selected option. Filters at their default are left out. */
  choices: Readonly<Record<string, string>>;
}

export const NO_PACK_FILTER: PackFilter = { query: '', choices: {} };

/**
 * A sort order other than the default counts as a filter here too.
 */
export function isPackFiltered({ query, choices }: PackFilter): boolean {
  return query.trim() !== '' || Object.keys(choices).length > 0;
}

/** The filters and the sort order of the pack list. */
export function packFacets(packs: readonly LibraryPack[], { choices }: PackFilter): FilterFacet[] {
  // The set leaves one option for each game, however many packs it has.
  const games = [...new Set(packs.map(({ gameType }) => gameType))].map((value) => ({
    value,
    label: gameDisplayName(value),
  }));
  const facets = [
    { id: 'status', label: 'Status', values: PACK_STATUS_FILTERS },
    {
      id: 'game',
      label: 'Game Type',
      values: [{ value: '', label: 'All Game Types' }, ...sortedBy(games, alphabetical('label'))],
    },
    { id: 'sort', label: 'Sort by', values: PACK_SORTS },
  ];
  // A missing choice becomes [[]], which flattens to an empty selection; 'installed' becomes
  // ['installed'].
  return facets.map((facet) => ({
    spec: { ...facet, kind: 'enum', single: true },
    state: { selected: [choices[facet.id] ?? []].flat() },
  }));
}

export function choosePackFacet(filter: PackFilter, id: string, value = ''): PackFilter {
  const { [id]: _, ...others } = filter.choices;
  // The id isn't consulted: 'all' and 'name-asc' mean "default" for whichever filter is passed.
  // Other options must not use these values.
  const isFirst = [PACK_STATUS_FILTERS, PACK_SORTS].some(([first]) => first?.value === value);
  return { ...filter, choices: value === '' || isFirst ? others : { ...others, [id]: value } };
}

export function visiblePacks(
  packs: readonly LibraryPack[],
  { query, choices }: PackFilter,
): readonly LibraryPack[] {
  // Without a choice nothing is found, and the status check below then lets each pack through. A
  // sort that isn't found falls back to the name.
  const status = PACK_STATUS_FILTERS.find(({ value }) => value === choices.status);
  const sort = PACK_SORTS.find(({ value }) => value === choices.sort);
  const visible = packs.filter(
    (pack) =>
      matchesQuery(`${pack.name} ${pack.description}`, query) &&
      (!choices.game || pack.gameType === choices.game) &&
      (!status || status.keeps(pack)),
  );
  return sortedBy(visible, ...(sort?.orders ?? [byName]));
}
