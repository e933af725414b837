/*
 * Checks how achievement definitions and a member's progress become rows, and how these rows are
 * counted, grouped, featured, sorted and searched. The tests share one set of rows, built once
 * from `given`, so a change to that list affects nearly every expectation below.
 */
import { expect, test } from 'vitest';
import { ACHIEVEMENT_KEY_CATEGORIES } from './achievement-categories';
import {
  achievementRows,
  achievementTotals,
  featuredAchievements,
  groupAchievementsByCategory,
  searchAchievements,
  sortAchievements,
} from './achievements';

const achievement = (
  key: string,
  progress: number,
  completedAt: string | null = null,
  requirement = 100,
) => ({
  definition: {
    key,
    name: key,
    description: `Reach ${requirement}`,
    requirement,
    icon: 'star',
    featured: true,
  },
  entry: { achievementKey: key, progress, completed: progress >= 100, completedAt },
});
/**
 * The order matters for ties. The fourth date has an offset and is 23:00 UTC on January 31.
 * "com_join_house" is completed without a date, and "brand_new" is a key without a category.
 */
const given = [
  achievement('dt_first_win', 150, '2027-01-01T00:00:00Z'),
  achievement('com_join_house', 100),
  achievement('evt_3_events', 100, '2027-03-01T00:00:00Z'),
  achievement('spc_founder', 100, '2027-02-01T00:00:00+01:00'),
  achievement('dt_50_status', 29),
  achievement('dt_50_cards', 80),
  achievement('brand_new', 80),
  achievement('gen_verified', 5, null, 0),
];
/**
 * The last entry is left out, so "gen_verified" is a definition without any progress.
 */
const rows = achievementRows(
  given.map(({ definition }) => definition),
  given.map(({ entry }) => entry).slice(0, -1),
);
const keys = (some: typeof rows) => some.map(({ key }) => key);

test('progress is limited to the requirement', () => {
  // 150 of 100 is capped at 100. The 29 guards against rounding errors: 29 / 100 * 100 is slightly
  // less than 29 in floating point, and rounding that down would give 28. The last row has a
  // requirement of 0 and must not become NaN.
  expect(rows.map(({ pct }) => pct)).toEqual([100, 100, 100, 100, 29, 80, 80, 0]);
  expect(rows.at(-1)).toMatchObject({ progress: 0, completed: false, completedAt: null, manual: false });
  expect(achievementTotals(rows)).toEqual({ total: 8, unlocked: 4, locked: 4, completionPct: 50 });
  expect(achievementTotals([]).completionPct).toBe(0);
});

test('every achievement has a category, and a category without achievements an empty list', () => {
  expect(ACHIEVEMENT_KEY_CATEGORIES.size).toBe(69);
  const groups = groupAchievementsByCategory(rows);
  expect(keys(groups.general)).toEqual(['brand_new', 'gen_verified']);
  expect(groups.collection).toEqual([]);
});

test('the featured achievements are the latest completed ones and those closest to completion', () => {
  // Four achievements are completed, but only three fit, so the undated one is left out. The two
  // open ones at 80% fill the remaining places in the order of their names.
  expect(keys(featuredAchievements(rows))).toEqual([
    'evt_3_events',
    'spc_founder',
    'dt_first_win',
    'brand_new',
    'dt_50_cards',
  ]);
  expect(featuredAchievements(rows.map((row) => ({ ...row, featured: false })))).toEqual([]);
});

test('sorting and searching', () => {
  expect(keys(sortAchievements(rows, 'name'))[0]).toBe('brand_new');
  // The undated achievement comes after the dated ones but before the open ones. The open ones
  // have no dates, so they keep the given order, 29% before 80%.
  expect(keys(sortAchievements(rows, 'recent')).slice(2, 6)).toEqual([
    'dt_first_win',
    'com_join_house',
    'dt_50_status',
    'dt_50_cards',
  ]);
  expect(keys(sortAchievements(rows, 'progress')).slice(3, 6)).toEqual([
    'spc_founder',
    'brand_new',
    'dt_50_cards',
  ]);
  // Only "gen_verified" has the description "Reach 0"; the others say "Reach 100". Case and the
  // leading space don't matter.
  expect(keys(searchAchievements(rows, ' REACH 0'))).toEqual(['gen_verified']);
  expect(searchAchievements(rows)).toEqual(rows);
});
