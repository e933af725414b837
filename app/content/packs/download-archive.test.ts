/*
 * Checks that a request without any answer ends in the network error. The fake `fetch` settles
 * only when its signal aborts, so the rejection has to come within the simulated minute.
 */
import { expect, test, vi } from 'vitest';
import { downloadArchive } from './download-archive';

test('a service that falls silent is not waited for', async () => {
  vi.useFakeTimers();
  const silence = (_url: string, { signal }: RequestInit) =>
    new Promise((_, reject) => signal?.addEventListener('abort', () => reject(signal.reason)));
  vi.stubGlobal('fetch', silence);
  // The expectation is attached before the clock moves, so that the rejection already has a
  // handler when it occurs.
  const download = expect(downloadArchive('mtg', () => {})).rejects.toThrow('Network error during download');
  await vi.advanceTimersByTimeAsync(60_000);
  await download;
});
