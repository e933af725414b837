import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { claimDataDir } from './single-instance';

const DATA_DIR = '/home/player/Quillmoor';
let sockets: string;

beforeEach(() => {
  sockets = mkdtempSync(join(tmpdir(), 'instance-'));
  vi.stubEnv('XDG_RUNTIME_DIR', sockets);
});
afterEach(() => {
  vi.unstubAllEnvs();
  rmSync(sockets, { recursive: true });
});

const ready = async () => {};

test('a second start hands its arguments to the first, until the first gives up', async () => {
  const secondStart = vi.fn(ready);
  const release = await claimDataDir(DATA_DIR, [], secondStart);
  expect(await claimDataDir(DATA_DIR, ['--route=/lobbies', 'ä b'], ready)).toBeNull();
  expect(secondStart).toHaveBeenCalledExactlyOnceWith(['--route=/lobbies', 'ä b']);

  release?.();
  const releaseSecond = await claimDataDir(DATA_DIR, [], ready);
  expect(releaseSecond).not.toBeNull();
  releaseSecond?.();
});

/** Another process that has the data directory and answers nobody. Answers the function that kills it. */
async function startOtherInstance(): Promise<() => Promise<void>> {
  const release = await claimDataDir(DATA_DIR, [], ready);
  const [socket = ''] = readdirSync(sockets);
  release?.();
  const script = `net.createServer().listen(${JSON.stringify(join(sockets, socket))}, () => console.log('up'))`;
  const other = spawn(process.execPath, ['-e', script], { stdio: ['ignore', 'pipe', 'inherit'] });
  await once(other.stdout, 'data');
  return async () => {
    other.kill('SIGKILL');
    await once(other, 'exit');
  };
}

test('a killed first instance does not block the next start', async () => {
  const killOther = await startOtherInstance();
  await killOther();
  expect(readdirSync(sockets)).toHaveLength(1);
  const release = await claimDataDir(DATA_DIR, [], ready);
  expect(release).not.toBeNull();
  release?.();
});

test('a start takes over from a first instance that ends without an answer', async () => {
  const killOther = await startOtherInstance();
  const claiming = claimDataDir(DATA_DIR, [], ready);
  await killOther();
  const release = await claiming;
  expect(release).not.toBeNull();
  release?.();
});
