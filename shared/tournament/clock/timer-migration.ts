import { toEpochMs } from '#shared/lib/dates';
import { clamp, finiteOrNull, isWholeNumber, numberOr } from '#shared/lib/numbers';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import {
  type ClockOptions,
  clampExtraTurns,
  DEFAULT_ROUND_MINUTES,
  defaultRoundClock,
  normalizeTimerMode,
  ROUND_MINUTES_MAX,
  ROUND_MINUTES_MIN,
  type RoundClockState,
  roundMinutesOrNull,
} from './round-clock';

/** Reads a stored round clock. Older records contain a timer instead, which is converted. */
export function migrateTimer(record: unknown, options?: ClockOptions | null): RoundClockState {
  if (!isRecord(record)) return defaultRoundClock(options);
  return 'durationSec' in record ? soundStored(record, options) : clockOfTimer(record, options);
}

function soundStored(record: UnknownRecord, options?: ClockOptions | null): RoundClockState {
  const fallback = defaultRoundClock(options);
  const durationSec = isWholeNumber(record.durationSec)
    ? clamp(record.durationSec, ROUND_MINUTES_MIN * 60, ROUND_MINUTES_MAX * 60)
    : fallback.durationSec;
  const paused = finiteOrNull(record.pausedRemainingSec);
  const isPaused = paused !== null && paused >= 0;
  return {
    mode: normalizeTimerMode(options?.mode) ?? normalizeTimerMode(record.mode) ?? 'builtin',
    durationSec,
    startedAt: isPaused ? null : instantOf(record.startedAt),
    pausedRemainingSec: isPaused ? Math.min(paused, durationSec) : null,
    extraTurns: clampExtraTurns(options?.extraTurns) ?? clampExtraTurns(record.extraTurns) ?? 0,
  };
}

function clockOfTimer(
  { duration, running, startedAt }: UnknownRecord,
  options?: ClockOptions | null,
): RoundClockState {
  const given = numberOr(duration, DEFAULT_ROUND_MINUTES);
  // 30 minutes was the default of old timers, so nobody has chosen it: use the format's length instead.
  const formatMinutes = given === DEFAULT_ROUND_MINUTES ? roundMinutesOrNull(options?.roundMinutes) : null;
  const minutes = formatMinutes ?? clamp(Math.round(given), ROUND_MINUTES_MIN, ROUND_MINUTES_MAX);
  return {
    ...defaultRoundClock(options),
    durationSec: minutes * 60,
    startedAt: running === true ? instantOf(startedAt) : null,
  };
}

/** Converts an instant that was stored as a number or text to epoch milliseconds. */
function instantOf(value: unknown): number | null {
  const time = numberOr(value, toEpochMs(textOf(value)));
  return time > 0 ? time : null;
}
