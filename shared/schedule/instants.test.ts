/*
 * Runs `toEpochMs` over readable values and unreadable ones, including an invalid `Date`.
 */
import { expect, test } from 'vitest';
import { toEpochMs } from './instants';

test.each([
  [new Date(5), 5],
  ['1970-01-01T00:00:01Z', 1000],
  [7, 7],
  [new Date('never'), 0],
  ['never', 0],
  [undefined, 0],
  [{}, 0],
])('%j is the time %j', (value, ms) => {
  expect(toEpochMs(value)).toBe(ms);
});
