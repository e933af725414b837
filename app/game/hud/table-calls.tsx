/*
 * Takes the running timer and the latest ping from the game store and draws an overlay for each.
 * Both can show at once.
 */
import { PingOverlay } from '../overlays/ping-overlay';
import { TimerOverlay } from '../overlays/timer-overlay';
import { useGameStore } from '../session/game-store';

/** Timers and pings from other players, drawn over the parent element. */
export function TableCalls() {
  const timerState = useGameStore((store) => store.timerState);
  const incomingPing = useGameStore((store) => store.incomingPing);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const { stopTimer } = useGameStore.getState();
  const isTargetingMe = timerState?.targetId === myPlayerId;
  // Only the targeted player and the one who started the timer get `onStop`. For others it stays
  // undefined, and the overlay isn't clickable.
  const mayStop = isTargetingMe || timerState?.startedBy === myPlayerId;
  return (
    <>
      {timerState && (
        <TimerOverlay {...{ timerState, isTargetingMe }} onStop={mayStop ? stopTimer : undefined} />
      )}
      {incomingPing && incomingPing.from !== myPlayerId && <PingOverlay ping={incomingPing} />}
    </>
  );
}
