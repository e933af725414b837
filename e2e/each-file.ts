import { beforeEach, vi } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
import { patience } from './patience.mjs';

/** All test files run in the same process: drop the modules (and their state) of the previous one. */
vi.resetModules();

/**
 * The longest test takes four minutes on a busy machine. A test that hangs, and hangs again when repeated, must leave
 * enough time for the rest of the run.
 */
const TEST_MS = 10 * MINUTE_MS;

/** Updated before each test, because the load may have changed since the run began. */
vi.setConfig({ testTimeout: TEST_MS, hookTimeout: 2 * patience() });
beforeEach(() => {
  vi.setConfig({ expect: { poll: { timeout: patience() } } });
});
