/*
 * Checks the limits of the grades, and which figures are returned when damage data is missing.
 */
import { expect, test } from 'vitest';
import { performanceGrades } from './performance-grades';
import { statGrade } from './stat-grade';

test('grades change exactly at their limits', () => {
  // A limit belongs to the better grade: 80 gives S and 79.9 gives A. The -1 shows that a score
  // below the range still gets an F.
  const scores = [100, 80, 79.9, 65, 50, 35, 20, 19.9, -1];
  expect(scores.map((score) => statGrade(score).letter).join('')).toBe('SSAABCDFF');
});

test('figures without data have no grade', () => {
  const rates = {
    characterId: '',
    characterSlug: 'monk',
    characterName: 'Monk',
    picks: 9,
    wins: 5,
    losses: 4,
  };
  const shares = { ...rates, winRate: 57.55, pickRate: 40 };
  const figures = (stats: object) =>
    performanceGrades({ ...shares, ...stats }).map(({ label, value, score }) => [
      label,
      value,
      statGrade(score).letter,
    ]);
  // Damage dealt alone adds no figure, as the efficiency also needs the damage received. The pick
  // rate of 40 is doubled to a score of 80, hence the S.
  expect(figures({ totalDamageDealt: 5 })).toEqual([
    ['Win Rate', '57.6%', 'B'],
    ['Pick Rate', '40%', 'S'],
  ]);
  // The scores are 31 * 2 = 62 and 23 / 20 * 50 = 57.5, both between the limits of B and A.
  expect(figures({ avgDamagePerGame: 31, totalDamageDealt: 23, totalDamageReceived: 20 }).slice(2)).toEqual([
    ['Avg Dmg', '31', 'B'],
    ['Dmg Eff.', '1.15', 'B'],
  ]);
});
