import { beforeEach, vi } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
import { patience } from './patience.mjs';

/** Files come after one another in one process, and what the modules of one hold is not for the next. */
vi.resetModules();

/** The longest test takes four minutes on a busy machine. One that hangs twice still leaves the run time for the rest. */
const TEST_MS = 10 * MINUTE_MS;

/** The machine may have got much busier since the run began. */
vi.setConfig({ testTimeout: TEST_MS, hookTimeout: 2 * patience() });
beforeEach(() => {
  vi.setConfig({ expect: { poll: { timeout: patience() } } });
});
