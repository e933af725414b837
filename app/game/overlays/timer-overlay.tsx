import { classNames } from '#shared/lib/class-names';
import { SECOND_MS } from '#shared/lib/dates';
import { useServiceNow } from '../../core/dom/use-now';
import { formatCountdown } from '../../core/live-game/countdown';
import type { TimerState } from '../session/game-room-state';
import './timer-overlay.css';

const URGENT_MS = 15 * SECOND_MS;

interface TimerOverlayProps {
  timerState: TimerState;
  isTargetingMe: boolean;
  /** Only passed to players who may stop the timer. The whole overlay becomes the button. */
  onStop?: () => void;
}

/** A countdown over the parent element, which one player starts to hurry another. */
export function TimerOverlay(props: TimerOverlayProps) {
  // Remounted for each new timer, so that its countdown starts at the current time, not at the last tick.
  return <Countdown key={props.timerState.endsAt} {...props} />;
}

function Countdown({ timerState, isTargetingMe, onStop }: TimerOverlayProps) {
  const left = timerState.endsAt - useServiceNow(true, SECOND_MS / 2);
  if (left <= 0) return null;
  const card = (
    <span className={classNames('qlmr-timer__card', left <= URGENT_MS && 'is-urgent')}>
      <span>{isTargetingMe ? 'Respond or forfeit!' : 'Timer Active'}</span>
      <strong>{formatCountdown(left)}</strong>
      {onStop && <small>Click to stop timer</small>}
    </span>
  );
  return onStop ? (
    <button type="button" className="qlmr-timer" onClick={() => onStop()}>
      {card}
    </button>
  ) : (
    <div className="qlmr-timer">{card}</div>
  );
}
