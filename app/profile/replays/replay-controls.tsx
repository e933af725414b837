/*
 * Shows where playback stands and passes the player's input on to the replay store. The component
 * keeps no state of its own: buttons and bar call store actions, and the changed position, speed
 * or playing flag comes back through the selectors. Indexes are zero-based in the store and shown
 * from one.
 */
import type { MouseEvent } from 'react';
import { roundTo } from '#shared/lib/numbers';
import { TurnButton } from '../../core/kit/buttons/turn-button';
import { styleVariables } from '../../core/kit/style-variables';
import { REPLAY_SPEEDS, useReplayStore } from './replay-store';
import { turnText } from './turn-text';
import './replay-controls.css';

/** The playback controls and the current position. */
export function ReplayControls() {
  const events = useReplayStore((store) => store.events);
  const currentEventIndex = useReplayStore((store) => store.currentEventIndex);
  const isPlaying = useReplayStore((store) => store.isPlaying);
  const playbackSpeed = useReplayStore((store) => store.playbackSpeed);
  const { play, pause, stepForward, stepBack, setSpeed } = useReplayStore.getState();
  // Undefined while there are no events; the text then falls back to turn 0 without a phase.
  const event = events[currentEventIndex];
  // Without events this is -1, so Play and Step forward count as at the end, because 0 >= -1.
  const last = events.length - 1;
  return (
    <section className="qlmr-replay-controls" aria-label="Playback">
      <p>
        <b>
          Event {events.length > 0 ? currentEventIndex + 1 : 0} / {events.length}
        </b>
        <span>{turnText(event ?? { turnNumber: 0, phase: '' })}</span>
      </p>
      <PositionBar position={last > 0 ? currentEventIndex / last : 0} last={last} />
      <div className="qlmr-replay-controls__buttons">
        <TurnButton aria-label="Step back" isAtEnd={currentEventIndex === 0} onTurn={stepBack}>
          ‹
        </TurnButton>
        <TurnButton
          className="qlmr-btn qlmr-btn--primary"
          isAtEnd={!isPlaying && currentEventIndex >= last}
          onTurn={isPlaying ? pause : play}
        >
          {isPlaying ? 'Pause' : 'Play'}
        </TurnButton>
        <TurnButton aria-label="Step forward" isAtEnd={currentEventIndex >= last} onTurn={stepForward}>
          ›
        </TurnButton>
        {REPLAY_SPEEDS.map((speed) => (
          <button
            key={speed}
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            aria-pressed={speed === playbackSpeed}
            onClick={() => setSpeed(speed)}
          >
            {speed}x
          </button>
        ))}
      </div>
    </section>
  );
}

interface PositionBarProps {
  /** From 0 to 1. */
  position: number;
  /**
   * The index of the last event, by which a click is scaled.
   */
  last: number;
}

/** Only for the mouse. Keyboard users can use the event log. */
function PositionBar({ position, last }: PositionBarProps) {
  // Turns the click's share of the bar into an event index. On a bar from x 100 with a width of
  // 200, a click at 250 is at 0.75, which with a last index of 20 seeks to event index 15. The
  // store clamps the result, and playback isn't paused.
  const seek = ({ currentTarget, clientX }: MouseEvent<HTMLElement>) => {
    const { left, width } = currentTarget.getBoundingClientRect();
    useReplayStore.getState().seekTo(roundTo(((clientX - left) / width) * last));
  };
  return (
    // biome-ignore lint/a11y: keyboard users can use the event log.
    <div
      className="qlmr-replay-controls__bar"
      style={styleVariables({ '--filled': `${position * 100}%` })}
      onClick={seek}
    />
  );
}
