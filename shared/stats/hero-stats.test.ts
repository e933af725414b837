/*
 * Checks the orders, ranks, highlights, movers and damage averages of heroes on one shared list.
 * Its rows have equal win rates, too few picks or no combat data, so that tie-breaks and
 * exclusions decide the results.
 */
import { expect, test } from 'vitest';
import {
  avgDamageTakenPerPick,
  type HeroStatRow,
  heroHighlights,
  heroMovers,
  heroWinRateRank,
  sortHeroStats,
} from './hero-stats';

const hero = (
  name: string,
  picks: number,
  winRate: number,
  more: Partial<HeroStatRow> = {},
): HeroStatRow => ({
  characterSlug: name.toLowerCase(),
  characterName: name,
  picks,
  wins: Math.round((picks * winRate) / 100),
  winRate,
  pickRate: picks,
  ...more,
});

const rows = [
  hero('Thor', 10, 60, { totalDamageDealt: 400, avgDamagePerGame: 40, totalDamageReceived: 255 }),
  hero('Monk', 10, 60, { prevPicks: 3, prevWins: 1 }),
  hero('Loki', 2, 100, { avgDamagePerGame: 90 }),
  hero('Druid', 4, 25, { ultimatesLanded: 7, avgDamagePerGame: 50, prevPicks: 0 }),
];

test.each([
  ['winRate', ['Loki', 'Monk', 'Thor', 'Druid']],
  ['mostPlayed', ['Monk', 'Thor', 'Druid', 'Loki']],
  ['avgDamage', ['Druid', 'Thor', 'Loki', 'Monk']],
  ['name', ['Druid', 'Loki', 'Monk', 'Thor']],
] as const)('heroes by %s', (key, names) => {
  expect(sortHeroStats(rows, key).map((row) => row.characterName)).toEqual(names);
});

test('a hero with too few picks has no rank', () => {
  expect(heroWinRateRank(rows, 'loki')).toBeNull();
  // Monk and Thor are equal in win rate and picks, so the name puts Monk first and Thor second.
  expect(heroWinRateRank(rows, 'thor')).toBe(2);
  const { highestWinRate, mostPlayed, mostUltimates } = heroHighlights(rows);
  expect(highestWinRate?.characterName).toBe('Monk');
  expect(mostPlayed?.characterName).toBe('Thor');
  expect(mostUltimates?.characterName).toBe('Druid');
  expect(heroHighlights(rows.slice(2, 3))).toMatchObject({ highestWinRate: null, mostUltimates: null });
});

test('movers have the change since the previous period, if there is one', () => {
  // Monk won 1 of 3 games before, so the change is 60 - 33.3 = 26.7. Thor has no earlier count and
  // Druid's is 0.
  expect(heroMovers(rows).map(({ row, delta }) => [row.characterName, delta])).toEqual([
    ['Monk', 26.7],
    ['Thor', null],
    ['Druid', null],
  ]);
});

test('average damage is null for heroes without combat data', () => {
  // Thor's 255 / 10 is rounded to 26. Druid landed ultimates, so its missing damage counts as 0,
  // not as unknown.
  expect(rows.map(avgDamageTakenPerPick)).toEqual([26, null, null, 0]);
  // Games in person have no damage data, so they must not lower the average.
  const mostlyAtTables = hero('Thor', 10, 60, { onlineGames: 2, totalDamageReceived: 80 });
  // 80 damage is divided by the 2 online games, not by all 10 picks.
  expect(avgDamageTakenPerPick(mostlyAtTables)).toBe(40);
});
