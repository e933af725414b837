/*
 * Runs the broadcast hook on a fake clock against a stubbed desktop bridge and records when each
 * state is pushed. The tests set the `isOpen` flag for the polls to find, change the game store
 * and then let time pass. The expected times follow from the intervals in `broadcast-push.ts`:
 * 2000 ms between polls, 250 ms between pushes and 1500 ms until the repeated push.
 */
import { act } from 'react';
import { parse } from 'valibot';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GameState } from '#shared/api/game-state';
import type { BroadcastState } from '#shared/bridge/protocol';
import { render } from '../../core/testing/render';
import { useGameStore } from '../session/game-store';
import { useBroadcastStatePush } from './broadcast-push';

/**
 * Far from 0, because the hook starts with a last push at time 0 and would otherwise hold back the
 * first one for 250 ms.
 */
const START = 1_000_000;

let isOpen = false;
/** Time and turn number of each pushed state. */
let pushed: [at: number, turn: number][] = [];
/**
 * Returns an empty function as the unsubscriber; a test fetches the registered callback from the
 * mock's calls.
 */
const onClosed = vi.fn((_: () => void) => () => {});
const bridge = {
  broadcast: { isOpen: async () => isOpen, onClosed },
  // Times are relative to `START` and rounded to 10 ms, so a difference of a millisecond doesn't
  // matter.
  pushBroadcastState: ({ turnNumber }: BroadcastState) =>
    pushed.push([10 * Math.round((Date.now() - START) / 10), turnNumber]),
};

function Match() {
  useBroadcastStatePush();
  return null;
}

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
const turn = (turnNumber: number, more = {}) =>
  useGameStore.setState({ gameState: parse(GameState, { roomCode: 'HERO', turnNumber, ...more }) });

beforeEach(() => {
  vi.useFakeTimers({ now: START });
  vi.stubGlobal('desktopBridge', bridge);
  isOpen = false;
  pushed = [];
});
afterEach(() => {
  useGameStore.setState({ gameState: null });
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('an open broadcast window gets the state at once, again after its page has loaded, and then each change', async () => {
  turn(1);
  render(<Match />);
  await pass(1000);
  expect(pushed).toEqual([]);
  // The poll at 2000 ms notices the window, and the repeated push follows at 3500.
  isOpen = true;
  await pass(5000);
  expect(pushed).toEqual([
    [2000, 1],
    [3500, 1],
  ]);

  // The last push is long past at 6000 ms, so turn 2 goes out at once. Turns 3 and 4 arrive within
  // the next 250 ms and share the push at 6250, which carries the newer one.
  turn(2);
  await pass(50);
  turn(3);
  await pass(50);
  turn(4);
  await pass(1000);
  // The health log isn't part of the pushed state, so this causes no push.
  turn(4, { healthChangeLog: [{ id: 'h1', type: 'heal' }] });
  await pass(1000);
  expect(pushed.slice(2)).toEqual([
    [6000, 2],
    [6250, 4],
  ]);
});

test('the broadcast window is told about a new match even if its state equals the last one', async () => {
  const tell = vi.spyOn(BroadcastChannel.prototype, 'postMessage');
  isOpen = true;
  turn(1);
  render(<Match />);
  await pass(5000);
  turn(1, { roomCode: 'NEXT' });
  await pass(1000);
  expect(tell.mock.calls[0]).toEqual([{ roomCode: 'HERO' }]);
  expect(tell.mock.lastCall).toEqual([{ roomCode: 'NEXT' }]);
});

test('nothing is pushed after the broadcast window has closed, and a new one gets the state again', async () => {
  turn(1);
  isOpen = true;
  const { redraw } = render(<Match />);
  await pass(1000);
  isOpen = false;
  // Closing also cancels the repeated push that was due at 1500 ms.
  onClosed.mock.lastCall?.[0]();
  turn(2);
  await pass(3000);
  expect(pushed).toEqual([[0, 1]]);
  isOpen = true;
  await pass(4000);
  expect(pushed.slice(1)).toEqual([
    [6000, 2],
    [7500, 2],
  ]);
  // Unmounts the hook, after which the change to turn 3 must not be pushed.
  redraw(null);
  turn(3);
  await pass(3000);
  expect(pushed).toHaveLength(3);
});
