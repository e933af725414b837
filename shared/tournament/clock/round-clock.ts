import { finiteOrNull, isWholeBetween, numberOr } from '#shared/lib/numbers';
import { isOneOf, isRecord } from '#shared/lib/records';

export const ROUND_MINUTES_MIN = 5;
/** A week, for leagues. */
export const ROUND_MINUTES_MAX = 7 * 24 * 60;
export const DEFAULT_ROUND_MINUTES = 30;
export const EXTRA_TURNS_MIN = 0;
export const EXTRA_TURNS_MAX = 10;

export const TIMER_MODES = ['builtin', 'external'] as const;
/** The clock runs in the system ("builtin"), or the organizers use their own ("external"). */
export type TimerMode = (typeof TIMER_MODES)[number];

/** A round clock. It stores when it was started instead of counting, so it is still correct after a restart. */
export interface RoundClockState {
  mode: TimerMode;
  durationSec: number;
  /** Epoch milliseconds at which the full duration started to count down; null while the clock is idle or paused. */
  startedAt: number | null;
  /** The remaining time when the clock was paused; null while it isn't. */
  pausedRemainingSec: number | null;
  /** Without it the game's own rule applies. */
  extraTurns?: number;
}

export interface ClockStatus {
  /** "time" means that the time is up. */
  state: 'external' | 'idle' | 'running' | 'paused' | 'time';
  remainingSec: number;
}

/** Settings for a new clock, or for the conversion of a stored one. */
export interface ClockOptions {
  roundMinutes?: unknown;
  extraTurns?: unknown;
  mode?: unknown;
}

/** The number if it is valid, else null. Values out of range aren't adjusted. */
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

/** Replaces broken fields with defaults. */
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

/** What the clock shows at this time. Seconds are rounded up, as usual for a countdown. */
export function clockState(clock: RoundClockState, now: number): ClockStatus {
  const { mode, durationSec, startedAt, pausedRemainingSec } = soundClock(clock);
  if (mode === 'external') return { state: 'external', remainingSec: durationSec };
  if (pausedRemainingSec !== null) {
    return { state: 'paused', remainingSec: Math.max(0, Math.ceil(pausedRemainingSec)) };
  }
  if (startedAt === null) return { state: 'idle', remainingSec: durationSec };

  const remaining = durationSec - (numberOr(now, startedAt) - startedAt) / 1000;
  if (remaining <= 0) return { state: 'time', remainingSec: 0 };
  // The clock may have been started on a device whose time is ahead; that must not lengthen the round.
  return { state: 'running', remainingSec: Math.min(durationSec, Math.ceil(remaining)) };
}
