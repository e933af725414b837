import type { HeroStatRow } from '#shared/api/stats';
import { mostFirst, type Order, sortedBy } from '#shared/lib/sorting';
import { winRatePct } from '#shared/stats/win-rate';

export const HERO_SORTS = [
  { value: 'games', label: 'Most Played' },
  { value: 'winrate', label: 'Win Rate' },
  { value: 'wins', label: 'Wins' },
] as const;

export type PlayerHeroSort = (typeof HERO_SORTS)[number]['value'];

type Hero = Pick<HeroStatRow, 'gamesPlayed' | 'wins'>;

const ORDERS: Readonly<Record<PlayerHeroSort, Order<Hero>>> = {
  games: mostFirst('gamesPlayed'),
  wins: mostFirst('wins'),
  // Without games there is nothing to compare, which comes last.
  winrate: (a, b) => (winRatePct(b) ?? -1) - (winRatePct(a) ?? -1),
};

/** Equal heroes stay in the service's order. */
export const sortPlayerHeroes = <H extends Hero>(heroes: readonly H[], sort: PlayerHeroSort): H[] =>
  sortedBy(heroes, ORDERS[sort]);
