/*
 * Turns an organizer's action into a new clock or a refusal with its reason, without changing the
 * clock it was given. The stored clock is repaired first, then its state at the given time decides
 * which actions are allowed. Nothing ticks: starting, resuming and adding time work by choosing
 * the start instant and the length from which the remaining time is later computed.
 */
import { isWholeBetween } from '#shared/lib/numbers';
import { isRecord } from '#shared/lib/records';
import {
  clockState,
  ROUND_MINUTES_MAX,
  ROUND_MINUTES_MIN,
  type RoundClockState,
  roundMinutesOrNull,
  soundClock,
} from './round-clock';

export const ADD_MINUTES_MIN = 1;
export const ADD_MINUTES_MAX = 30;

const ROUND_SECONDS_MAX = ROUND_MINUTES_MAX * 60;
const ADD_SECONDS_MIN = ADD_MINUTES_MIN * 60;
const ADD_SECONDS_MAX = ADD_MINUTES_MAX * 60;

export type ClockAction =
  | { type: 'start' | 'pause' | 'resume' | 'reset' }
  | { type: 'add'; sec: number }
  | { type: 'set'; minutes: number };

export type ClockAnswer = { ok: true; clock: RoundClockState } | { ok: false; error: string };

/**
 * With both fields null the clock counts as idle, whatever it did before.
 */
const STOPPED = { startedAt: null, pausedRemainingSec: null };

/**
 * Applies an organizer's action to a round clock. Returns the new clock, or the reason why the action isn't allowed.
 */
export function applyClockAction(clock: RoundClockState, action: ClockAction, now: number): ClockAnswer {
  const before = soundClock(clock);
  // Must come before the switch: "start" stores this number as it is, and reading the clock later
  // couldn't tell when it began.
  if (!Number.isFinite(now)) return refuse('Invalid time');
  if (before.mode === 'external') return refuse('External timer mode has no clock');
  // The type doesn't protect against data from outside; reading the type of null would throw.
  if (!isRecord(action)) return refuse('Unknown clock action');

  const { state, remainingSec } = clockState(before, now);
  const change = (changes: Partial<RoundClockState>): ClockAnswer => ({
    ok: true,
    clock: { ...before, ...changes },
  });
  switch (action.type) {
    case 'start':
      return state === 'idle' ? change({ startedAt: now }) : refuse('Clock can only be started when idle');
    case 'pause':
      // Stores the seconds as shown, rounded up, so a pause can give back a fraction of a second.
      return state === 'running'
        ? change({ startedAt: null, pausedRemainingSec: remainingSec })
        : refuse('Clock can only be paused while running');
    case 'resume':
      return state === 'paused'
        ? change(runningWith(before.pausedRemainingSec ?? 0, before.durationSec, now))
        : refuse('Clock can only be resumed when paused');
    case 'add':
      return isWholeBetween(action.sec, ADD_SECONDS_MIN, ADD_SECONDS_MAX)
        ? addTime(before, action.sec, now)
        : refuse(`Add must be a whole number of seconds between ${ADD_SECONDS_MIN} and ${ADD_SECONDS_MAX}`);
    case 'set': {
      const minutes = roundMinutesOrNull(action.minutes);
      return minutes === null
        ? refuse(`Minutes must be a whole number from ${ROUND_MINUTES_MIN} to ${ROUND_MINUTES_MAX}`)
        : change({ ...STOPPED, durationSec: minutes * 60 });
    }
    case 'reset':
      return change(STOPPED);
    default:
      return refuse('Unknown clock action');
  }
}

function refuse(error: string): ClockAnswer {
  return { ok: false, error };
}

/**
 * Moves the start back by the time already used, so that the usual calculation yields the wanted
 * rest. With 1200 of 1800 seconds left, the clock counts as started 600 seconds before now.
 */
function runningWith(remainingSec: number, durationSec: number, now: number): Partial<RoundClockState> {
  return { startedAt: now - (durationSec - remainingSec) * 1000, pausedRemainingSec: null };
}

function addTime(clock: RoundClockState, sec: number, now: number): ClockAnswer {
  const { durationSec, pausedRemainingSec } = clock;
  // Comes before the check for the maximum, so a clock that has run out can get more time even at
  // full length. Its length grows only if it is shorter than the added time.
  if (clockState(clock, now).state === 'time') {
    const longer = Math.max(durationSec, sec);
    return { ok: true, clock: { ...clock, durationSec: longer, ...runningWith(sec, longer, now) } };
  }
  const room = ROUND_SECONDS_MAX - durationSec;
  if (room <= 0) return refuse('Round length is already at the maximum');
  const added = Math.min(sec, room);
  // A running clock gains time through its length alone, as its start stays. A paused one shows
  // its stored rest, so that must grow by the same amount.
  return {
    ok: true,
    clock: {
      ...clock,
      durationSec: durationSec + added,
      pausedRemainingSec: pausedRemainingSec === null ? null : pausedRemainingSec + added,
    },
  };
}
