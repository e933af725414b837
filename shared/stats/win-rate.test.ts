import { expect, test } from 'vitest';
import { winRateClass } from './win-rate';

test.each([
  [11, 9, 'good'],
  [9, 11, 'even'],
  [0, 0, 'even'],
  [8, 11, 'bad'],
])('%i wins and %i losses are %s', (wins, losses, expected) => {
  expect(winRateClass(wins, losses)).toBe(expected);
});
