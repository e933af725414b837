import { useEffect, useRef } from 'react';
import { useNavigate } from 'react-router';
import { ensureSafetyConsent } from '../../../safety/consent/consent-store';
import { useLiveTournamentStore } from '../live-tournament-store';

/** Opens the player's match once, as soon as both players are ready. */
export function useWayToTable(): void {
  const navigate = useNavigate();
  const matchId = useLiveTournamentStore((store) => store.myActiveMatch()?.id);
  const roomCode = useLiveTournamentStore(({ matchRoomCodes }) => matchRoomCodes[matchId ?? '']);
  const isApproved = useLiveTournamentStore((store) => store.isApprovedForMatch);
  const hasEntered = useLiveTournamentStore(({ enteredMatchId }) => enteredMatchId === matchId);
  /**
   * The match for which the consent was requested. If the player declines, they aren't asked again for the same match.
   */
  const askedFor = useRef<string | null>(null);

  useEffect(() => {
    if (!matchId || !roomCode || !isApproved || hasEntered || askedFor.current === matchId) return;
    askedFor.current = matchId;
    void ensureSafetyConsent().then((agreed) => {
      // Meanwhile the match may have ended, or the player may have left this page.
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
