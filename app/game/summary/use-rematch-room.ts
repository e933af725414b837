import { useEffect } from 'react';
import { useNavigate } from 'react-router';
import { isSafeRoomCode } from '#shared/api/live-game';
import { useGameStore } from '../session/game-store';

/** Opens the room of the rematch once all players have agreed. */
export function useRematchRoom(): void {
  const navigate = useNavigate();
  const newRoomCode = useGameStore(({ rematchStatus }) =>
    rematchStatus?.ready ? rematchStatus.newRoomCode : undefined,
  );
  useEffect(() => {
    if (!isSafeRoomCode(newRoomCode)) return;
    useGameStore.getState().leaveGame();
    // `replace`, because Back would return here and redirect again.
    navigate(`/game/${newRoomCode}`, { replace: true });
  }, [newRoomCode, navigate]);
}
