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
  /** Starts the application and waits for its main window. */
  start(env?: Record<string, string>): Promise<StartedApplication>;
  /** Starts the application without waiting for a window, which it may never show. */
  launch(env?: Record<string, string>): ChildProcess;
  /** Waits for the main window of an application started by `launch`, or restarted by itself after an update. */
  startedAgain(): Promise<RunningApplication>;
  dataDir: string;
  /** The folder with the built files that this installation runs. */
  buildDir: string;
}

export interface RunningApplication {
  /** The page of the main window. */
  page: Page;
  browser: Browser;
  /** Quits normally and waits until all processes have ended. */
  quit(): Promise<void>;
}

interface StartedApplication extends RunningApplication {
  mainProcess: ChildProcess;
  /** Kills the main process, as in a crash. */
  kill(): Promise<void>;
}

/**
 * Installs a copy of the built application for one player, with its own data folder and connected to the given service.
 * `packs` are those selected in the installer; they are downloaded after the first sign-in.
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
    // Retries, because a killed browser may still be writing into the folder.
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

/** Connects to the main window of the next application that starts with this data folder. */
async function attach(dataDir: string, child?: ChildProcess): Promise<{ page: Page; browser: Browser }> {
  const file = join(dataDir, 'browser/DevToolsActivePort');
  const browser = await vi.waitUntil(
    async () => {
      if (typeof child?.exitCode === 'number')
        throw new Error(`The application exited with code ${child.exitCode}`);
      const port = existsSync(file) && /^\d+(?=\n)/.exec(readFileSync(file, 'utf8'))?.[0];
      // The file may be left over from a killed browser.
      return port && chromium.connectOverCDP(`http://127.0.0.1:${port}`).catch(() => null);
    },
    { timeout: patience() },
  );
  // The browser doesn't delete this file. Delete it here, or the next call would connect to the old port.
  rmSync(file);
  const [context] = browser.contexts();
  const page = context?.pages()[0];
  if (!page) throw new Error('The application shows no window');
  context.setDefaultTimeout(patience());
  context.on('page', (page) => {
    standStill(page).catch(() => {
      // The page has already been closed.
    });
  });
  await standStill(page);
  keepLastPicture(page);
  await page.waitForURL(/\/page\/index\.html/);
  return { page, browser };
}

/** Endless animations keep the CPU busy in every window. Benchmarks need the page as players see it, though. */
async function standStill(page: Page): Promise<void> {
  if (process.env.QUILLMOOR_BENCH === undefined) await page.emulateMedia({ reducedMotion: 'reduce' });
}

async function endProcess(child: ChildProcess, signal?: 'SIGKILL'): Promise<void> {
  if (child.exitCode !== null || child.signalCode !== null) return;
  const ended = once(child, 'exit');
  child.kill(signal);
  await ended;
}

/** For an application restarted by itself: its main process isn't a child of this one, but ends with its browser. */
async function endBrowser(browser: Browser): Promise<void> {
  try {
    const [id = 0] = await processesOf(browser);
    const session = await browser.newBrowserCDPSession();
    await session.send('Browser.close');
    await vi.waitUntil(() => !isRunning(id), { timeout: patience() });
  } catch (error) {
    // The connection may have been lost because the browser is already quitting.
    if (browser.isConnected()) throw error;
  }
}

/** Ids of all processes of the browser, starting with the main one. */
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

/** In a container, nothing may reap a process whose parent was killed. Such a zombie counts as ended. */
function isZombie(processId: number): boolean {
  const file = `/proc/${processId}/stat`;
  return existsSync(file) && readFileSync(file, 'utf8').includes(') Z ');
}
