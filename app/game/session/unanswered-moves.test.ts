/*
 * Tests `watchAnswers` on a fake connection that merely stores the listeners it is given. `say`,
 * `hear` and `lose` call them in place of a socket, and fake timers replace the waiting.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { watchAnswers } from './unanswered-moves';

const [ask, onSilence, onDoubt] = [vi.fn(), vi.fn(), vi.fn()];
/** What is listened for on the connection. */
const listeners: { said?: Listener; heard?: Listener; lost?: Listener } = {};
type Listener = (event: string) => void;
const say = (event: string) => listeners.said?.(event);
const hear = (event: string) => listeners.heard?.(event);
const lose = () => listeners.lost?.('disconnect');

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  const take = (name: keyof typeof listeners) => (listener: Listener) => {
    listeners[name] = listener;
  };
  const connection = {
    onAnyOutgoing: take('said'),
    onAny: take('heard'),
    on: (_event: string, listener: Listener) => take('lost')(listener),
    offAnyOutgoing() {},
    offAny() {},
    off() {},
  };
  // Vitest runs the returned function after the test, which stops the watcher and its timer.
  return watchAnswers(connection as never, { ask, onSilence, onDoubt });
});

test('moves that a lost connection took along are counted, whatever else had come in', () => {
  for (const move of ['game:end_turn', 'game:ping', 'game:tracker_set', 'game:tracker_set', 'game:chat'])
    say(move);
  for (const event of ['game:timer_expired', 'game:trackers', 'game:chat']) hear(event);
  lose();
  // The ping expects no answer, so four moves wait. 'game:trackers' and 'game:chat' settle one
  // each and the timer event none, which leaves the end of the turn and one tracker.
  expect(onDoubt.mock.calls).toEqual([[2]]);
  lose();
  expect(onDoubt).toHaveBeenCalledOnce();
});

test('a move that the room doesn’t answer has come through when the line works long after it', () => {
  say('game:start_timer');
  // Longer than the 3000 ms after which anything that comes in proves delivery.
  vi.advanceTimersByTime(3500);
  hear('game:ping');
  lose();
  expect(onDoubt).not.toHaveBeenCalled();
});

test('a room that answers nothing any more is asked, and then given up until it speaks', () => {
  say('game:tracker_set');
  // The room is asked at 4000 ms, and counts as silent at 8000.
  vi.advanceTimersByTime(5000);
  expect([ask.mock.calls.length, onSilence.mock.lastCall]).toEqual([1, undefined]);
  vi.advanceTimersByTime(5000);
  expect(onSilence).toHaveBeenLastCalledWith(true);
  hear('game:state');
  expect(onSilence).toHaveBeenLastCalledWith(false);
});
