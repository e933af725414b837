import { type ReactNode, useState } from 'react';
import type { GameTrackers } from '#shared/api/game-state';
import type { GameFormat } from '#shared/formats/format-table';
import { displayTrackers } from '#shared/formats/formats';
import {
  applyTrackerOp,
  clampTrackerValue,
  commanderDamageKey,
  readTracker,
  trackerGoalReached,
} from '#shared/formats/tracker-values';
import { TRACKER_LABELS, type TrackerKey } from '#shared/formats/trackers';
import { classNames } from '../../core/kit/class-names';
import './tracker-bar.css';

/** From here on a commander has won. */
const COMMANDER_DAMAGE_LOSS = 21;
const USUAL_LIFE = 20;

export interface TablePlayer {
  id: string;
  displayName: string;
}

type SetTracker = (playerId: string, key: string, value: number) => void;

interface TrackerBarProps {
  /** Null for a game without formats. */
  format: GameFormat | null;
  me: TablePlayer;
  opponent: TablePlayer | null;
  trackers: GameTrackers;
  onSet: SetTracker;
  actions: ReactNode;
}

/** What both players' scores stand at. Each may change either, since both see the same table. */
export function TrackerBar({ format, me, opponent, trackers, onSet, actions }: TrackerBarProps) {
  const [primary = 'life', ...others] = format ? displayTrackers(format) : [];
  const goal = format?.countUp ? format.lifeDefault : null;
  const start = goal === null ? (format?.lifeDefault ?? USUAL_LIFE) : 0;
  const scoreOf = ({ id }: TablePlayer) => readTracker(trackers, id, primary, start);
  const change = ({ id }: TablePlayer, value: number) => onSet(id, primary, clampTrackerValue(value));
  return (
    <section className="qlmr-trackers" aria-label="Scores">
      {[me, opponent].map((player, index) => (
        <div
          key={player?.id ?? 'nobody'}
          className={classNames('qlmr-trackers__side', index === 0 && 'is-me')}
        >
          <span className="qlmr-trackers__name">{player?.displayName ?? 'Waiting...'}</span>
          <Score
            label={TRACKER_LABELS[primary]}
            value={player && scoreOf(player)}
            goal={goal}
            isGrouped={primary === 'lp'}
          />
          {player &&
            (primary === 'lp' ? (
              <LifePointsControl
                name={player.displayName}
                value={scoreOf(player)}
                onChange={(value) => change(player, value)}
              />
            ) : (
              <Stepper
                name={`${player.displayName}: ${TRACKER_LABELS[primary]}`}
                value={scoreOf(player)}
                onChange={(value) => change(player, value)}
              />
            ))}
        </div>
      ))}
      <div className="qlmr-trackers__actions">{actions}</div>
      {opponent &&
        others.map((key) => <ExtraRow key={key} {...{ tracker: key, me, opponent, trackers, onSet }} />)}
    </section>
  );
}

interface ScoreProps {
  label: string;
  /** Null while nobody sits there. */
  value: number | null;
  /** What wins, in games that count up. */
  goal: number | null;
  isGrouped: boolean;
}

function Score({ label, value, goal, isGrouped }: ScoreProps) {
  const hasWon = value !== null && goal !== null && trackerGoalReached(value, goal);
  const text = value === null ? '—' : isGrouped ? value.toLocaleString() : String(value);
  return (
    <span className={classNames('qlmr-trackers__score', hasWon && 'is-won')}>
      <small>{label.toUpperCase()}</small>
      <output>{goal === null || value === null ? text : `${text} / ${goal}`}</output>
    </span>
  );
}

interface StepperProps {
  name: string;
  value: number;
  onChange: (value: number) => void;
}

function Stepper({ name, value, onChange }: StepperProps) {
  return (
    <fieldset className="qlmr-trackers__stepper" aria-label={name}>
      <button type="button" className="qlmr-btn" aria-label="Less" onClick={() => onChange(value - 1)}>
        −
      </button>
      <button type="button" className="qlmr-btn" aria-label="More" onClick={() => onChange(value + 1)}>
        +
      </button>
    </fieldset>
  );
}

/** Attacks take hundreds at once, so these are typed. */
function LifePointsControl({ name, value, onChange }: StepperProps) {
  const [typed, setTyped] = useState('');
  function apply(op: 'subtract' | 'set'): void {
    const amount = Number.parseInt(typed, 10);
    if (Number.isNaN(amount)) return;
    onChange(applyTrackerOp(op, amount, value));
    setTyped('');
  }
  return (
    <form
      className="qlmr-trackers__points"
      aria-label={`${name}: Life Points`}
      onSubmit={(event) => {
        event.preventDefault();
        apply('subtract');
      }}
    >
      <input
        type="number"
        value={typed}
        name="amount"
        placeholder="Amount"
        aria-label="Amount"
        onChange={({ target }) => setTyped(target.value)}
      />
      <button type="submit" className="qlmr-btn qlmr-btn--sm">
        − LP
      </button>
      <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={() => apply('set')}>
        Set To
      </button>
    </form>
  );
}

interface ExtraRowProps extends Pick<TrackerBarProps, 'me' | 'trackers' | 'onSet'> {
  tracker: TrackerKey;
  opponent: TablePlayer;
}

function ExtraRow({ tracker, me, opponent, trackers, onSet }: ExtraRowProps) {
  return (
    <div className="qlmr-trackers__extra">
      {[
        { of: me, from: opponent },
        { of: opponent, from: me },
      ].map(({ of, from }) => {
        if (tracker !== 'commanderDamage') {
          return (
            <span key={of.id}>
              {TRACKER_LABELS[tracker].toUpperCase()}: {readTracker(trackers, of.id, tracker)}
            </span>
          );
        }
        const key = commanderDamageKey(from.id);
        return (
          <CommanderDamage
            key={of.id}
            source={from.displayName}
            value={readTracker(trackers, of.id, key)}
            onChange={(value) => onSet(of.id, key, clampTrackerValue(value))}
          />
        );
      })}
    </div>
  );
}

function CommanderDamage({ source, ...stepper }: { source: string } & Omit<StepperProps, 'name'>) {
  const label = `Commander dmg from ${source}`;
  const { value } = stepper;
  return (
    <span className="qlmr-trackers__commander">
      {label}:<output className={classNames(value >= COMMANDER_DAMAGE_LOSS && 'is-lost')}>{value}</output>
      <Stepper name={label} {...stepper} />
    </span>
  );
}
