import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { cpSync, existsSync, mkdtempSync, readFileSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, chromium, type Page } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { setPageOrigin } from '../scripts/page-origin.mjs';

const DIST = join(import.meta.dirname, '../dist');

export interface Installation {
  /** Starts the application; the page is the main window's. */
  start(env?: Record<string, string>): Promise<RunningApplication>;
  dataDir: string;
  /** The built files that it runs from. */
  buildDir: string;
}

export interface RunningApplication {
  page: Page;
  browser: Browser;
  process: ChildProcess;
  /** Ends it as closing the window does, and waits until nothing is left of it. */
  quit(): Promise<void>;
}

/** The built application as one player has it: a copy of its own, set to a service, with a data folder of its own. */
export function install(serviceOrigin: string): Installation {
  const home = mkdtempSync(join(tmpdir(), 'quillmoor-e2e-'));
  const buildDir = join(home, 'dist');
  const dataDir = join(home, 'data');
  cpSync(DIST, buildDir, { recursive: true });
  setPageOrigin(join(buildDir, 'page/index.html'), serviceOrigin);
  const running = new Set<ChildProcess>();
  onTestFinished(async () => {
    await Promise.all([...running].map(end));
    // The browser still writes a little while after it was told to end.
    await rm(home, { recursive: true, force: true, maxRetries: 20, retryDelay: 50 });
  });

  return {
    dataDir,
    buildDir,
    async start(env = {}) {
      const child = spawn(process.execPath, [join(buildDir, 'desktop/main.js')], {
        stdio: 'inherit',
        env: {
          ...process.env,
          VITE_SERVER_URL: serviceOrigin,
          QUILLMOOR_DATA_DIR: dataDir,
          QUILLMOOR_REMOTE_DEBUGGING: '1',
          QUILLMOOR_HEADLESS: '1',
          ...env,
        },
      });
      running.add(child);
      const browser = await attach(join(dataDir, 'browser'), child);
      const page = browser.contexts()[0]?.pages()[0];
      if (!page) throw new Error('The application shows no window');
      return { page, browser, process: child, quit: () => end(child) };
    },
  };
}

async function end(child: ChildProcess): Promise<void> {
  if (child.exitCode !== null || child.signalCode !== null) return;
  const ended = once(child, 'exit');
  child.kill();
  await ended;
}

async function attach(profileDir: string, child: ChildProcess): Promise<Browser> {
  const file = join(profileDir, 'DevToolsActivePort');
  while (!existsSync(file) || !readFileSync(file, 'utf8').includes('\n')) {
    if (child.exitCode !== null) throw new Error(`The application ended with ${child.exitCode}`);
    await new Promise((resolve) => setTimeout(resolve, 25));
  }
  const [port] = readFileSync(file, 'utf8').split('\n');
  return chromium.connectOverCDP(`http://127.0.0.1:${port}`);
}
