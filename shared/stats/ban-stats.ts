import { numberOr, round1 } from '#shared/lib/numbers';
import { alphabetical, mostFirst, sortedBy } from '#shared/lib/sorting';
import { maxPositiveBy, pctOf, STATS_MIN_SAMPLE, sumOf } from './measures';

/** The number of heroes or cards in the list of the most banned. */
export const BAN_STATS_TOP = 15;

/** How often a hero or card was banned. The counts by place are only set if the service sends them. */
export interface BanStatRow {
  name: string;
  total: number;
  inPerson?: number;
  online?: number;
  casual?: number;
  tournament?: number;
  ranked?: number;
}

/** Bans in person and online. Derived from the counts by lobby if the service only sends those. */
export function splitInPersonOnline(row: BanStatRow): { inPerson: number; online: number } {
  return {
    inPerson: numberOr(row.inPerson, sumOf([row.casual, row.tournament])),
    online: numberOr(row.online, numberOr(row.ranked, 0)),
  };
}

export type RankedBanRow<R extends BanStatRow = BanStatRow> = R & {
  inPerson: number;
  online: number;
  rank: number;
  banRate: number;
};

export function banRows<R extends BanStatRow>(rows: readonly R[], totalDrafts: number): RankedBanRow<R>[] {
  return sortedBy<R>(rows, mostFirst('total'), alphabetical('name')).map((row, index) => ({
    ...row,
    ...splitInPersonOnline(row),
    rank: index + 1,
    banRate: pctOf(row.total, totalDrafts),
  }));
}

function everBanned<R extends BanStatRow>(rows: readonly R[]): R[] {
  return rows.filter((row) => row.total > 0);
}

export function banSummary(rows: readonly BanStatRow[], totalDrafts: number, rosterSize: number) {
  const banned = everBanned(rows);
  const banRates = banned.map((row) => pctOf(row.total, totalDrafts));
  return {
    totalBans: sumOf(banned.map((row) => row.total)),
    heroesBanned: banned.length,
    rosterPct: pctOf(banned.length, rosterSize),
    avgBanRate: banned.length > 0 ? round1(sumOf(banRates) / banned.length) : 0,
  };
}

/** The highlights of rows from `banRows`. */
export function inPersonBanLeader<R extends RankedBanRow>(rows: readonly R[]) {
  const banned = everBanned(rows);
  const shares = banned
    .filter((row) => row.total >= STATS_MIN_SAMPLE)
    .map((row) => ({ row, share: pctOf(row.inPerson, row.total) }));
  return {
    highestInPersonShare: maxPositiveBy(shares, ({ share }) => share),
    mostBanned: banned[0] ?? null,
    lowestInTop: banned.slice(0, BAN_STATS_TOP).at(-1) ?? null,
  };
}
