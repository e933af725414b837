/*
 * Gives callers one `state` and `roomCode` pair, whichever window they run in. The broadcast
 * window subscribes to pushes and then asks for the current broadcast; other windows derive the
 * pair from their own game store.
 */
import { useEffect, useMemo, useState } from 'react';
import type { BroadcastState } from '#shared/bridge/protocol';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { isBroadcastWindow } from '../../core/device/which-window';
import { useGameStore } from '../session/game-store';
import { askForBroadcast, onBroadcastMatch } from './broadcast-link';
import { toBroadcastSnapshot } from './broadcast-snapshot';

interface OnAir {
  /**
   * Null in the broadcast window until the first push arrives.
   */
  state: BroadcastState | null;
  roomCode: string | undefined;
}

/**
 * The match that the overlay shows: in the broadcast window the state pushed to it, in any other window the match of
 * `useGameStore`.
 */
export function useBroadcastState(): OnAir {
  const gameState = useGameStore((store) => store.gameState);
  // Computed in both kinds of window, because hooks can't be called conditionally. The memo gives
  // the same snapshot object until `gameState` changes.
  const ownState = useMemo(() => toBroadcastSnapshot(gameState), [gameState]);
  const [pushed, setPushed] = useState<BroadcastState | null>(null);
  const [pushedRoom, setPushedRoom] = useState<string>();
  const isPushedTo = isBroadcastWindow();
  useEffect(() => {
    if (!isPushedTo) return;
    const stopHearing = onBroadcastMatch(setPushedRoom);
    const stop = desktopBridge()?.onBroadcastState(setPushed);
    // Comes after both subscriptions, as an answer that arrived before them would be missed.
    askForBroadcast();
    return () => {
      stopHearing();
      // Without a desktop bridge there was no subscription, so there may be nothing to stop.
      stop?.();
    };
  }, [isPushedTo]);
  return isPushedTo
    ? { state: pushed, roomCode: pushedRoom }
    : { state: ownState, roomCode: gameState?.roomCode };
}
