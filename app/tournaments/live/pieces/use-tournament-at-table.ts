import { useEffect } from 'react';
import { tournamentCodeFromRoomCode } from '#shared/tournament/live-tournaments';
import { useLiveTournamentStore } from '../live-tournament-store';

/** Keeps in touch with the tournament from the table of a match, where the page may have been loaded anew. */
export function useTournamentAtTable(roomCode: string): void {
  const isOfTournament = tournamentCodeFromRoomCode(roomCode) !== null;
  const matchId = useLiveTournamentStore(
    ({ matchRoomCodes }) => Object.keys(matchRoomCodes).find((id) => matchRoomCodes[id] === roomCode) ?? null,
  );
  useEffect(() => {
    if (isOfTournament) useLiveTournamentStore.getState().connect();
  }, [isOfTournament]);
  useEffect(() => {
    if (matchId) useLiveTournamentStore.getState().enterMatch(matchId);
  }, [matchId]);
}
