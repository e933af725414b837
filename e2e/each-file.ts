import { beforeEach, vi } from 'vitest';
import { patience } from './patience.mjs';

/** Files come after one another in one process, and what the modules of one hold is not for the next. */
vi.resetModules();

/** The machine may have got much busier since the run began. */
vi.setConfig({ testTimeout: 20 * patience(), hookTimeout: 2 * patience() });
beforeEach(() => {
  vi.setConfig({ expect: { poll: { timeout: patience() } } });
});
