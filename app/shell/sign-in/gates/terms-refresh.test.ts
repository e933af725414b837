/*
 * Pins down the request timing of `watchTermsVersion` with fake timers and a fake service that
 * records each request. The first test follows a version that stays unknown, the second one that
 * loads at the first attempt.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { useAuthStore } from '../../../core/session/auth-store';
import { fakeService } from '../../../core/testing/fake-service';
import { watchTermsVersion } from './terms-refresh';

// The watcher decides by the version in the shared store, so a version left by another test would
// suppress the quick attempts.
beforeEach(() => {
  vi.useFakeTimers();
  useAuthStore.setState({ serverTosVersion: null });
});
afterEach(() => void vi.useRealTimers());

const MINUTES = 60_000;

test("if the version can't be loaded, three quick attempts are made and then one every five minutes", async () => {
  const requests = fakeService({});
  const stop = watchTermsVersion();
  const askedAfter = async (ms: number) => {
    await vi.advanceTimersByTimeAsync(ms);
    return requests.length;
  };
  // The attempts come at 5, 20 and 50 seconds; the fourth request is the interval's, at 300
  // seconds.
  expect([await askedAfter(4999), await askedAfter(1), await askedAfter(15_000)]).toEqual([0, 1, 2]);
  expect([await askedAfter(30_000), await askedAfter(4 * MINUTES)]).toEqual([3, 3]);
  expect(await askedAfter(10_000)).toBe(4);

  window.dispatchEvent(new Event('focus'));
  expect(await askedAfter(0)).toBe(5);
  stop();
  window.dispatchEvent(new Event('online'));
  expect(await askedAfter(30 * MINUTES)).toBe(5);
});

test('once the version is loaded, there are no more quick attempts', async () => {
  const requests = fakeService({ 'GET /api/legal/version': { version: '1.8' } });
  const stop = watchTermsVersion();
  await vi.advanceTimersByTimeAsync(4 * MINUTES);
  expect(requests).toHaveLength(1);
  stop();
});
