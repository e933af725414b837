import type { GameType } from '#shared/games/game-types';

export const HOUSES_PAGE_SIZE = 24;

export const HOUSE_SORT_OPTIONS = [
  { value: 'members', label: 'Most members' },
  { value: 'newest', label: 'Newest' },
  { value: 'active', label: 'Most active' },
] as const;

/** The filters of the search. */
export interface HouseFilters {
  q: string;
  sort: (typeof HOUSE_SORT_OPTIONS)[number]['value'];
  type: 'ONLINE' | 'LOCAL' | null;
  recruiting: boolean;
  playstyle: 'CASUAL' | 'COMPETITIVE' | null;
  games: readonly GameType[];
  /** Starts at 0. */
  page: number;
}

export const DEFAULT_HOUSE_BROWSE_FILTERS: HouseFilters = {
  q: '',
  sort: 'members',
  type: null,
  recruiting: false,
  playstyle: null,
  games: [],
  page: 0,
};

/** The query string of a search. Filters that aren't set are left out. */
export function buildHouseBrowseQuery({ games, q, page, recruiting, ...rest }: HouseFilters): string {
  const given = {
    games: games.join(','),
    type: rest.type,
    q: q.trim(),
    recruiting: recruiting && '1',
    playstyle: rest.playstyle,
    sort: rest.sort,
    limit: HOUSES_PAGE_SIZE,
    offset: page * HOUSES_PAGE_SIZE,
    paged: '1',
  };
  return new URLSearchParams(
    Object.entries(given).flatMap(([name, value]) => (value ? [[name, String(value)]] : [])),
  ).toString();
}

/** The range of Houses on a page, e.g. "25–48 of 60". Without a total, a full page means that there may be more. */
export function shownRange(page: number, shown: number, total: number | null) {
  const first = page * HOUSES_PAGE_SIZE + 1;
  const last = page * HOUSES_PAGE_SIZE + shown;
  return {
    text: shown === 0 ? '' : `${first}–${last}${total === null ? '' : ` of ${total}`}`,
    hasMore: total === null ? shown === HOUSES_PAGE_SIZE : last < total,
  };
}
