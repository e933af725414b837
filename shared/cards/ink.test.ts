/*
 * Checks the text colour for backgrounds, including the greys 7D and 7E between which it flips.
 */
import { expect, test } from 'vitest';
import { inkForBackground } from './ink';

test.each([
  ['#000000', '#FFFFFF'],
  [' #7d7d7d ', '#FFFFFF'],
  ['#7E7E7E', '#1B1F2A'],
  ['#FFFFFF', '#1B1F2A'],
  ['#FFF', '#1B1F2A'],
  ['black', '#1B1F2A'],
])('the text colour on %s is %s', (background, ink) => {
  expect(inkForBackground(background)).toBe(ink);
});
