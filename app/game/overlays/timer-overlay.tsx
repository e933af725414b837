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
  /** For whoever may stop it: the whole panel beneath takes the click then. */
  onStop?: () => void;
}

/** Counts down over the panel that it stands in, until one player responds to another. */
export function TimerOverlay(props: TimerOverlayProps) {
  // Another timer starts from the moment that it comes.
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
