/*
 * Checks the texts for row ranges and played games, including digit grouping and the cases in
 * which there is nothing to show.
 */
import { expect, test } from 'vitest';
import { showingRangeText, statsPlayedSummary } from './count-texts';

test('the range of rows is only shown if there are rows and the total is known', () => {
  expect(showingRangeText(0, 25, 1234)).toBe('Showing 1–25 of 1,234 players');
  expect(showingRangeText(0, 1, 1)).toBe('Showing 1–1 of 1 players');
  expect(showingRangeText(0, 0, 1234)).toBeNull();
  expect(showingRangeText(0, 25, null)).toBeNull();
});

// A kind with 0 games disappears together with its separator, so two zeros give an empty text.
test.each([
  [1200, 3, '1,200 tournament · 3 play now'],
  [0, 3, '3 play now'],
  [0, 0, ''],
])('%i tournament and %i other games read "%s"', (tournament, other, text) => {
  expect(
    statsPlayedSummary({ throneRoom: { gamesPlayed: tournament }, playNow: { gamesPlayed: other } }),
  ).toBe(text);
});
