/*
 * Checks that badges and game matching fall back to the cautious answer for unexpected input.
 */
import { expect, test } from 'vitest';
import { evidenceBadge, evidenceFrameRejection } from './evidence-badges';

test('an unknown status is never taken for verified', () => {
  expect(evidenceBadge('verified')).toEqual({ id: 'verified', label: '✔ Verified', tone: 'ok' });
  // Objects inherit `toString`, so a plain property lookup would find a function instead of
  // falling back.
  expect(evidenceBadge('toString')).toEqual({ id: 'unverified', label: '⚠ Unverified', tone: 'warn' });
});

test.each([
  ['Game-A', 'game-a', null],
  ['game-a', 'game-b', 'game mismatch'],
  ['', '', 'game mismatch'],
  [null, null, 'game mismatch'],
])('a frame of %j for a report on %j: %j', (frameGameId, reportGameId, rejection) => {
  expect(evidenceFrameRejection(frameGameId, reportGameId)).toBe(rejection);
});
