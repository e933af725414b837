/*
 * Handles the orientation of board pictures on both sides. The viewer's own flips are kept on this
 * device and never sent, while the flips of the player's own camera go to the room.
 * `cameraTransform` combines the two kinds into one CSS value.
 */
import { useEffect, useState } from 'react';
import { flag, type Read, read, record } from '#shared/lib/reading';
import { storedJson } from '../../core/device/stored-value';
import { useBoardCameraSlot } from '../../media/board-camera';
import { emitGame } from '../session/emit-game';
import { useGameStore } from '../session/game-store';
import type { CameraSettings } from './table-store';

/**
 * Checks stored data at run time; the type of the same name is derived from it.
 */
const OpponentView = record({ mirrored: flag, flippedVertical: flag, rotated180: flag });

/** How this player turns the opponent's picture, for their own eyes only. */
export type OpponentView = Read<typeof OpponentView>;

const AS_IT_COMES: OpponentView = { mirrored: false, flippedVertical: false, rotated180: false };

/**
 * Stored data that doesn't fit the record counts as no flips at all.
 */
const storedView = storedJson<OpponentView>('qlmr_opponent_view_transform', (found) => {
  const { success, output } = read(OpponentView, found);
  return success ? output : AS_IT_COMES;
});

export function useOpponentView(): [OpponentView, (flag: keyof OpponentView) => void] {
  // `read` is passed uncalled, so React reads the storage only for the first render.
  const [view, setView] = useState(storedView.read);
  return [
    view,
    (changed) => {
      const next = { ...view, [changed]: !view[changed] };
      setView(next);
      storedView.write(next);
    },
  ];
}

/** As CSS; undefined when nothing turns the picture. */
export function cameraTransform({ mirrored, flippedVertical }: CameraSettings, view = AS_IT_COMES) {
  // Flips by the sender and the viewer add up: if both mirror, 'scaleX(-1) scaleX(-1)' shows the
  // picture unmirrored again.
  const turns = [
    mirrored && 'scaleX(-1)',
    flippedVertical && 'scaleY(-1)',
    view.mirrored && 'scaleX(-1)',
    view.flippedVertical && 'scaleY(-1)',
    view.rotated180 && 'rotate(180deg)',
  ];
  return turns.filter(Boolean).join(' ') || undefined;
}

/** Tells the room how the player's own board camera stands. */
export function useCameraSettings(roomCode: string): void {
  const playerId = useGameStore((store) => store.myPlayerId);
  const isConnected = useGameStore((store) => store.isConnected);
  const slot = useBoardCameraSlot();
  // Plain booleans as dependencies: a new slot object with the same flips sends nothing.
  const mirrored = slot?.mirrored ?? false;
  const flippedVertical = slot?.flippedVertical ?? false;

  // `isConnected` is a dependency so that the settings are sent again after an outage.
  useEffect(() => {
    if (roomCode && playerId && isConnected) {
      emitGame({ roomCode, playerId }, 'game:camera_settings', { mirrored, flippedVertical });
    }
  }, [roomCode, playerId, isConnected, mirrored, flippedVertical]);
}
