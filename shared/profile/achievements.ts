/*
 * Joins achievement definitions with a member's progress into rows, and derives the views of a
 * profile from them. `achievementRows` comes first: it fills in missing progress and adds the
 * percentage and the category, on which the grouping, sorting and featuring rely. The other
 * functions take these rows and return new lists or totals without changing the rows.
 */
import { numberOr } from '#shared/lib/numbers';
import { ownValue } from '#shared/lib/records';
import { matchesQuery } from '#shared/lib/search';
import { alphabetical, mostFirst, type Order, sortedBy } from '#shared/lib/sorting';
import { textOf } from '#shared/lib/texts';
import { exactPctOf, wholePctOf } from '#shared/stats/measures';
import { type AchievementCategory, achievementCategory } from './achievement-categories';

/**
 * Completed achievements get at most three of the five places, even if there are no open ones to
 * fill the rest. With one completed, up to four open ones follow.
 */
export const FEATURED_DONE_MAX = 3;
export const FEATURED_MAX = 5;

export interface AchievementDefinition {
  key: string;
  name: string;
  description: string;
  /** The progress at which the achievement is complete. */
  requirement: number;
  icon: string;
  featured: boolean;
  manual?: boolean;
}

export interface AchievementProgress {
  achievementKey: string;
  progress: number;
  completed: boolean;
  completedAt: string | null;
}

/**
 * A row has no optional fields, so the functions below needn't handle missing progress.
 * `achievementKey` is left out because it equals `key`.
 */
export interface AchievementRow
  extends Required<AchievementDefinition>,
    Omit<AchievementProgress, 'achievementKey'> {
  /**
   * A whole number, at most 100. It is rounded down so that 199 of 200 shows 99 and not 100.
   */
  pct: number;
  category: AchievementCategory;
}

/**
 * The definitions decide which rows exist and in which order. Progress without a definition is
 * dropped, and a definition without progress starts at 0.
 */
export function achievementRows(
  definitions: readonly AchievementDefinition[],
  progress: readonly AchievementProgress[],
): AchievementRow[] {
  // If a key occurs twice, the last entry counts.
  const progressByKey = new Map(progress.map((entry) => [entry.achievementKey, entry]));
  return definitions.map((definition) => {
    const { key, requirement, manual = false } = definition;
    const entry = progressByKey.get(key);
    const reached = entry?.progress ?? 0;
    // `completed` is taken from the entry and not derived from the percentage, so a row can be at
    // 100 and still be open.
    return {
      ...definition,
      manual,
      progress: reached,
      completed: entry?.completed ?? false,
      completedAt: entry?.completedAt ?? null,
      pct: Math.min(100, Math.floor(exactPctOf(reached, requirement))),
      category: achievementCategory(key),
    };
  });
}

export function groupAchievementsByCategory(
  rows: readonly AchievementRow[],
): Record<AchievementCategory, AchievementRow[]> {
  // Every category starts with an empty list, so callers can read each one without a check, and
  // the loop below can push without creating lists.
  const groups: Record<AchievementCategory, AchievementRow[]> = {
    general: [],
    gameplay: [],
    competitive: [],
    collection: [],
    community: [],
    events: [],
    special: [],
  };
  for (const row of rows) groups[row.category].push(row);
  return groups;
}

export function achievementTotals(rows: readonly AchievementRow[]) {
  const total = rows.length;
  const unlocked = rows.filter((row) => row.completed).length;
  return {
    total,
    unlocked,
    locked: total - unlocked,
    completionPct: wholePctOf(unlocked, total),
  };
}

/**
 * A missing or unreadable date counts as time 0, which sorts it after the dated ones. Times are
 * compared instead of strings because dates with different offsets don't sort correctly as text.
 */
function completionTime({ completedAt }: AchievementRow): number {
  return numberOr(Date.parse(completedAt ?? ''), 0);
}

/**
 * `true` counts as 1 and `false` as 0: if only `b` is completed, the result is 1 and `b` comes
 * first.
 */
const completedFirst: Order<AchievementRow> = (a, b) => Number(b.completed) - Number(a.completed);
const newestFirst: Order<AchievementRow> = (a, b) => completionTime(b) - completionTime(a);
const byName = alphabetical('name');

/**
 * Each later order only decides ties of the earlier ones. In "progress", two open rows at 80% are
 * therefore sorted by name.
 */
const ACHIEVEMENT_ORDERS = {
  progress: [completedFirst, mostFirst('pct'), byName],
  recent: [completedFirst, newestFirst],
  name: [byName],
} satisfies Record<string, Order<AchievementRow>[]>;

/** `mode` is "name" or "recent". Any other value sorts by progress. */
export function sortAchievements(rows: readonly AchievementRow[], mode: string): AchievementRow[] {
  return sortedBy(rows, ...(ownValue(ACHIEVEMENT_ORDERS, mode) ?? ACHIEVEMENT_ORDERS.progress));
}

/** The highlights of a profile: the most recently completed achievements, then those closest to completion. */
export function featuredAchievements(rows: readonly AchievementRow[]): AchievementRow[] {
  const featured = rows.filter((row) => row.featured);
  // Sorting by "recent" before cutting is what keeps the newest three; the open ones are sorted by
  // percentage instead, as they have no completion to compare.
  const done = sortAchievements(featured, 'recent').filter((row) => row.completed);
  const open = sortAchievements(featured, 'progress').filter((row) => !row.completed);
  return [...done.slice(0, FEATURED_DONE_MAX), ...open].slice(0, FEATURED_MAX);
}

/**
 * Name and description are tested separately, and one match is enough. The order of the rows is
 * kept.
 */
export function searchAchievements(rows: readonly AchievementRow[], query?: unknown): AchievementRow[] {
  const wanted = textOf(query);
  return rows.filter((row) => matchesQuery(row.name, wanted) || matchesQuery(row.description, wanted));
}
