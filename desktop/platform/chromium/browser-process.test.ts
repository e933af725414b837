/*
 * Tests the start of the browser with a shell script in its place, which announces a window on
 * file descriptor 4, where the connection reads. Each test gets its own temporary folder, which
 * serves as the profile and also holds the script.
 */
import { once } from 'node:events';
import { mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Readable } from 'node:stream';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { startBrowser } from './browser-process';
import { watchChildren } from './lost-children';

let dir: string;
beforeEach(() => {
  dir = mkdtempSync(join(tmpdir(), 'browser-'));
});
afterEach(() => rmSync(dir, { recursive: true }));

/** Creates a fake browser that exits with this code on its first start, and opens a window on later ones. */
function browserThatFailsOnce(exitCode: number): string {
  const executable = join(dir, 'browser');
  const attached = JSON.stringify({ method: 'Target.attachedToTarget', params: { sessionId: 'first' } });
  // `mkdir` succeeds only once, so the folder `started` tells the first start from later ones. The
  // sleep keeps the script from exiting before its message is read.
  const script = `#!/bin/sh
    if mkdir '${dir}/started'; then exit ${exitCode}; fi
    printf '${attached}\\0' >&4
    sleep 1`;
  writeFileSync(executable, script, { mode: 0o755 });
  return executable;
}

test.each([0, 21])('tries again while an earlier browser uses the profile: exit code %i', async (code) => {
  const { firstPage } = await startBrowser(browserThatFailsOnce(code), [], dir);
  expect(firstPage.sessionId).toBe('first');
});

test("reports crashed helper processes from the browser's log", async () => {
  const lost: unknown[] = [];
  // The first log line is split between two chunks, so it is recognized only if its beginning is
  // kept until the rest arrives.
  const log = Readable.from([
    '[1:ERROR] Failed to connect to the bus\n[1:ERROR] GPU process exited ',
    'unexpectedly: exit_code=9\n[1:ERROR] Network service crashed or was terminated, restarting service.\n',
  ]);
  watchChildren(log, (child) => lost.push(child));
  await once(log, 'close');
  await expect.poll(() => lost).toMatchObject([{ type: 'GPU', exitCode: 9 }, { type: 'Utility' }]);
});

test('rejects with the exit code when the browser does not start', async () => {
  await expect(startBrowser(browserThatFailsOnce(1), [], dir)).rejects.toThrow(
    'opened no window: exited, exit code 1',
  );
});

test('does not try again if the profile may be in use on another computer', async () => {
  // The link names another host, so exit code 21 must not lead to a second start, which would
  // succeed with this script.
  symlinkSync('another-computer-4711', join(dir, 'SingletonLock'));
  await expect(startBrowser(browserThatFailsOnce(21), [], dir)).rejects.toThrow('exit code 21');
});
