import { useEffect, useRef } from 'react';
import { useNavigate } from 'react-router';
import { ensureSafetyConsent } from '../../../safety/consent/consent-store';
import { useLiveTournamentStore } from '../live-tournament-store';

/** Brings the player to the table of their match once, as soon as both players are ready. */
export function useWayToTable(): void {
  const navigate = useNavigate();
  const matchId = useLiveTournamentStore((store) => store.myActiveMatch()?.id);
  const roomCode = useLiveTournamentStore(({ matchRoomCodes }) => matchRoomCodes[matchId ?? '']);
  const isApproved = useLiveTournamentStore((store) => store.isApprovedForMatch);
  const hasEntered = useLiveTournamentStore(({ enteredMatchId }) => enteredMatchId === matchId);
  /** Whoever doesn't agree to safety captures is asked once for each match. */
  const askedFor = useRef<string | null>(null);

  useEffect(() => {
    if (!matchId || !roomCode || !isApproved || hasEntered || askedFor.current === matchId) return;
    askedFor.current = matchId;
    void ensureSafetyConsent().then((agreed) => {
      // The match may be over by then, or the player elsewhere.
      const { myActiveMatch, enterMatch } = useLiveTournamentStore.getState();
      if (!agreed || askedFor.current !== matchId || myActiveMatch()?.id !== matchId) return;
      enterMatch(matchId);
      navigate(`/game/${encodeURIComponent(roomCode)}`);
    });
  }, [matchId, roomCode, isApproved, hasEntered, navigate]);

  useEffect(
    () => () => {
      askedFor.current = null;
    },
    [],
  );
}
