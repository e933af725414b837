import { useEffect, useMemo, useState } from 'react';
import type { BroadcastState } from '#shared/bridge/protocol';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { isBroadcastWindow } from '../../core/device/which-window';
import { useGameStore } from '../session/game-store';
import { askForBroadcast } from './broadcast-link';
import { toBroadcastSnapshot } from './broadcast-snapshot';

/** What the overlay shows: in the broadcast window what was pushed to it, elsewhere the match in this window. */
export function useBroadcastState(): BroadcastState | null {
  const gameState = useGameStore((store) => store.gameState);
  const ownState = useMemo(() => toBroadcastSnapshot(gameState), [gameState]);
  const [pushed, setPushed] = useState<BroadcastState | null>(null);
  const isPushedTo = isBroadcastWindow();
  useEffect(() => {
    if (!isPushedTo) return;
    const stop = desktopBridge()?.onBroadcastState(setPushed);
    askForBroadcast();
    return stop;
  }, [isPushedTo]);
  return isPushedTo ? pushed : ownState;
}
