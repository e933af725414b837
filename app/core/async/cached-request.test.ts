/*
 * Checks the answer cache under a fake clock. Each test asks through a fresh cache for two keys,
 * whose request answers with its own running number: the same number again means that the cached
 * answer was used, a higher one that another request was sent.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type AnswerCache, cachedRequest, withAbort } from './cached-request';

const LIFETIME_MS = 600_000;

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/** A cache for two keys. Each request returns the number of requests so far. */
function cacheOfTwo() {
  const cache: AnswerCache<number> = new Map();
  const request = vi.fn(async () => request.mock.calls.length);
  return { request, ask: (key: string) => cachedRequest(cache, key, LIFETIME_MS, request, 2) };
}

// The lifetime counts from the request, as a read puts the same entry back with its old
// `expiresAt`. After 599,999 ms the answer is still 1; at 600,000 ms it has expired, and the
// second request gives 2.
test('an answer expires after its lifetime, even if it was read meanwhile', async () => {
  const { ask } = cacheOfTwo();
  expect(await Promise.all([ask('a'), ask('a')])).toEqual([1, 1]);
  vi.advanceTimersByTime(LIFETIME_MS - 1);
  expect(await ask('a')).toBe(1);
  vi.advanceTimersByTime(1);
  expect(await ask('a')).toBe(2);
});

// The second `a` is a read that moves it behind `b`, so `c`, the third request, pushes out `b`.
// Thus `a` still gives 1, while `b` needs request 4.
test('a new key replaces the least recently used one', async () => {
  const { ask } = cacheOfTwo();
  for (const key of ['a', 'b', 'a', 'c']) await ask(key);
  expect(await ask('a')).toBe(1);
  expect(await ask('b')).toBe(4);
});

test("a failure reaches all callers and isn't cached", async () => {
  const { ask, request } = cacheOfTwo();
  request.mockRejectedValueOnce(new Error('Gone'));
  const waiting = [ask('a'), ask('a')];
  for (const answer of waiting) await expect(answer).rejects.toThrow('Gone');
  expect(await ask('a')).toBe(2);
});

test("a late failure doesn't remove the newer answer", async () => {
  const { ask, request } = cacheOfTwo();
  let fail = (_: Error) => {};
  request.mockReturnValueOnce(
    new Promise((_, reject) => {
      fail = reject;
    }),
  );
  const late = ask('a');
  vi.advanceTimersByTime(LIFETIME_MS);
  expect(await ask('a')).toBe(2);
  // The second request has taken over the key by now. The failed one finds another promise there
  // and must leave it alone, or the last line would get 3.
  fail(new Error('Too late'));
  await expect(late).rejects.toThrow('Too late');
  expect(await ask('a')).toBe(2);
});

test("a caller that aborts doesn't abort the request of the others", async () => {
  const { ask } = cacheOfTwo();
  const leaving = new AbortController();
  const [left, stayed] = [withAbort(ask('a'), leaving.signal), withAbort(ask('a'))];
  leaving.abort();
  await expect(left).rejects.toMatchObject({ name: 'AbortError', message: 'Aborted' });
  // A signal that was aborted earlier fires no more events, so `withAbort` has to look at
  // `aborted` as well.
  await expect(withAbort(ask('a'), leaving.signal)).rejects.toMatchObject({ name: 'AbortError' });
  expect(await stayed).toBe(1);
});
