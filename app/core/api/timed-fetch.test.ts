/*
 * Checks that timedFetch gives up on a silent service but waits for a slow one. A scripted fetch
 * answers after given pauses, and fake timers let minutes pass at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
import { timedFetch } from './timed-fetch';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Begins to answer after the first pause, says a word after each further one, and falls silent unless it is to end. */
function slowService(pauses: readonly number[], ends: boolean) {
  // Copied because shift() below empties the list, and the arrays belong to the test table.
  const left = [...pauses];
  vi.stubGlobal('fetch', async (_url: string, { signal }: RequestInit) => {
    const nextWord = () =>
      new Promise<void>((resolve, reject) => {
        // A replaced fetch doesn't react to the signal by itself. Without this, a silent service
        // would never reject.
        signal?.addEventListener('abort', () => reject(signal.reason));
        const pause = left.shift();
        // With no pause left, the promise stays pending until the signal aborts.
        if (pause !== undefined) setTimeout(resolve, pause);
      });
    await nextWord();
    const pull = async (answer: ReadableStreamDefaultController) => {
      // The first pause went to the response itself, so pauses of 15, 50 and 50 seconds give two
      // dots before the end.
      if (ends && left.length === 0) return answer.close();
      await nextWord();
      answer.enqueue(new TextEncoder().encode('.'));
    };
    return new Response(new ReadableStream({ pull }));
  });
}

test.each([
  { service: 'never answers', pauses: [], ends: false, outcome: 'TimeoutError' },
  { service: 'stops in the middle', pauses: [0, 0], ends: false, outcome: 'TimeoutError' },
  { service: 'answers slowly, but does', pauses: [15_000, 50_000, 50_000], ends: true, outcome: '..' },
  { service: 'still takes an upload', pauses: [70_000, 0], upload: 960_000, ends: true, outcome: '.' },
])('a service that $service', async ({ pauses, ends, upload = 0, outcome }) => {
  slowService(pauses, ends);
  // Success and failure both become text, the body or the name of the error, so one comparison
  // covers them.
  const answer = timedFetch('/x', { method: 'POST', body: new Blob([new Uint8Array(upload)]) })
    .then((response) => response.text())
    .catch(({ name }) => name);
  await vi.advanceTimersByTimeAsync(5 * MINUTE_MS);
  expect(await answer).toBe(outcome);
});

test('an answer without content comes as it is, though browsers give it a body', async () => {
  const empty = new Response(null, { status: 204 });
  // The constructor refuses a body for status 204, so the property is defined afterwards.
  vi.stubGlobal('fetch', async () => Object.defineProperty(empty, 'body', { value: new ReadableStream() }));
  expect(await timedFetch('/x')).toBe(empty);
});
