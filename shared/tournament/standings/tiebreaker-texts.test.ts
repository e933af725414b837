/*
 * Checks that an unknown key is left out of the explanations but keeps a label made from its
 * words.
 */
import { expect, test } from 'vitest';
import { describeTiebreakers, describeTiebreakersShort } from './tiebreaker-texts';

test('known tiebreakers have an explanation, and unknown ones a readable name', () => {
  expect(describeTiebreakersShort(['h2h', 'best_of'])).toEqual(['Head-to-head', 'Best of']);
  expect(describeTiebreakers(['buchholz', 'best_of'])).toEqual(["Buchholz (opponents' strength)"]);
});
