/*
 * Checks how the cache shares requests and forgets answers, with an API whose promises the test
 * resolves by hand.
 */
import { expect, test } from 'vitest';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { StoreHubCache } from './store-cache';

test('pages share a running request, and an answer requested before a change isn’t stored', async () => {
  const answers: ((answer: ApiResult) => void)[] = [];
  const cache = new StoreHubCache(() => new Promise((resolve) => answers.push(resolve)));
  const answer = (data: string) => ({ ok: true, status: 200, data });

  const first = cache.load('screenfeed:a', '/a');
  expect(cache.load('screenfeed:a', '/a')).toBe(first);
  cache.invalidate('screenfeed:');
  const second = cache.load('screenfeed:a', '/a');
  expect(answers).toHaveLength(2);
  // The newer request is answered first, so the old answer arrives last and would overwrite the
  // new one if it were stored.
  answers[1]?.(answer('new'));
  answers[0]?.(answer('old'));
  expect([await first, await second]).toEqual([answer('old'), answer('new')]);
  expect(cache.get('screenfeed:a')).toEqual(answer('new'));

  // 'screens' isn't a prefix of 'screenfeed:a', so the answer stays. Without an argument the
  // prefix is empty and matches every key.
  cache.invalidate('screens');
  expect(cache.get('screenfeed:a')).toEqual(answer('new'));
  cache.invalidate();
  expect(cache.get('screenfeed:a')).toBeNull();
});
