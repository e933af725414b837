/*
 * Checks when a hidden page counts as an absence, using fake timers and a mocked
 * `visibilityState`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { SECOND_MS } from '#shared/lib/dates';
import { watchForAbsence } from './absence';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// The two rows sit on either side of the limit: 59 seconds report nothing, 60 report one absence.
test.each([
  [59, false],
  [60, true],
])('returning to the page after %i s counts as an absence: %s', (seconds, wasAway) => {
  const onAbsence = vi.fn();
  const visibility = vi.spyOn(document, 'visibilityState', 'get');
  const turn = (state: DocumentVisibilityState) => {
    visibility.mockReturnValue(state);
    document.dispatchEvent(new Event('visibilitychange'));
  };
  const stop = watchForAbsence(document.body, 'main', onAbsence);
  turn('hidden');
  vi.advanceTimersByTime(seconds * SECOND_MS);
  turn('visible');
  expect(onAbsence.mock.calls).toEqual(wasAway ? [['hidden']] : []);

  // After stopping, even an hour away must leave the count at 0 or 1.
  stop();
  turn('hidden');
  vi.advanceTimersByTime(3_600 * SECOND_MS);
  turn('visible');
  expect(onAbsence).toHaveBeenCalledTimes(Number(wasAway));
  visibility.mockRestore();
});
