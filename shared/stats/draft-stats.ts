/*
 * Combines the picks and bans of each hero in drafts with the hero's results in games, for a
 * sortable table and its highlights. `draftRows` builds the rows that sorting and highlights work
 * on, while `draftTotals` uses the raw draft statistics directly. Draft rates are relative to the
 * number of drafts, but win rates come from the separate hero statistics and have their own sample
 * size.
 */
import type { DraftStats } from '#shared/api/leaderboard';
import { round1 } from '#shared/lib/numbers';
import { alphabetical, mostFirst, type Order, sortedBy } from '#shared/lib/sorting';
import type { HeroStatRow } from './hero-stats';
import { maxPositiveBy, pctOf, STATS_MIN_SAMPLE, sumOf } from './measures';

/** Statistics of a hero in drafts. Rates are in percent of all drafts. */
export interface DraftRow {
  slug: string;
  name: string;
  picks: number;
  bans: number;
  pickRate: number;
  banRate: number;
  /** Rate of drafts in which the hero was picked or banned. */
  presence: number;
  /** Null if the hero hasn't been played. */
  winRate: number | null;
  /**
   * The games behind `winRate`, taken from the hero statistics. They can differ from `picks`: a
   * hero may have 2 picks in drafts and 5 games.
   */
  games: number;
}

export function draftRows(
  { totalDrafts, characters }: DraftStats,
  heroRows: readonly HeroStatRow[],
): DraftRow[] {
  // The draft statistics decide which heroes get a row. Hero statistics without a match there are
  // ignored.
  const heroes = new Map(heroRows.map((row) => [row.characterSlug, row]));
  return characters.map(({ characterSlug, characterName, picks, bans }) => {
    const hero = heroes.get(characterSlug);
    return {
      slug: characterSlug,
      name: characterName,
      picks,
      bans,
      pickRate: pctOf(picks, totalDrafts),
      banRate: pctOf(bans, totalDrafts),
      presence: pctOf(sumOf([picks, bans]), totalDrafts),
      winRate: hero && hero.picks > 0 ? hero.winRate : null,
      games: hero?.picks ?? 0,
    };
  });
}

export type DraftSort = Exclude<keyof DraftRow, 'slug'>;

const byName = alphabetical('name');
/**
 * False counts as 0 and true as 1, so rows with a win rate come before those with null, even if
 * the rate is 0.
 */
const withWinRateFirst: Order<DraftRow> = (a, b) => Number(a.winRate === null) - Number(b.winRate === null);

export function sortDraftRows(rows: readonly DraftRow[], key: DraftSort): DraftRow[] {
  if (key === 'name') return sortedBy(rows, byName);
  if (key === 'winRate') return sortedBy(rows, withWinRateFirst, mostFirst(key), byName);
  return sortedBy(rows, mostFirst(key), byName);
}

export function draftTotals({ totalDrafts, characters }: DraftStats, rosterSize: number) {
  const picks = sumOf(characters.map((hero) => hero.picks));
  const bans = sumOf(characters.map((hero) => hero.bans));
  const present = characters.filter((hero) => sumOf([hero.picks, hero.bans]) > 0);
  // Without drafts the average is 0 instead of a division by zero.
  const perDraft = (count: number) => (totalDrafts > 0 ? round1(count / totalDrafts) : 0);
  return {
    totalDrafts,
    heroesDrafted: characters.filter((hero) => hero.picks > 0).length,
    avgPicksPerDraft: perDraft(picks),
    totalBans: bans,
    avgBansPerDraft: perDraft(bans),
    rosterPresencePct: pctOf(present.length, rosterSize),
  };
}

export function draftHighlights(rows: readonly DraftRow[]) {
  // Only the win rate needs a minimum sample. A hero with one lucky win would otherwise lead,
  // while picks and bans are plain counts.
  const proven = rows.filter((row) => row.winRate !== null && row.games >= STATS_MIN_SAMPLE);
  return {
    mostPicked: maxPositiveBy(rows, (row) => row.picks),
    mostBanned: maxPositiveBy(rows, (row) => row.bans),
    highestWinRate: sortDraftRows(proven, 'winRate')[0] ?? null,
  };
}
