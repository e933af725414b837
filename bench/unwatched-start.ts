import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import type { Installation } from '../e2e/application';

/** Long enough for a window to show its first page. */
export const SETTLED_MS = 1500;

export interface UnwatchedStart {
  page: Page;
  /** Milliseconds since the epoch. */
  begunAt: number;
  quit(): Promise<void>;
}

/** Starts the application, and connects to it only after it has settled: an attached debugger would slow it down. */
export async function startUnwatched(installation: Installation): Promise<UnwatchedStart> {
  const begunAt = Date.now();
  const mainProcess = spawn(process.execPath, [join(installation.buildDir, 'desktop/main.js')], {
    stdio: 'ignore',
    env: {
      ...process.env,
      // Only set on the measuring machine. Reading these certificates would delay Node in a way that players never see.
      NODE_EXTRA_CA_CERTS: '',
      QUILLMOOR_DATA_DIR: installation.dataDir,
      QUILLMOOR_REMOTE_DEBUGGING: '1',
      QUILLMOOR_HEADLESS: '1',
    },
  });
  const ended = once(mainProcess, 'exit');
  await wait(SETTLED_MS);
  const { page, quit } = await installation.startedAgain();
  return {
    page,
    begunAt,
    async quit() {
      await quit();
      await ended;
    },
  };
}
