import type { LiveRoundClock } from '#shared/api/live-tournament-events';
import { type ClockStatus, clockState } from '#shared/tournament/clock/round-clock';
import { useDeviceNow } from '../../../core/dom/use-now';
import { useLiveTournamentStore } from '../live-tournament-store';

/** What the round clock shows at the moment, by the service's time; null when none is known. */
export function useRoundClock(): (ClockStatus & { payload: LiveRoundClock }) | null {
  const payload = useLiveTournamentStore((store) => store.roundClock);
  const offset = useLiveTournamentStore((store) => store.clockOffsetMs);
  const now = useDeviceNow(payload !== null);
  return payload && { ...clockState(payload.clock, now + offset), payload };
}
