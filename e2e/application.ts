import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { cpSync, existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, chromium, type Page } from 'playwright-core';
import { onTestFailed, onTestFinished, vi } from 'vitest';
import { setPageOrigin } from '../scripts/page-origin.mjs';
import { keepLastPicture } from './last-picture';
import { patience } from './patience.mjs';

const DIST = join(import.meta.dirname, '../dist');

export interface Installation {
  /** Starts the application as the player does. */
  start(env?: Record<string, string>): Promise<StartedApplication>;
  /** The same without waiting for its window, which it may never show. */
  launch(env?: Record<string, string>): ChildProcess;
  /** Waits for the window of an application that was launched, or that has started by itself after an update. */
  startedAgain(): Promise<RunningApplication>;
  dataDir: string;
  /** The built files that it runs from. */
  buildDir: string;
}

export interface RunningApplication {
  /** The main window's. */
  page: Page;
  browser: Browser;
  /** Ends it orderly, and waits until nothing is left of it. */
  quit(): Promise<void>;
}

interface StartedApplication extends RunningApplication {
  mainProcess: ChildProcess;
  /** Ends it as a crash does. */
  kill(): Promise<void>;
}

/**
 * The built application as one player has it: a copy of its own, set to a service, with a data folder of its own. The
 * packs are what the player chose in the installer, and come when they sign in.
 */
export function install(serviceOrigin: string, packs: readonly string[] = []): Installation {
  const home = mkdtempSync(join(tmpdir(), 'quillmoor-e2e-'));
  const buildDir = join(home, 'dist');
  const dataDir = join(home, 'data');
  cpSync(DIST, buildDir, { recursive: true });
  setPageOrigin(join(buildDir, 'page/index.html'), serviceOrigin);
  mkdirSync(dataDir);
  writeFileSync(join(dataDir, 'preselected-packs.json'), JSON.stringify({ packs }));

  const output: string[] = [];
  const quits: (() => Promise<void>)[] = [];
  onTestFailed(() => console.log(output.join('')));
  onTestFinished(async () => {
    await Promise.all(quits.map((quit) => quit()));
    // A browser that was killed may still be writing.
    await rm(home, { recursive: true, maxRetries: 20 });
  });

  function launch(env: Record<string, string> = {}): ChildProcess {
    const child = spawn(process.execPath, [join(buildDir, 'desktop/main.js')], {
      env: {
        ...process.env,
        VITE_SERVER_URL: serviceOrigin,
        QUILLMOOR_DATA_DIR: dataDir,
        QUILLMOOR_REMOTE_DEBUGGING: '1',
        QUILLMOOR_HEADLESS: '1',
        ...env,
      },
    });
    for (const stream of [child.stdout, child.stderr]) stream.on('data', (text) => output.push(`${text}`));
    quits.push(() => endProcess(child));
    return child;
  }

  return {
    dataDir,
    buildDir,
    launch,

    async start(env) {
      const child = launch(env);
      return {
        ...(await attach(dataDir, child)),
        mainProcess: child,
        quit: () => endProcess(child),
        kill: () => endProcess(child, 'SIGKILL'),
      };
    },

    async startedAgain() {
      const { page, browser } = await attach(dataDir);
      const quit = () => endBrowser(browser);
      quits.push(quit);
      return { page, browser, quit };
    },
  };
}

/** Finds the main window of the next application that starts with the data folder. */
async function attach(dataDir: string, child?: ChildProcess): Promise<{ page: Page; browser: Browser }> {
  const file = join(dataDir, 'browser/DevToolsActivePort');
  const browser = await vi.waitUntil(
    async () => {
      if (typeof child?.exitCode === 'number')
        throw new Error(`The application ended with ${child.exitCode}`);
      const port = existsSync(file) && /^\d+(?=\n)/.exec(readFileSync(file, 'utf8'))?.[0];
      // The file may be that of a browser that was killed.
      return port && chromium.connectOverCDP(`http://127.0.0.1:${port}`).catch(() => null);
    },
    { timeout: patience() },
  );
  // The browser leaves it behind, and it would be taken for the next one's.
  rmSync(file);
  const [context] = browser.contexts();
  const page = context?.pages()[0];
  if (!page) throw new Error('The application shows no window');
  context.setDefaultTimeout(patience());
  context.on('page', (page) => {
    standStill(page).catch(() => {
      // It was closed at once.
    });
  });
  await standStill(page);
  keepLastPicture(page);
  await page.waitForURL(/\/page\/index\.html/);
  return { page, browser };
}

/** What moves for ever keeps a processor busy for every window. Measurements see the page as players do. */
async function standStill(page: Page): Promise<void> {
  if (process.env.QUILLMOOR_BENCH === undefined) await page.emulateMedia({ reducedMotion: 'reduce' });
}

async function endProcess(child: ChildProcess, signal?: 'SIGKILL'): Promise<void> {
  if (child.exitCode !== null || child.signalCode !== null) return;
  const ended = once(child, 'exit');
  child.kill(signal);
  await ended;
}

/** For a main process that isn't ours, and that ends with its browser. */
async function endBrowser(browser: Browser): Promise<void> {
  try {
    const [id = 0] = await processesOf(browser);
    const session = await browser.newBrowserCDPSession();
    await session.send('Browser.close');
    await vi.waitUntil(() => !isRunning(id), { timeout: patience() });
  } catch (error) {
    // It may be ending already, as its main process has.
    if (browser.isConnected()) throw error;
  }
}

/** The browser's own process comes first. */
export async function processesOf(browser: Browser): Promise<number[]> {
  const session = await browser.newBrowserCDPSession();
  const { processInfo } = await session.send('SystemInfo.getProcessInfo');
  return processInfo.map(({ id }) => id);
}

export function isRunning(processId: number): boolean {
  try {
    return process.kill(processId, 0) && !isZombie(processId);
  } catch {
    return false;
  }
}

/** In a container there may be nobody to bury a process whose parent was killed. */
function isZombie(processId: number): boolean {
  const file = `/proc/${processId}/stat`;
  return existsSync(file) && readFileSync(file, 'utf8').includes(') Z ');
}
