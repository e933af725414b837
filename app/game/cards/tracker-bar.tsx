/*
 * Shows the scores of both players side by side, each with controls to change it. The format
 * decides which tracker is the main score and which ones follow as extras, and whether the score
 * counts up to a goal or starts from a life total. Values are read from `trackers`, and changes go
 * out through `onSet` with the id of the player whose score it is, so the bar itself stores no
 * scores. Steppers hold a clicked value for a moment through `useSettlingScore`, while the life
 * points control sends a typed amount once.
 */
import { type ReactNode, useState } from 'react';
import type { GameTrackers } from '#shared/api/game-state';
import type { GameFormat } from '#shared/formats/format-table';
import { displayTrackers } from '#shared/formats/formats';
import {
  applyTrackerOp,
  commanderDamageKey,
  DEFAULT_START_LIFE,
  readTracker,
  trackerGoalReached,
} from '#shared/formats/tracker-values';
import { TRACKER_LABELS, type TrackerKey } from '#shared/formats/trackers';
import { classNames } from '#shared/lib/class-names';
import { groupDigits } from '#shared/lib/numbers';
import { COMMANDER_DAMAGE_LOSS } from '#shared/lobby/opening-hands';
import { useSettlingScore } from './use-settling-score';
import './tracker-bar.css';

interface TablePlayer {
  id: string;
  displayName: string;
}

interface TrackerBarProps {
  /** Null for games without formats. */
  format: GameFormat | null;
  /**
   * The start value (or goal, if the format counts up) that the players agreed on, if it differs from the format's
   * default.
   */
  agreed?: number | null | undefined;
  me: TablePlayer;
  opponent: TablePlayer | null;
  trackers: GameTrackers;
  onSet: (playerId: string, key: string, value: number) => void;
}

/** The scores of both players. Each player may change either one. */
export function TrackerBar({ format, agreed, me, opponent, trackers, onSet }: TrackerBarProps) {
  // The first tracker of the format becomes the main score and the rest become extras. Without a
  // format the list is empty, so the main score falls back to `life` and there are no extras.
  const [primary = 'life', ...others] = format ? displayTrackers(format) : [];
  // `||` makes an agreed value of 0 count as "nothing agreed", just like null. The `??` after it
  // replaces only a missing default of the format.
  const usual = agreed || (format?.lifeDefault ?? DEFAULT_START_LIFE);
  // The same number plays one of two roles. With 15 agreed, a format that counts up gets goal 15
  // and start 0, and any other gets no goal and start 15.
  const goal = format?.countUp ? usual : null;
  const start = goal === null ? usual : 0;

  // `rival` is needed because commander damage is stored on the player who takes it, under a key
  // made from the id of the one who deals it. While there is no rival, the extras are left out and
  // only the main score is drawn.
  function side(player: TablePlayer, rival: TablePlayer | null): ReactNode {
    const { id, displayName } = player;
    const score = {
      name: `${displayName}: ${TRACKER_LABELS[primary]}`,
      value: readTracker(trackers, id, primary, start),
      onChange: (value: number) => onSet(id, primary, value),
    };
    return (
      <>
        {primary === 'lp' ? <LifePointsControl {...score} /> : <TrackerStepper {...score} goal={goal} />}
        {rival &&
          others.map((key) =>
            key === 'commanderDamage' ? (
              <CommanderDamageControl
                key={key}
                source={rival.displayName}
                value={readTracker(trackers, id, commanderDamageKey(rival.id))}
                onChange={(value) => onSet(id, commanderDamageKey(rival.id), value)}
              />
            ) : (
              <p key={key} className="qlmr-trackers__extra">
                {TRACKER_LABELS[key].toUpperCase()}: {readTracker(trackers, id, key)}
              </p>
            ),
          )}
      </>
    );
  }

  return (
    <section className="qlmr-trackers" aria-label="Scores">
      <div className="qlmr-trackers__row">
        <div className="qlmr-trackers__side is-me">
          <PlayerName name={me.displayName} tracker={primary} />
          {side(me, opponent)}
        </div>
        <div className="qlmr-trackers__side">
          <PlayerName name={opponent?.displayName ?? 'Waiting...'} tracker={primary} />
          {opponent ? side(opponent, me) : <output className="qlmr-trackers__score">—</output>}
        </div>
      </div>
    </section>
  );
}

