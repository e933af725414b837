/*
 * Turns unchecked timer data into the short text of a round clock. `timerText` normalises the
 * value, settles the cases of no timer and of a pause without a known remaining time, and passes
 * the rest to `clockReading`. That converts the timer to the fields of the round clock and asks
 * `clockState` for the state, which the switch puts into words.
 */
import { type DisplayTimer, normalizeDisplayTimer } from '#shared/displays/model/display-tournament';
import { formatTimer } from '#shared/lib/clock-times';
import { hostRule } from '#shared/lib/host-rule';
import { serviceNow } from '#shared/lib/now';
import { numberOr } from '#shared/lib/numbers';
import { installedModule } from '#shared/lib/qlmr';
import { type ClockStatus, clockState as ownClockState } from '#shared/tournament/clock/round-clock';

/** The host of the TV can install its own `roundClock` on the `QLMR` namespace, which is then used instead. */
const clockState = hostRule(
  () => installedModule<{ clockState: typeof ownClockState }>('roundClock').clockState,
  ownClockState,
);

function clockReading(timer: DisplayTimer, now: number): ClockStatus {
  const { mode, running, startedAt, pausedRemainingSec, durationMin, extraTurns } = timer;
  // A start time is passed on only while the clock runs; a stored remaining time takes precedence
  // over it.
  const clock = {
    mode,
    durationSec: Math.floor(durationMin * 60),
    startedAt: running && pausedRemainingSec === null ? startedAt : null,
    pausedRemainingSec,
    extraTurns,
  };
  return clockState(clock, now);
}

/** The text for a round clock on a TV. */
export function timerText(value: unknown, now?: unknown): string {
  const timer = normalizeDisplayTimer(value);
  if (!timer) return '';
  const { mode, running, startedAt, pausedRemainingSec, extraTurnsLabel } = timer;
  // This must come before `clockReading`, which drops the start time of a stopped timer, so the
  // state could no longer show that the round had begun.
  if (mode !== 'external' && pausedRemainingSec === null && !running && startedAt !== null) return 'Paused';

  const { state, remainingSec } = clockReading(timer, numberOr(now, serviceNow()));
  switch (state) {
    case 'external':
      return 'In progress';
    case 'paused':
      return `Paused ${formatTimer(remainingSec)}`;
    case 'time':
      // A label that already begins with "TIME" stands alone, to avoid saying it twice; "3 turns"
      // becomes "TIME — 3 turns".
      if (extraTurnsLabel === '' || extraTurnsLabel.startsWith('TIME')) return extraTurnsLabel || 'TIME';
      return `TIME — ${extraTurnsLabel}`;
    case 'idle':
      return 'Not started';
    case 'running':
      return formatTimer(remainingSec);
  }
}
