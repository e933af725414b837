import { spawn } from 'node:child_process';
import { readlinkSync } from 'node:fs';
import { hostname } from 'node:os';
import { join } from 'node:path';
import type { Readable, Writable } from 'node:stream';
import { setTimeout as wait } from 'node:timers/promises';
import { Connection } from './connection';
import type { Events } from './protocol';

/**
 * Exit codes of a browser whose profile is still in use. After the main process was killed, the old browser takes a
 * moment to exit. A new one then passes its window on to it and exits with 0, or gets no answer and exits with 21.
 */
const PROFILE_IN_USE = [0, 21];
const PROFILE_RETRIES = 20;
const PROFILE_RETRY_MS = 100;

export interface BrowserExit {
  reason: string;
  /** -1 if the process was ended by a signal. */
  exitCode: number;
}

export interface BrowserProcess {
  connection: Connection;
  /** The page of the first window, which opens together with the browser. */
  firstPage: Events['Target.attachedToTarget'];
  exited: Promise<BrowserExit>;
  /** The browser's log output. */
  log: Readable;
}

function spawnBrowser(executable: string, flags: readonly string[]) {
  const child = spawn(executable, flags, { stdio: ['ignore', 'ignore', 'pipe', 'pipe', 'pipe'] });
  const exited = new Promise<BrowserExit>((resolve) => {
    child.on('exit', (exitCode, signal) => resolve({ reason: signal ?? 'exited', exitCode: exitCode ?? -1 }));
    child.on('error', ({ message }) => resolve({ reason: message, exitCode: -1 }));
  });
  const connection = new Connection(child.stdio[3] as Writable, child.stdio[4] as Readable);
  return { connection, exited, log: child.stderr as Readable };
}

/**
 * Whether the profile was locked under another host name: by another computer, or by this one before it was renamed.
 * The browser can't check that process, and has already asked the user what to do, so don't start it again.
 */
function isLockedElsewhere(profileDir: string): boolean {
  try {
    return !readlinkSync(join(profileDir, 'SingletonLock')).startsWith(`${hostname()}-`);
  } catch {
    return false;
  }
}

/**
 * Starts the browser with its first window. Pages that open later are paused until `Runtime.runIfWaitingForDebugger`.
 */
export async function startBrowser(
  executable: string,
  flags: readonly string[],
  profileDir: string,
): Promise<BrowserProcess> {
  for (let retries = PROFILE_RETRIES; ; retries--) {
    const { connection, exited, log } = spawnBrowser(executable, flags);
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
    if ('sessionId' in started) return { connection, firstPage: started, exited, log };
    const { reason, exitCode } = started;
    const isWorthARetry = PROFILE_IN_USE.includes(exitCode) && !isLockedElsewhere(profileDir);
    if (!isWorthARetry || retries === 0) {
      throw new Error(`${executable} opened no window: ${reason}, exit code ${exitCode}`);
    }
    await wait(PROFILE_RETRY_MS);
  }
}
