import { useEffect } from 'react';
import { useBoardCameraSlot } from '../../media/board-camera';
import { emitGame } from '../session/emit-game';
import { useGameStore } from '../session/game-store';

/** Tells the room how the player's own board camera stands. */
export function useCameraSettings(roomCode: string): void {
  const playerId = useGameStore((store) => store.myPlayerId);
  const isConnected = useGameStore((store) => store.isConnected);
  const slot = useBoardCameraSlot();
  const mirrored = slot?.mirrored ?? false;
  const flippedVertical = slot?.flippedVertical ?? false;
  useEffect(() => {
    if (roomCode && playerId && isConnected) {
      emitGame({ roomCode, playerId }, 'game:camera_settings', { mirrored, flippedVertical });
    }
  }, [roomCode, playerId, isConnected, mirrored, flippedVertical]);
}
