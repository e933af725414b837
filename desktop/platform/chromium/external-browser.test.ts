/*
 * Checks that `openExternal` logs one error and returns normally when given a URL of over three
 * million characters.
 */
import { expect, test, vi } from 'vitest';
import { openExternal } from './external-browser';

test('a URL that is too long for a command line is logged instead of throwing', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  openExternal(`https://foreign.example/${'a'.repeat(3_000_000)}`);
  await vi.waitFor(() => expect(log).toHaveBeenCalledOnce());
});
