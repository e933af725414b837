import { finiteOrNull, isWholeBetween, numberOr } from '#shared/lib/numbers';
import { isOneOf, isRecord } from '#shared/lib/records';

export const ROUND_MINUTES_MIN = 5;
/** A week, for leagues. */
export const ROUND_MINUTES_MAX = 7 * 24 * 60;
export const DEFAULT_ROUND_MINUTES = 30;
export const EXTRA_TURNS_MIN = 0;
export const EXTRA_TURNS_MAX = 10;

export const TIMER_MODES = ['builtin', 'external'] as const;
/** The round clock runs in the system, or time is kept outside it. */
export type TimerMode = (typeof TIMER_MODES)[number];

/**
 * The clock of a round. Nothing ticks: what it shows follows from the instant at which it was started, so that it
 * is right again after any restart.
 */
export interface RoundClockState {
  mode: TimerMode;
  durationSec: number;
  /** Epoch milliseconds from which the whole round counts down; null while the clock is idle or paused. */
  startedAt: number | null;
  /** What was left when the clock was paused; null while it isn't. */
  pausedRemainingSec: number | null;
  /** Where it is missing the game decides. */
  extraTurns?: number;
}

export interface ClockStatus {
  /** "time" is when the round's time has run out. */
  state: 'external' | 'idle' | 'running' | 'paused' | 'time';
  remainingSec: number;
}

/** What is known of a round before it has a clock, or of a clock from elsewhere. */
export interface ClockOptions {
  roundMinutes?: unknown;
  extraTurns?: unknown;
  mode?: unknown;
}

/** The number when it is one of turns, else null: what is out of range is not brought into it. */
export function clampExtraTurns(value: unknown): number | null {
  return isWholeBetween(value, EXTRA_TURNS_MIN, EXTRA_TURNS_MAX) ? value : null;
}

export function normalizeTimerMode(value: unknown): TimerMode | null {
  return isOneOf(TIMER_MODES, value) ? value : null;
}

export function roundMinutesOrNull(value: unknown): number | null {
  return isWholeBetween(value, ROUND_MINUTES_MIN, ROUND_MINUTES_MAX) ? value : null;
}

export function defaultRoundClock(options?: ClockOptions | null): RoundClockState {
  const { roundMinutes, extraTurns, mode }: ClockOptions = options ?? {};
  return {
    mode: normalizeTimerMode(mode) ?? 'builtin',
    durationSec: (roundMinutesOrNull(roundMinutes) ?? DEFAULT_ROUND_MINUTES) * 60,
    startedAt: null,
    pausedRemainingSec: null,
    extraTurns: clampExtraTurns(extraTurns) ?? 0,
  };
}

/** The clock with the defaults in place of what is broken in it. */
export function soundClock(clock: RoundClockState): RoundClockState {
  const fallback = defaultRoundClock();
  if (!isRecord(clock)) return fallback;
  return {
    ...clock,
    mode: normalizeTimerMode(clock.mode) ?? fallback.mode,
    durationSec: numberOr(clock.durationSec, fallback.durationSec),
    startedAt: finiteOrNull(clock.startedAt),
    pausedRemainingSec: finiteOrNull(clock.pausedRemainingSec),
  };
}

/** What the clock shows at an instant. Seconds that have begun count as whole ones, as on any clock that counts down. */
export function clockState(clock: RoundClockState, now: number): ClockStatus {
  const { mode, durationSec, startedAt, pausedRemainingSec } = soundClock(clock);
  if (mode === 'external') return { state: 'external', remainingSec: durationSec };
  if (pausedRemainingSec !== null) {
    return { state: 'paused', remainingSec: Math.max(0, Math.ceil(pausedRemainingSec)) };
  }
  if (startedAt === null) return { state: 'idle', remainingSec: durationSec };

  const remaining = durationSec - (numberOr(now, startedAt) - startedAt) / 1000;
  if (remaining <= 0) return { state: 'time', remainingSec: 0 };
  // Another device's clock can be ahead of this one's, which must not lengthen the round.
  return { state: 'running', remainingSec: Math.min(durationSec, Math.ceil(remaining)) };
}
