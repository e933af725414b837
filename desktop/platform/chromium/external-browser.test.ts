import { expect, test, vi } from 'vitest';
import { openExternal } from './external-browser';

test('an address too long for a command line does no harm', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  openExternal(`https://foreign.example/${'a'.repeat(3_000_000)}`);
  await vi.waitFor(() => expect(log).toHaveBeenCalledOnce());
});
