/*
 * Keeps a separate broadcast window supplied with snapshots of the match. Polling, a close event
 * and requests from the window tell whether it is open, and changes in the game store schedule
 * pushes while it is. Pushes are spaced out and skipped if the snapshot hasn't changed. New visual
 * effects bypass this and are forwarded directly. The function returned at the end stops the
 * timers and subscriptions.
 */
import { useEffect } from 'react';
import type { DesktopBridge } from '#shared/bridge/protocol';
import { deviceNow } from '#shared/lib/now';
import { startPolling } from '../../core/async/polling';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { broadcastEffect, broadcastMatch, onBroadcastAsked } from '../broadcast/broadcast-link';
import { toBroadcastSnapshot } from '../broadcast/broadcast-snapshot';
import { useGameStore } from '../session/game-store';
import { useVfxQueue } from '../session/vfx-queue';

const BROADCAST_OPEN_POLL_MS = 2000;
const BROADCAST_PUSH_MIN_INTERVAL_MS = 250;
const BROADCAST_FORCED_PUSH_MS = 1500;

/** Sends the state of the match to the broadcast window, which doesn't join the room itself. */
export function useBroadcastStatePush(): void {
  useEffect(() => {
    const bridge = desktopBridge();
    return bridge?.broadcast ? startBroadcastPush(bridge) : undefined;
  }, []);
}

function startBroadcastPush({ broadcast, pushBroadcastState }: DesktopBridge): () => void {
  let isOver = false;
  let isOpen = false;
  // Last snapshot sent, as JSON. Emptying it makes the next push go out even if nothing has
  // changed.
  let lastText = '';
  let lastPushAt = 0;
  let nextPush: ReturnType<typeof setTimeout> | undefined;
  let forcedPush: ReturnType<typeof setTimeout> | undefined;

  function push(): void {
    const { gameState } = useGameStore.getState();
    const state = toBroadcastSnapshot(gameState);
    if (!gameState || !state) return;
    // Comes before the comparison, because a new match can have the same snapshot as the last one
    // and must still be announced.
    broadcastMatch(gameState.roomCode);
    const text = JSON.stringify(state);
    if (text === lastText) return;
    lastText = text;
    lastPushAt = deviceNow();
    pushBroadcastState(state);
  }

  function pushSoon(): void {
    clearTimeout(nextPush);
    if (!isOpen) return;
    // Measured from the last push, so steady changes can't postpone it forever: after a push at
    // 6000 ms, changes at 6050 and 6100 both aim for 6250.
    nextPush = setTimeout(push, Math.max(0, lastPushAt + BROADCAST_PUSH_MIN_INTERVAL_MS - deviceNow()));
  }

  function pushAgain(): void {
    lastText = '';
    pushSoon();
  }

  function setOpen(isOpenNow: boolean): void {
    // A poll can still resolve after the cleanup, and must not start new timers then.
    if (isOver || isOpenNow === isOpen) return;
    isOpen = isOpenNow;
    clearTimeout(forcedPush);
    // On closing, this just cancels the waiting push and forgets the last text.
    pushAgain();
    // Push once more later, in case the page in the new window wasn't listening yet.
    if (isOpen) forcedPush = setTimeout(pushAgain, BROADCAST_FORCED_PUSH_MS);
  }

  const ends = [
    startPolling(() => void broadcast.isOpen().then(setOpen, () => {}), BROADCAST_OPEN_POLL_MS),
    broadcast.onClosed(() => setOpen(false)),
    onBroadcastAsked(() => {
      setOpen(true);
      // `setOpen` does nothing for a window already known to be open, for example after a reload,
      // so the push is requested separately.
      pushAgain();
    }),
    useGameStore.subscribe((now, before) => {
      if (now.gameState !== before.gameState) pushSoon();
    }),
    useVfxQueue.subscribe(({ queue }, before) => {
      // Compares with the previous queue, so an effect that stays queued is sent once.
      if (isOpen) for (const effect of queue) if (!before.queue.includes(effect)) broadcastEffect(effect);
    }),
  ];
  return () => {
    isOver = true;
    clearTimeout(nextPush);
    clearTimeout(forcedPush);
    for (const end of ends) end();
  };
}
