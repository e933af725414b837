import { useEffect } from 'react';
import {
  changeUnasked,
  chooseFirstCamera,
  pickBoardCameraSlot,
} from '../../media/camera-profiles/board-camera';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { emitGame } from '../session/emit-game';
import { useGameStore } from '../session/game-store';

/** Tells the room how the board camera is flipped, and selects the dice detection for the player's hero. */
export function useCameraSettings(roomCode: string): void {
  const playerId = useGameStore((store) => store.myPlayerId);
  const hasJoined = useGameStore((store) => store.gameState !== null);
  const slots = useMonitoringStore(({ profile }) => profile.cameras);
  const cameras = useMonitoringStore((store) => store.availableCameras);
  const heroSlug = useGameStore((store) => store.getMyPlayer()?.characterId);

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs again when a camera is plugged in during the match.
  useEffect(chooseFirstCamera, [cameras]);
  useEffect(() => {
    if (heroSlug) changeUnasked(() => useMonitoringStore.getState().setDiceCharacterId(heroSlug));
  }, [heroSlug]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `slots` triggers an update when the orientation of a camera changes.
  useEffect(() => {
    if (!roomCode || !playerId || !hasJoined) return;
    const slot = pickBoardCameraSlot(useMonitoringStore.getState().profile);
    const { mirrored = false, flippedVertical = false } = slot ?? {};
    emitGame({ roomCode, playerId }, 'game:camera_settings', { mirrored, flippedVertical });
  }, [roomCode, playerId, hasJoined, slots]);
}
