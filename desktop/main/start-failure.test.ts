/*
 * Runs the failure window on a fake platform and reads the page file that it was given.
 */
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { expect, test, vi } from 'vitest';
import { FakePlatform } from '../platform/fake';
import { showStartFailure } from './start-failure';

test('a failed start shows its reason until the window is closed, and removes its temporary files', async () => {
  const platform = new FakePlatform();
  // Not awaited yet, because the promise resolves only after the window is closed below.
  const shown = showStartFailure('Running <already>.', platform.start, {});
  const window = await vi.waitUntil(() => platform.windows[0]);
  const file = fileURLToPath(window.options.url);
  // The reason is plain text, so its angle brackets must arrive escaped.
  expect(readFileSync(file, 'utf8')).toContain('Running &lt;already&gt;.');
  window.close();
  await shown;
  expect(existsSync(file)).toBe(false);
});
