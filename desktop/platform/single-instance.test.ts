/*
 * Exercises `claimDataDir` over real connections, with the first and the second instance both
 * living in this test process. Where the first instance has to die or stay silent,
 * `startOtherInstance` lets a child process hold the address instead. The tests share one data
 * directory, so each has to release its claim or kill the child before the next one begins.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { connect } from 'node:net';
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { addressFor } from './own-address';
import { claimDataDir } from './single-instance';

/**
 * The process id keeps simultaneous runs of these tests from claiming the same directory.
 */
const DATA_DIR = `/home/player-${process.pid}/Quillmoor`;

// The last test fakes timers and doesn't restore them itself.
afterEach(() => void vi.useRealTimers());

const ready = async () => {};

test('a second start passes its arguments to the first instance, until that one releases the directory', async () => {
  const secondStart = vi.fn(ready);
  const release = await claimDataDir(DATA_DIR, [], secondStart);
  expect(await claimDataDir(DATA_DIR, ['--route=/lobbies', 'ä b'], ready)).toBeNull();
  expect(secondStart).toHaveBeenCalledExactlyOnceWith(['--route=/lobbies', 'ä b']);

  release?.();
  const releaseSecond = await claimDataDir(DATA_DIR, [], ready);
  expect(releaseSecond).not.toBeNull();
  releaseSecond?.();
});

test('the first instance keeps running when a second start disconnects without waiting for the answer', async () => {
  const secondStart = vi.fn(ready);
  const release = await claimDataDir(DATA_DIR, [], secondStart);
  const impatient = connect(addressFor(DATA_DIR));
  // `[]` and the line break form a complete request, so the handler still runs although nobody is
  // left to read the answer.
  impatient.write('[]\n', () => impatient.destroy());
  await vi.waitFor(() => expect(secondStart).toHaveBeenCalled());
  expect(await claimDataDir(DATA_DIR, [], ready)).toBeNull();
  release?.();
});

/** Starts another process that uses the data directory but never answers. Returns a function that kills it. */
async function startOtherInstance(): Promise<() => Promise<void>> {
  const address = JSON.stringify(addressFor(DATA_DIR));
  // The server accepts connections but has no listener for them, so a claim connects and then
  // hears nothing.
  const script = `net.createServer().listen(${address}, () => console.log('up'))`;
  const other = spawn(process.execPath, ['-e', script], { stdio: ['ignore', 'pipe', 'inherit'] });
  // The other process inherits `stderr`, so a program that reads the output of the tests would wait until it exits.
  onTestFinished(() => void other.kill('SIGKILL'));
  // "up" is printed once the server listens, so the address is certainly taken when this function
  // returns.
  await once(other.stdout, 'data');
  return async () => {
    other.kill('SIGKILL');
    await once(other, 'exit');
  };
}

test('of many simultaneous starts after the first instance was killed, exactly one takes its place', async () => {
  const killOther = await startOtherInstance();
  // These claims start while the child still holds the address. Its death ends their connections,
  // `handOver` returns false and they try to take the address again. One succeeds; the other 19
  // pass their arguments to it and get null.
  const claims = Array.from({ length: 20 }, () => claimDataDir(DATA_DIR, [], ready));
  await killOther();
  const releases = (await Promise.all(claims)).filter((release) => release !== null);
  expect(releases).toHaveLength(1);
  releases[0]?.();
});

test('a second start fails with an error if the first instance hangs', async () => {
  const killOther = await startOtherInstance();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // `setInterval` stays real and keeps firing the faked timers, because the patience timer only
  // starts at some point after the connection is opened. The test thus doesn't wait the full 5
  // seconds.
  const hurry = setInterval(() => vi.runOnlyPendingTimers(), 5);
  await expect(claimDataDir(DATA_DIR, [], ready)).rejects.toThrow('running already');
  clearInterval(hurry);
  await killOther();
});
