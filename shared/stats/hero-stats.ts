import { numberOr, round1, roundTo } from '#shared/lib/numbers';
import { alphabetical, mostFirst, type Order, sortedBy } from '#shared/lib/sorting';
import { maxPositiveBy, pctOf, STATS_MIN_SAMPLE } from './measures';

/** The number of games in the win rate chart of a hero's page. */
export const HERO_TREND_GAMES = 40;
export const RECENT_GAMES_SHOWN = 10;

/** Statistics of a hero over all players. */
export interface HeroStatRow {
  characterSlug: string;
  characterName: string;
  picks: number;
  wins: number;
  /** Rates are in percent. */
  winRate: number;
  pickRate: number;
  /** The games with combat data. If omitted, all picks are assumed to have it. */
  onlineGames?: number;
  avgDamagePerGame?: number;
  totalDamageDealt?: number;
  totalDamageReceived?: number;
  abilitiesActivated?: number;
  ultimatesLanded?: number;
  /** The counts of the previous period. */
  prevPicks?: number;
  prevWins?: number;
}

/** False if all games were in person: their results include only the winner, no damage or abilities. */
export function hasCombatData(row: HeroStatRow): boolean {
  return [row.totalDamageDealt, row.totalDamageReceived, row.abilitiesActivated, row.ultimatesLanded].some(
    (count) => numberOr(count, 0) > 0,
  );
}

const byHeroName = alphabetical('characterName');
const combatDataFirst: Order<HeroStatRow> = (a, b) => Number(hasCombatData(b)) - Number(hasCombatData(a));

const HERO_ORDERS = {
  winRate: [mostFirst('winRate'), mostFirst('picks'), byHeroName],
  pickRate: [mostFirst('pickRate'), byHeroName],
  mostPlayed: [mostFirst('picks'), byHeroName],
  mostWins: [mostFirst('wins'), byHeroName],
  avgDamage: [combatDataFirst, mostFirst('avgDamagePerGame'), byHeroName],
  mostUltimates: [combatDataFirst, mostFirst('ultimatesLanded'), byHeroName],
  name: [byHeroName],
} satisfies Record<string, Order<HeroStatRow>[]>;

export type HeroSort = keyof typeof HERO_ORDERS;

export function sortHeroStats<R extends HeroStatRow>(rows: readonly R[], key: HeroSort): R[] {
  return sortedBy<R>(rows, ...HERO_ORDERS[key]);
}

/** Heroes with enough picks for a meaningful win rate, best first. */
function rankedByWinRate<R extends HeroStatRow>(rows: readonly R[]): R[] {
  const proven = rows.filter((row) => row.picks >= STATS_MIN_SAMPLE);
  return sortHeroStats(proven, 'winRate');
}

export function avgDamageTakenPerPick(row: HeroStatRow): number | null {
  const games = numberOr(row.onlineGames, row.picks);
  if (!hasCombatData(row) || games <= 0) return null;
  return roundTo(numberOr(row.totalDamageReceived, 0) / games);
}

/** The hero's rank by win rate, starting at 1, or null if it has too few picks. */
export function heroWinRateRank(rows: readonly HeroStatRow[], slug: string): number | null {
  const position = rankedByWinRate(rows).findIndex((row) => row.characterSlug === slug);
  return position < 0 ? null : position + 1;
}

export function heroHighlights<R extends HeroStatRow>(rows: readonly R[]) {
  return {
    highestWinRate: rankedByWinRate(rows)[0] ?? null,
    mostPlayed: maxPositiveBy(rows, (row) => row.picks),
    mostWins: maxPositiveBy(rows, (row) => row.wins),
    mostUltimates: maxPositiveBy(rows, (row) => row.ultimatesLanded),
  };
}

/** The heroes with the best win rates, with their change since the previous period. */
export function heroMovers<R extends HeroStatRow>(rows: readonly R[], n = 5) {
  return rankedByWinRate(rows)
    .slice(0, n)
    .map((row) => ({
      row,
      winRate: row.winRate,
      delta: numberOr(row.prevPicks, 0) > 0 ? round1(row.winRate - pctOf(row.prevWins, row.prevPicks)) : null,
    }));
}
