/*
 * Draws the course of a match as a column of buttons, one for each event, between a row with
 * everybody's maximum health and a row with their final health. The index of the open event is the
 * single piece of state: it decides below which button a further row appears, so at most one event
 * is open at a time. All rows come from the same component and differ in the function that turns a
 * seat into its health at that moment.
 */
import { useState } from 'react';
import { classNames } from '#shared/lib/class-names';
import { Panel } from '../../../core/kit/layout/panel';
import { styleVariables } from '../../../core/kit/style-variables';
import { damageStyle } from '../damage-styles';
import type { HealthTimelineEvent } from './health-events';
import { SeatName } from './seat-name';
import type { Seat } from './seats';

interface BattleTimelineProps {
  seats: readonly Seat[];
  events: readonly HealthTimelineEvent[];
}

/**
 * All hits and heals, each on the side of the affected player. Selecting one shows the health of all players after it.
 */
export function BattleTimeline({ seats, events }: BattleTimelineProps) {
  // Index into `events`, or null while no event is open. Clicking the open event sets it back to
  // null, and clicking another one moves the row there.
  const [selected, select] = useState<number | null>(null);
  return (
    <Panel title="Battle Timeline" accent="arena" className="qlmr-battle">
      <Standing label="START" seats={seats} healthOf={({ maxHealth }) => maxHealth} />
      <ol className="qlmr-battle__events">
        {events.map((event, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the list of events never changes.
          <li key={index}>
            <button
              type="button"
              aria-expanded={index === selected}
              className={classNames(
                isOfRival(event, seats) && 'is-rival',
                event.type === 'heal' && 'is-heal',
              )}
              onClick={() => select(index === selected ? null : index)}
            >
              <Chip event={event} seats={seats} />
            </button>
            {index === selected && (
              <Standing
                label={`T${event.turn}`}
                seats={seats}
                healthOf={({ id }) => event.hpSnapshot.get(id) ?? 0}
                isNamed
              />
            )}
          </li>
        ))}
      </ol>
      <Standing label="END" seats={seats} healthOf={({ finalHealth }) => finalHealth} isNamed isEnd />
    </Panel>
  );
}

/**
 * An event whose player isn't among the seats counts as a rival's, so it never lands on the first
 * player's side by mistake.
 */
const isOfRival = ({ playerId }: HealthTimelineEvent, seats: readonly Seat[]) =>
  seats.find(({ id }) => id === playerId)?.isRival ?? true;

function Chip({ event, seats }: { event: HealthTimelineEvent; seats: readonly Seat[] }) {
  // A hit without a type counts as normal and gets no type in brackets. An ultimate hit of 42 that
  // leaves nothing reads "-42 (Ultimate) → 0 HP". The player's name is added from three seats on,
  // where the side alone no longer tells who was affected.
  const { type, amount, damageType = 'normal', hpAfter, playerId } = event;
  const { label, color } = damageStyle(damageType);
  const isHeal = type === 'heal';
  return (
    <span className="qlmr-battle__chip">
      {seats.length > 2 && <span>{seats.find(({ id }) => id === playerId)?.name}</span>}
      <span aria-hidden="true">{isHeal ? '♥' : '⚔'}</span>
      <strong>{isHeal ? `+${amount}` : `-${amount}`}</strong>
      {!isHeal && damageType !== 'normal' && <span style={{ color }}>({label})</span>}
      <span>→ {hpAfter} HP</span>
    </span>
  );
}

interface StandingProps {
  label: string;
  seats: readonly Seat[];
  /**
   * Chooses the moment that the row shows. For an event it reads the snapshot taken after that
   * event, and a seat without an entry there counts as 0.
   */
  healthOf: (seat: Seat) => number;
  isNamed?: boolean;
  /**
   * Set for the last row. `isWinner` describes the result of the match and not a moment in it, so
   * without this flag no winner is marked.
   */
  isEnd?: boolean;
}

/** The health of all players at one moment, with the first player's side on the left. */
function Standing({ label, seats, healthOf, isNamed = false, isEnd = false }: StandingProps) {
  // Renders the seats of one side in seat order, so team mates share a side. The winner's star is
  // mirrored: it stands after the name on the left and before it on the right.
  const side = (isRival: boolean) =>
    seats
      .filter((seat) => seat.isRival === isRival)
      .map((seat) => {
        // Final health is already limited to 0 or more, but the snapshots hold the logged values,
        // hence `<= 0` in the check below.
        const health = healthOf(seat);
        const isWinner = isEnd && seat.isWinner;
        return (
          <span
            key={seat.id}
            className={classNames(health <= 0 && 'is-out', isEnd && 'is-end', isWinner && 'is-winner')}
            style={styleVariables({ '--side': seat.color })}
          >
            {isNamed && (
              <>
                {isWinner && isRival && '★ '}
                <SeatName seat={seat} />
                {isWinner && !isRival && ' ★'}{' '}
              </>
            )}
            <strong>{health} HP</strong>
          </span>
        );
      });
  return (
    <p className="qlmr-battle__standing">
      <span>{side(false)}</span>
      <b>{label}</b>
      <span>{side(true)}</span>
    </p>
  );
}
