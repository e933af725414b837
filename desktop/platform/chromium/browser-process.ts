import { spawn } from 'node:child_process';
import type { Readable, Writable } from 'node:stream';
import { setTimeout as wait } from 'node:timers/promises';
import { Connection } from './connection';
import type { Events } from './protocol';

/** How long a browser that lost its main process may take to give the profile free. */
const PROFILE_RETRIES = 20;
const PROFILE_RETRY_MS = 100;

export interface BrowserExit {
  /** Null when a signal ended it. */
  exitCode: number | null;
  reason: string;
}

export interface BrowserProcess {
  connection: Connection;
  /** The page of the window that the browser starts with. */
  firstPage: Events['Target.attachedToTarget'];
  exited: Promise<BrowserExit>;
}

function spawnBrowser(executable: string, flags: readonly string[]) {
  const child = spawn(executable, flags, { stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'] });
  const exited = new Promise<BrowserExit>((resolve) => {
    child.on('exit', (exitCode, signal) => resolve({ exitCode, reason: signal ?? 'exited' }));
    child.on('error', ({ message }) => resolve({ exitCode: null, reason: message }));
  });
  const connection = new Connection(child.stdio[3] as Writable, child.stdio[4] as Readable);
  return { connection, exited };
}

/** Starts the browser with one window. Pages that open later wait until they are told to run. */
export async function startBrowser(executable: string, flags: readonly string[]): Promise<BrowserProcess> {
  for (let retries = PROFILE_RETRIES; ; retries--) {
    const { connection, exited } = spawnBrowser(executable, flags);
    const opened = new Promise<Events['Target.attachedToTarget']>((resolve) => {
      connection.browser.on('Target.attachedToTarget', resolve);
    });
    connection.browser.post('Target.setAutoAttach', {
      autoAttach: true,
      waitForDebuggerOnStart: true,
      flatten: true,
      filter: [{ type: 'page' }],
    });
    const started = await Promise.race([opened, exited]);
    if ('sessionId' in started) return { connection, firstPage: started, exited };
    if (retries === 0) throw new Error(`The browser ended before it had opened a window: ${started.reason}`);
    await wait(PROFILE_RETRY_MS);
  }
}
