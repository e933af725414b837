import { useEffect } from 'react';
import { useLiveTournamentStore } from '../live-tournament-store';

/** Marks the match as entered, so that the tournament's page doesn't open it again. */
export function useTournamentAtTable(roomCode: string): void {
  const matchId = useLiveTournamentStore(
    ({ matchRoomCodes }) => Object.keys(matchRoomCodes).find((id) => matchRoomCodes[id] === roomCode) ?? null,
  );
  useEffect(() => {
    if (matchId) useLiveTournamentStore.getState().enterMatch(matchId);
  }, [matchId]);
}
