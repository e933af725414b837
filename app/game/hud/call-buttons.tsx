import { GAME_TIMER_COOLDOWN_MS } from '../session/game-commands';
import { useGameStore } from '../session/game-store';

/** How a player gets the other's attention. */
export function CallButtons() {
  return (
    <>
      <TimerButton />
      <button
        type="button"
        className="qlmr-btn"
        title="Ping opponent"
        onClick={useGameStore.getState().sendPing}
      >
        Ping
      </button>
    </>
  );
}

function TimerButton() {
  const { timerState, timerLastUsedAt, myPlayerId } = useGameStore();
  const { startTimer, stopTimer } = useGameStore.getState();
  if (timerState?.startedBy === myPlayerId) {
    return (
      <button type="button" className="qlmr-btn" title="Stop timer" onClick={stopTimer}>
        Stop
      </button>
    );
  }
  const isCoolingDown = Date.now() - timerLastUsedAt < GAME_TIMER_COOLDOWN_MS;
  const title = timerState ? 'Timer active' : isCoolingDown ? 'Timer on cooldown (5 min)' : 'Start 90s timer';
  return (
    <button
      type="button"
      className="qlmr-btn"
      title={title}
      disabled={timerState !== null || isCoolingDown}
      onClick={startTimer}
    >
      Timer
    </button>
  );
}
