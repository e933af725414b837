/*
 * Tests the round clock with computed instants instead of real time, so no test has to wait. Each
 * case puts a clock and an action through one of two helpers: one returns the new clock and throws
 * if the action is refused, the other returns the reason for the refusal. What a clock shows is
 * then read at a chosen number of seconds after a common start.
 */
import { expect, test } from 'vitest';
import { applyClockAction, type ClockAction } from './clock-actions';
import { clockState, defaultRoundClock, type RoundClockState } from './round-clock';

const START = Date.UTC(2026, 2, 7, 18);
const seconds = (count: number) => START + count * 1000;

/**
 * Has the default length of 30 minutes, which is where the 1800 seconds in the expectations come
 * from.
 */
const idle = defaultRoundClock();
const running: RoundClockState = { ...idle, startedAt: START };

function after(clock: RoundClockState, action: ClockAction, now: number): RoundClockState {
  const answer = applyClockAction(clock, action, now);
  if (!answer.ok) throw new Error(answer.error);
  return answer.clock;
}

/**
 * The action is unknown here so that malformed ones, such as a bare string, can be passed as well.
 */
function refusal(clock: RoundClockState, action: unknown, now = START): string | null {
  const answer = applyClockAction(clock, action as ClockAction, now);
  return answer.ok ? null : answer.error;
}

// A start 60 seconds ahead would leave 1860 seconds and is capped at 1800. Parts of a second round
// up: 1799.9 shows as 1800, and 0.5 as 1, so 0 appears only together with "time".
test.each([
  [-60, 'running', 1800],
  [0.1, 'running', 1800],
  [1, 'running', 1799],
  [1799.5, 'running', 1],
  [1800, 'time', 0],
  [9999, 'time', 0],
])('%d seconds into the round the clock is %s with %i left', (elapsed, state, remainingSec) => {
  expect(clockState(running, seconds(elapsed))).toEqual({ state, remainingSec });
});

test('a paused clock keeps its remaining time, even after a restart', () => {
  // 1800 - 600.8 leaves 1199.2 seconds, which are stored rounded up as 1200.
  const paused = after(running, { type: 'pause' }, seconds(600.8));
  expect(paused).toEqual({ ...idle, pausedRemainingSec: 1200 });

  // The round trip through JSON stands in for saving and loading: the state has to survive as
  // plain data.
  const stored: RoundClockState = JSON.parse(JSON.stringify(paused));
  const nextDay = seconds(86_400);
  expect(clockState(stored, nextDay)).toEqual({ state: 'paused', remainingSec: 1200 });
  const resumed = after(stored, { type: 'resume' }, nextDay);
  expect(clockState(resumed, nextDay)).toEqual({ state: 'running', remainingSec: 1200 });
  expect(clockState(resumed, nextDay + 1_200_000).state).toBe('time');
});

test('time can be added in every state', () => {
  const add: ClockAction = { type: 'add', sec: 300 };
  expect(after(idle, add, START)).toEqual({ ...idle, durationSec: 2100 });
  // The start stays where it was and the length grows to 2100 seconds, so 1500 are left after 600.
  expect(clockState(after(running, add, seconds(600)), seconds(600)).remainingSec).toBe(1500);

  const paused = { ...idle, pausedRemainingSec: 10 };
  expect(after(paused, add, START)).toEqual({ ...idle, durationSec: 2100, pausedRemainingSec: 310 });

  // Once time is up, the added seconds count from now and not from the missed end: the start moves
  // to 1500 seconds before now, and the length stays the same.
  const revived = after(running, add, seconds(4000));
  expect(revived.durationSec).toBe(1800);
  expect(clockState(revived, seconds(4000))).toEqual({ state: 'running', remainingSec: 300 });

  // 1800 seconds don't fit into a length of 300, so here the length has to grow with them.
  const short = after({ ...running, durationSec: 300 }, { type: 'add', sec: 1800 }, seconds(400));
  expect(short.durationSec).toBe(1800);
  expect(clockState(short, seconds(400)).remainingSec).toBe(1800);
});

test("a round can't be longer than a week", () => {
  const almost = { ...idle, durationSec: 604_000 };
  // Only 800 of the 1800 seconds still fit, and these are added without a refusal.
  const full = after(almost, { type: 'add', sec: 1800 }, START);
  expect(full.durationSec).toBe(604_800);
  expect(refusal(full, { type: 'add', sec: 60 })).toBe('Round length is already at the maximum');
});

test('setting or resetting the clock stops it', () => {
  expect(after(running, { type: 'set', minutes: 45 }, seconds(9))).toEqual({ ...idle, durationSec: 2700 });
  expect(after({ ...idle, pausedRemainingSec: 9 }, { type: 'reset' }, START)).toEqual(idle);
});

const ADD = 'Add must be a whole number of seconds between 60 and 1800';
const MINUTES = 'Minutes must be a whole number from 5 to 10080';
const NOT_IDLE = 'Clock can only be started when idle';

// The second row shows that a clock that has run out isn't idle either: it needs a reset before it
// can start again.
test.each([
  [running, { type: 'start' }, START, NOT_IDLE],
  [running, { type: 'start' }, seconds(1800), NOT_IDLE],
  [idle, { type: 'pause' }, START, 'Clock can only be paused while running'],
  [running, { type: 'resume' }, START, 'Clock can only be resumed when paused'],
  [idle, { type: 'add', sec: 59 }, START, ADD],
  [idle, { type: 'add', sec: 90.5 }, START, ADD],
  [idle, { type: 'set', minutes: 10_081 }, START, MINUTES],
  [idle, { type: 'stop' }, START, 'Unknown clock action'],
  [idle, 'start', START, 'Unknown clock action'],
  [{ ...idle, mode: 'external' as const }, { type: 'reset' }, START, 'External timer mode has no clock'],
  [idle, { type: 'start' }, Number.NaN, 'Invalid time'],
])('%j refuses %j', (clock, action, now, error) => {
  expect(refusal(clock, action, now)).toBe(error);
});
