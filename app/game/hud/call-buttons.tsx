/*
 * Renders the buttons that call for the opponent's attention. The timer button is drawn from three
 * values in the game store: who started the running timer, when one was last used and who the
 * player is. The ping button keeps no state here.
 */
import type { ReactNode } from 'react';
import { SECOND_MS } from '#shared/lib/dates';
import { useDeviceNow } from '../../core/dom/use-now';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { GAME_TIMER_COOLDOWN_MS } from '../session/game-commands';
import { useGameStore } from '../session/game-store';

/** The timer and ping buttons, which call for the opponent's attention. `children` go between them. */
export function CallButtons({ children }: { children?: ReactNode }) {
  return (
    <>
      <TimerButton />
      {children}
      <PingButton />
    </>
  );
}

function PingButton() {
  return (
    <button
      type="button"
      className="qlmr-btn"
      data-accent="magenta"
      title="Ping opponent"
      onClick={onFirstClick(useGameStore.getState().sendPing)}
    >
      Ping
    </button>
  );
}

function TimerButton() {
  const timerState = useGameStore((store) => store.timerState);
  const timerLastUsedAt = useGameStore((store) => store.timerLastUsedAt);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const { startTimer, stopTimer } = useGameStore.getState();
  // Asks for a fresh time every 5 seconds once a timer has been used. Without new renders the
  // button would stay disabled after the cooldown, so it may become available a few seconds late.
  const now = useDeviceNow(timerLastUsedAt > 0, 5 * SECOND_MS);
  // Only the player who started the timer gets the stop button. For the other one a running timer
  // disables the start button below.
  if (timerState?.startedBy === myPlayerId) {
    return (
      <button type="button" className="qlmr-btn" data-accent="gold" title="Stop timer" onClick={stopTimer}>
        Stop
      </button>
    );
  }
  const isCoolingDown = now - timerLastUsedAt < GAME_TIMER_COOLDOWN_MS;
  // The cooldown is named first if a timer is also running.
  const title = isCoolingDown ? 'Timer on cooldown (5 min)' : timerState ? 'Timer active' : 'Start 90s timer';
  return (
    <button
      type="button"
      className="qlmr-btn"
      data-accent="gold"
      title={title}
      disabled={timerState !== null || isCoolingDown}
      onClick={startTimer}
    >
      Timer
    </button>
  );
}
