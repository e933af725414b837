/*
 * Checks the replay store's playback, its handling of overlapping loads and the deletion of reels,
 * with faked answers and timers. The tests share one store, so the replay is closed after each.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { useReplayStore } from './replay-store';

const { getState } = useReplayStore;
/**
 * Events that hold just an id are enough, because playback depends on their number.
 */
const replayOf = (count: number) => ({
  metadata: { mode: '1v1', players: [] },
  events: Array.from({ length: count }, (_, index) => ({ id: `e${index}` })),
});
const at = () => [getState().currentEventIndex, getState().isPlaying];

beforeEach(() => vi.useFakeTimers());
// The replay is closed while the fake timers are still installed, so that its interval is cleared
// by the same clock that created it.
afterEach(() => {
  getState().closeReplay();
  vi.useRealTimers();
});

test('a replay plays to its last event, and continues from wherever the player has moved it', async () => {
  fakeService({ 'GET /api/games/g1/replay': replayOf(3) });
  await getState().loadReplay('g1');
  getState().play();
  // At 500 ms per event, two ticks lead from index 0 to 2. The third tick finds no further event
  // and pauses.
  vi.advanceTimersByTime(1000);
  expect(at()).toEqual([2, true]);
  vi.advanceTimersByTime(500);
  expect(at()).toEqual([2, false]);
  getState().play();
  getState().stepForward();
  expect(at()).toEqual([2, false]);

  getState().seekTo(-1);
  getState().play();
  vi.advanceTimersByTime(400);
  // The new speed restarts the interval at 500 / 4 = 125 ms, and the 400 ms already waited don't
  // count.
  getState().setSpeed(4);
  vi.advanceTimersByTime(124);
  expect(at()).toEqual([0, true]);
  vi.advanceTimersByTime(1);
  expect(at()).toEqual([1, true]);
  getState().seekTo(99);
  expect(at()).toEqual([2, true]);
  getState().stepBack();
  expect(at()).toEqual([1, false]);
});

// The first replay's answer is held back until the second has loaded; its 9 events must not
// replace the 2.
test('a late answer is ignored after another replay was opened', async () => {
  let answer = (_: object) => {};
  const late = new Promise<object>((resolve) => {
    answer = resolve;
  });
  fakeService({ 'GET /api/games/g1/replay': () => late, 'GET /api/games/g2/replay': replayOf(2) });
  const first = getState().loadReplay('g1');
  await getState().loadReplay('g2');
  answer(replayOf(9));
  await first;
  expect(getState()).toMatchObject({ replayLoading: false, events: { length: 2 } });
});

// A 404 counts as deleted, while a 500 keeps the reel and sets the error.
test.each([
  [204, [], null],
  [404, [], null],
  [500, ['r1'], 'Could not delete the reel.'],
])('after deleting a reel with the answer %i, the remaining reels are %j', async (status, left, error) => {
  fakeService({
    'GET /api/reels?playerId=p1': [{ id: 'r1', gameId: 'g1' }],
    'DELETE /api/reels/r1': status === 204 ? new Response(null, { status }) : refusal(status),
  });
  await getState().loadReels('p1');
  await getState().deleteReel('r1');
  expect(getState().reels?.map(({ id }) => id)).toEqual(left);
  expect(getState().error).toBe(error);
});
