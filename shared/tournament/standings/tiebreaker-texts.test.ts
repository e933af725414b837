import { expect, test } from 'vitest';
import { describeTiebreakers, describeTiebreakersShort } from './tiebreaker-texts';

test('tiebreakers are explained as far as they are known', () => {
  expect(describeTiebreakersShort(['h2h', 'best_of'])).toEqual(['Head-to-head', 'Best of']);
  expect(describeTiebreakers(['buchholz', 'best_of'])).toEqual(["Buchholz (opponents' strength)"]);
});
