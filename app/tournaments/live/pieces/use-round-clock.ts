import type { LiveRoundClock } from '#shared/api/live-tournament-events';
import { type ClockStatus, clockState } from '#shared/tournament/clock/round-clock';
import { useDeviceNow } from '../../../core/dom/use-now';
import { useLiveTournamentStore } from '../live-tournament-store';

/** The current state of the round's clock by the service's time, or null if there is no clock. */
export function useRoundClock(): (ClockStatus & { payload: LiveRoundClock }) | null {
  const payload = useLiveTournamentStore((store) => store.roundClock);
  const offset = useLiveTournamentStore((store) => store.clockOffsetMs);
  const now = useDeviceNow(payload !== null);
  return payload && { ...clockState(payload.clock, now + offset), payload };
}
