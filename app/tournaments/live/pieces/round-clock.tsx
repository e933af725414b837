/*
 * Shows the clock of the current round and, for the host, the controls for it. `RoundClock` picks
 * the view from the state that `useRoundClock` reports, `ClockReading` turns it into text, and
 * `ClockControls` sends commands through the store. The controls don't change the reading
 * themselves: it follows the clock that the hook returns.
 */
import { type FormEvent, useState } from 'react';
import { classNames } from '#shared/lib/class-names';
import { formatTimer } from '#shared/lib/clock-times';
import { roundTo } from '#shared/lib/numbers';
import { ROUND_MINUTES_MAX, ROUND_MINUTES_MIN } from '#shared/tournament/clock/round-clock';
import { onFirstClick } from '../../../core/kit/buttons/first-click';
import { useLiveTournamentStore } from '../live-tournament-store';
import { isOver } from './outcome';
import { roundTimeBanner, typedRoundMinutes } from './round-clock-texts';
import { useRoundClock } from './use-round-clock';
import './round-clock.css';

/**
 * Taken from the return type of the hook, so a new clock state there shows up here as well, for
 * example as a missing key of `NEXT`.
 */
type Clock = NonNullable<ReturnType<typeof useRoundClock>>;

/** The clock of the current round. The host can control it here. */
export function RoundClock() {
  const clock = useRoundClock();
  const tournament = useLiveTournamentStore((store) => store.tournament);
  const isHost = useLiveTournamentStore((store) => store.isHost());
  if (!clock || !tournament) return null;
  const { phase, currentRound } = tournament;
  // Such a clock gets neither a reading nor controls, even for the host: only the stage of the
  // tournament is named.
  if (clock.state === 'external') {
    return (
      <section className="qlmr-round-clock" aria-label="Round clock">
        <p>{phase === 'TOP_CUT' ? 'Top cut' : `Round ${currentRound} in progress`}</p>
      </section>
    );
  }
  return (
    <section
      className={classNames('qlmr-round-clock', clock.state === 'time' && 'is-time')}
      aria-labelledby="round-clock"
    >
      <h2 id="round-clock">Round clock</h2>
      <ClockReading clock={clock} />
      {isHost && !isOver(tournament) && <ClockControls state={clock.state} />}
    </section>
  );
}

/**
 * The end of the time has the role "status", which screen readers announce. The countdown has the
 * role "timer", which they don't announce by default, so they aren't interrupted every second.
 */
function ClockReading({ clock: { state, remainingSec, payload } }: { clock: Clock }) {
  // The duration is in seconds: 1500 reads "25 min".
  if (state === 'idle') return <p>Not started · {roundTo(payload.clock.durationSec / 60)} min</p>;
  if (state === 'time') {
    const { heading, detail } = roundTimeBanner(payload.extraTurnsRule);
    return (
      <p role="status">
        <strong>{heading}</strong> {detail}
      </p>
    );
  }
  return (
    <p role="timer">
      <strong>{formatTimer(remainingSec)}</strong>
      {state === 'paused' && ' Paused'}
    </p>
  );
}

/** State of the clock → the button for the next command. */
const NEXT = {
  idle: { type: 'start', label: 'Start' },
  running: { type: 'pause', label: 'Pause' },
  paused: { type: 'resume', label: 'Resume' },
} as const;

/**
 * After the time is up there is no button for a next command, but the host can still add minutes,
 * set a new length or reset the clock.
 */
function ClockControls({ state }: { state: Clock['state'] }) {
  const [typed, setTyped] = useState('');
  // Null for an empty field, which also disables the "Set" button.
  const minutes = typedRoundMinutes(typed);
  const send = useLiveTournamentStore((store) => store.sendClockAction);
  // "external" never gets here from `RoundClock`, but it belongs to the type, and `NEXT` has no
  // entry for it.
  const next = state === 'time' || state === 'external' ? null : NEXT[state];

  // Runs on a click on "Set" and on Enter in the field. `preventDefault` keeps the browser from
  // submitting the form and reloading the page. Clearing the field afterwards disables "Set" again
  // until something new is typed.
  function setLength(event: FormEvent): void {
    event.preventDefault();
    if (minutes === null) return;
    send({ type: 'set', minutes });
    setTyped('');
  }

  // `noValidate` lets a number outside the range through to `setLength`, where it has already been
  // limited to the nearest allowed value instead of being blocked by a browser message. All
  // buttons but "Set" have the type "button", so they don't submit the form.
  return (
    <form className="qlmr-round-clock__controls" noValidate onSubmit={setLength}>
      {next && (
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm qlmr-btn--cyan"
          onClick={onFirstClick(() => send({ type: next.type }))}
        >
          {next.label}
        </button>
      )}
      {[1, 5].map((minutes) => (
        <button
          key={minutes}
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          onClick={() => send({ type: 'add', minutes })}
        >
          +{minutes} min
        </button>
      ))}
      <input
        type="number"
        aria-label="Round length in minutes"
        placeholder="min"
        min={ROUND_MINUTES_MIN}
        max={ROUND_MINUTES_MAX}
        value={typed}
        onChange={({ target }) => setTyped(target.value)}
      />
      <button type="submit" className="qlmr-btn qlmr-btn--sm" disabled={minutes === null}>
        Set
      </button>
      <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={() => send({ type: 'reset' })}>
        Reset
      </button>
    </form>
  );
}
