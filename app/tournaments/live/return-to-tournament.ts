import type { PlayerProfile } from '../../core/profile/player-profile';
import { useLiveTournamentStore } from './live-tournament-store';

/** Lets somebody back in who has lost the tournament from sight, as when the client was restarted during a match. */
export function returnToTournament(code: string, { id: playerId, displayName }: PlayerProfile): void {
  const { tournament, connect, joinTournament } = useLiveTournamentStore.getState();
  connect();
  // The service knows which heroes they have brought.
  if (tournament?.code !== code) joinTournament({ code, playerId, displayName, characterPool: [] });
}
