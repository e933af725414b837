/*
 * Runs `openCamera` against fake cameras and fake timers. `use` starts one use and collects its
 * widths and problems in order, `pass` lets the camera start or retry, and `cameras.on()` then
 * shows which cameras are still running.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeCameras } from '../testing/fake-cameras';
import { openCamera } from './cameras';

const cameras = fakeCameras();

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  cameras.plug('c1');
});

const pass = (ms = 500) => vi.advanceTimersByTimeAsync(ms);

/** Opens the camera with this width, and records each delivered width and problem. */
function use(width: number) {
  const heard: (number | string)[] = [];
  const close = openCamera({
    deviceId: 'c1',
    picture: () => ({ width, height: width / 2, frameRate: 24 }),
    onTrack: (track) => heard.push(track.getSettings().width ?? 0),
    onProblem: (problem) => heard.push(problem),
  });
  return { heard, close };
}

test('a camera is reopened when a later use needs a larger picture', async () => {
  const face = use(320);
  const board = use(1280);
  await pass();
  expect(board.heard).toEqual([1280]);
  const sharper = use(1920);
  await pass();
  expect(sharper.heard).toEqual([1920]);
  // Needing 1920 after 1280 restarts the shared camera, so the board gets a second track, scaled
  // to its own 1280 again.
  expect(board.heard).toEqual([1280, 1280]);
  board.close();
  sharper.close();
  await pass();
  expect(cameras.on()).toEqual(['c1']);
  face.close();
  await pass();
  expect(cameras.on()).toEqual([]);
});

test('a camera that stops is reopened as soon as possible, and its users are told the problem meanwhile', async () => {
  const { heard, close } = use(1280);
  await pass();
  cameras.crash('c1');
  await pass();
  // The end of a track triggers a new start at once, without the retry delay, so 500 ms are
  // enough.
  expect(heard).toEqual([1280, 'missing', 1280]);

  cameras.plug();
  await pass(5000);
  cameras.fail('c1', 'NotReadableError');
  cameras.plug('c1');
  // A failed start is retried after 1000 ms, so 2000 ms include at least one new attempt.
  await pass(2000);
  expect(heard.at(-1)).toBe('busy');
  cameras.fail('c1');
  await pass(2000);
  expect(heard.at(-1)).toBe(1280);
  close();
  await pass();
  expect(cameras.on()).toEqual([]);
});

test('a camera that finishes starting after it was closed is turned off', async () => {
  const { heard, close } = use(1280);
  await pass(50);
  close();
  await pass();
  expect(heard).toEqual([]);
  expect(cameras.on()).toEqual([]);
});
