import { useEffect } from 'react';
import { useNavigate } from 'react-router';
import { isSafeRoomCode } from '#shared/api/live-game';
import { useGameStore } from '../session/game-store';

/** Takes the player along as soon as everybody has agreed to play again. */
export function useRematchRoom(): void {
  const navigate = useNavigate();
  const newRoomCode = useGameStore(({ rematchStatus }) =>
    rematchStatus?.ready ? rematchStatus.newRoomCode : undefined,
  );
  useEffect(() => {
    if (!isSafeRoomCode(newRoomCode)) return;
    useGameStore.getState().leaveGame();
    // Back would come here, and be led on again.
    navigate(`/game/${newRoomCode}`, { replace: true });
  }, [newRoomCode, navigate]);
}