function PlayerName({ name, tracker }: { name: string; tracker: TrackerKey }) {
  return (
    <p className="qlmr-trackers__name">
      <strong title={name}>{name}</strong>
      <small>{TRACKER_LABELS[tracker].toUpperCase()}</small>
    </p>
  );
}

interface ScoreProps {
  name: string;
  value: number;
  onChange: (value: number) => void;
}

interface TrackerStepperProps extends ScoreProps {
  /** The score that wins, in games that count up. */
  goal?: number | null;
  /** The score that loses. */
  limit?: number;
}

function TrackerStepper({ name, value, onChange, goal = null, limit }: TrackerStepperProps) {
  // Steps are counted from the settling `score`, not from `value`. Three quick clicks on "Less" at
  // 40 thus send 39, 38 and 37, even if `value` is still 40 at the last click.
  const { score, change } = useSettlingScore(value, onChange);
  const hasWon = goal !== null && trackerGoalReached(score, goal);
  // Without a `limit` a score is never marked as lost. Reaching the limit exactly already counts.
  const hasLost = limit !== undefined && score >= limit;
  return (
    <fieldset className="qlmr-trackers__counter" aria-label={name}>
      <button type="button" className="qlmr-btn" aria-label="Less" onClick={() => change(score - 1)}>
        −
      </button>
      <output
        className={classNames('qlmr-trackers__score', hasWon && 'is-won', hasLost && 'is-lost')}
        aria-label={name}
      >
        {score}
        {goal !== null && <small> / {goal}</small>}
      </output>
      <button type="button" className="qlmr-btn" aria-label="More" onClick={() => change(score + 1)}>
        +
      </button>
    </fieldset>
  );
}

/** Attacks take off hundreds of life points at once, so the amount is typed instead of stepped. */
function LifePointsControl({ name, value, onChange }: ScoreProps) {
  const [typed, setTyped] = useState('');
  function apply(op: 'subtract' | 'set'): void {
    // In locales with a decimal comma, the number field turns "1,500" (meant as 1500) into "1.500".
    const amount = Number.parseInt(typed.replace(/\.(?=\d{3}$)/, ''), 10);
    // An empty field parses to NaN, so pressing a button without an amount sends nothing.
    if (Number.isNaN(amount)) return;
    onChange(applyTrackerOp(op, amount, value));
    setTyped('');
  }
  return (
    <>
      <output className="qlmr-trackers__score" aria-label={name}>
        {groupDigits(value)}
      </output>
      <form
        className="qlmr-trackers__points"
        aria-label={name}
        onSubmit={(event) => {
          // Without this, the browser would submit the form itself and reload the page. Pressing
          // Enter in the field also ends up here, so it subtracts.
          event.preventDefault();
          apply('subtract');
        }}
      >
        <input
          type="number"
          // Lets the form submit "1.500" (see `apply`).
          step="any"
          value={typed}
          name="amount"
          placeholder="Amount"
          aria-label="Amount"
          onChange={({ target }) => setTyped(target.value)}
        />
        <button type="submit" className="qlmr-btn">
          − LP
        </button>
        <button type="button" className="qlmr-btn" onClick={() => apply('set')}>
          Set To
        </button>
      </form>
    </>
  );
}

/**
 * `name` is left out of the props because the label made from `source` takes its place, both as
 * visible text and as the stepper's accessible name.
 */
function CommanderDamageControl({ source, ...damage }: { source: string } & Omit<ScoreProps, 'name'>) {
  const label = `Commander dmg from ${source}`;
  return (
    <div className="qlmr-trackers__extra">
      <span>{label}:</span>
      <TrackerStepper {...damage} name={label} limit={COMMANDER_DAMAGE_LOSS} />
    </div>
  );
}
