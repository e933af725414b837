import { useEffect } from 'react';
import { useLiveTournamentStore } from '../live-tournament-store';

/** The player has come to the table of their match, and isn't sent there again. */
export function useTournamentAtTable(roomCode: string): void {
  const matchId = useLiveTournamentStore(
    ({ matchRoomCodes }) => Object.keys(matchRoomCodes).find((id) => matchRoomCodes[id] === roomCode) ?? null,
  );
  useEffect(() => {
    if (matchId) useLiveTournamentStore.getState().enterMatch(matchId);
  }, [matchId]);
}
