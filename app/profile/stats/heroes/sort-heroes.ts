/*
 * Defines the ways to sort a player's heroes, with the options for the control and a comparison
 * for each.
 */
import type { HeroStatRow } from '#shared/api/stats';
import { mostFirst, type Order, sortedBy } from '#shared/lib/sorting';
import { winRatePct } from '#shared/stats/win-rate';

export const HERO_SORTS = [
  { value: 'games', label: 'Most Played' },
  { value: 'winrate', label: 'Win Rate' },
  { value: 'wins', label: 'Wins' },
] as const;

/**
 * Derived from the options, so a new option doesn't compile until ORDERS has a comparison for it.
 */
export type PlayerHeroSort = (typeof HERO_SORTS)[number]['value'];

type Hero = Pick<HeroStatRow, 'gamesPlayed' | 'wins'>;

const ORDERS: Readonly<Record<PlayerHeroSort, Order<Hero>>> = {
  games: mostFirst('gamesPlayed'),
  wins: mostFirst('wins'),
  // Heroes without matches come last.
  winrate: (a, b) => (winRatePct(b) ?? -1) - (winRatePct(a) ?? -1),
};

/** Equal heroes keep the order of the service. */
export const sortPlayerHeroes = <H extends Hero>(heroes: readonly H[], sort: PlayerHeroSort): H[] =>
  sortedBy(heroes, ORDERS[sort]);
