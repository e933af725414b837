/*
 * Turns the deadline of a phase into seconds and draws them as a shrinking ring. The hook supplies
 * the number, and the ring only displays what it is given.
 */
import { classNames } from '#shared/lib/class-names';
import { formatStopwatch } from '#shared/lib/clock-times';
import { secondsLeft } from '#shared/lib/dates';
import type { DraftPhase } from '#shared/lobby/draft-phases';
import { useServiceNow } from '../../core/dom/use-now';
import './draft.css';

/** The duration of each phase, for the full ring of the countdown. */
const DRAFT_PHASE_SECONDS: Readonly<Partial<Record<DraftPhase, number>>> = {
  ROSTER_SELECT: 60,
  BAN_PHASE: 20,
  ORDER_CHOICE: 15,
};
const USUAL_SECONDS = 30;
const URGENT_SECONDS = 5;
/**
 * The length of the circle with radius 52 below, about 326.7. It must change together with that
 * radius.
 */
const CIRCUMFERENCE = 2 * Math.PI * 52;

/** The seconds until the deadline. The service ends the phase, the client does nothing at 0. */
export function useTimeLeft(timerEndsAt: number | null): number {
  // Without a deadline the clock doesn't need to tick, and the time left is 0.
  const now = useServiceNow(timerEndsAt !== null, 250);
  return timerEndsAt === null ? 0 : secondsLeft(timerEndsAt - now);
}

export const isUrgent = (timeLeft: number) => timeLeft <= URGENT_SECONDS;

export function PhaseTimerRing({ phase, timeLeft }: { phase: DraftPhase; timeLeft: number }) {
  // With 10 seconds left in BAN_PHASE the share is 10 / 20 = 0.5. The limit of 1 keeps a longer
  // deadline from overfilling the ring.
  const share = Math.min(1, timeLeft / (DRAFT_PHASE_SECONDS[phase] ?? USUAL_SECONDS));
  return (
    <div
      className={classNames('qlmr-draft__ring', isUrgent(timeLeft) && 'is-urgent')}
      role="timer"
      aria-label="Phase time remaining"
    >
      <svg viewBox="0 0 120 120" aria-hidden="true">
        <circle cx="60" cy="60" r="52" />
        <circle cx="60" cy="60" r="52" strokeDasharray={`${share * CIRCUMFERENCE} ${CIRCUMFERENCE}`} />
      </svg>
      <strong>{formatStopwatch(timeLeft)}</strong>
    </div>
  );
}
