/*
 * Checks the countdown text, including a last started second and times that have already run out.
 */
import { expect, test } from 'vitest';
import { formatCountdown } from './countdown';

test.each([
  [125_000, '2:05'],
  [15_000, '0:15'],
  [1, '0:01'],
  [0, '0:00'],
  [-5000, '0:00'],
])('%j ms are formatted as %j', (ms, text) => {
  expect(formatCountdown(ms)).toBe(text);
});
