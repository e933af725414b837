import { beforeEach, vi } from 'vitest';
import { patience } from './patience.mjs';

/** The machine may have got much busier since the run began. */
vi.setConfig({ testTimeout: 20 * patience(), hookTimeout: 2 * patience() });
beforeEach(() => {
  vi.setConfig({ expect: { poll: { timeout: patience() } } });
});
