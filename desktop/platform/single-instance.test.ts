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

test.each([
  ['before the next start', true],
  ['before it has answered the next start', false],
])('a first instance that ends %s does not block it', async (_, endsBefore) => {
  const release = await claimDataDir(DATA_DIR, [], ready);
  const [socket = ''] = readdirSync(sockets);
  release?.();
  const script = `net.createServer().listen(${JSON.stringify(join(sockets, socket))}, () => console.log('up'))`;
  const first = spawn(process.execPath, ['-e', script], { stdio: ['ignore', 'pipe', 'inherit'] });
  await once(first.stdout, 'data');
  const end = async () => {
    first.kill('SIGKILL');
    await once(first, 'exit');
    expect(readdirSync(sockets)).toEqual([socket]);
  };

  if (endsBefore) await end();
  const claiming = claimDataDir(DATA_DIR, [], ready);
  if (!endsBefore) await end();
  const releaseNext = await claiming;
  expect(releaseNext).not.toBeNull();
  releaseNext?.();
});
