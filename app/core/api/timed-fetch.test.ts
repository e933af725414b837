import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
import { timedFetch } from './timed-fetch';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Says something at each of these times after the one before, and nothing ever after. */
function serviceThatSpeaks(...pauses: number[]) {
  vi.stubGlobal('fetch', async (_url: string, { signal }: RequestInit) => {
    const next = () =>
      new Promise<void>((resolve, reject) => {
        signal?.addEventListener('abort', () => reject(signal.reason));
        const pause = pauses.shift();
        if (pause !== undefined) setTimeout(resolve, pause);
      });
    await next();
    return new Response(
      new ReadableStream({
        async pull(controller) {
          await next();
          controller.enqueue(new TextEncoder().encode('.'));
          if (pauses.length === 1) controller.close();
        },
      }),
    );
  });
}

test.each([
  ['never answers', [], 'TimeoutError'],
  ['stops in the middle', [0, 0], 'TimeoutError'],
  ['answers slowly, but does', [20_000, 20_000, 20_000, 20_000, 0], '...'],
])('a service that %s', async (_, pauses, outcome) => {
  serviceThatSpeaks(...pauses);
  const answer = timedFetch('/x')
    .then((response) => response.text())
    .catch(({ name }) => name);
  await vi.advanceTimersByTimeAsync(5 * MINUTE_MS);
  expect(await answer).toBe(outcome);
});
