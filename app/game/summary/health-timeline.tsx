/*
 * Shows one health bar per player and, below them, a list of the damage and heals of the match as
 * toggle buttons. The bars and the list share one piece of state, the index of the selected
 * change. The bars are computed from the changes up to and including that one, or from all changes
 * if none is selected. The order of the players and who counts as a rival are decided by the
 * caller.
 */
import { useState } from 'react';
import type { HealthChange } from '#shared/api/game-state';
import { healthAfterChanges } from '#shared/dice-throne/health-totals';
import { classNames } from '#shared/lib/class-names';
import { exactPctOf } from '#shared/stats/measures';
import { PlayerLink } from '../../players/player-link';
import { damageStyle } from './damage-styles';
import type { FacingPlayer } from './facing-players';
import './health-timeline.css';

interface HealthTimelineProps {
  players: readonly FacingPlayer[];
  myPlayerId: string | null;
  log: readonly HealthChange[];
}

/** The health of all players over the match. Selecting a change shows the values after it. */
export function HealthTimeline({ players, myPlayerId, log }: HealthTimelineProps) {
  // An index into `changes`, not into `log`; null stands for the end of the match.
  const [selected, select] = useState<number | null>(null);
  // Gains of combat points and drawn cards don't alter health. They are dropped before indexes are
  // given out, so "event 2 of 2" can be the third entry of the log.
  const changes = log.filter(({ type }) => type === 'damage' || type === 'heal');
  // `selected + 1`, because the end of `slice` is exclusive: with the first change selected (0),
  // exactly one change is applied. The test for null must be explicit, as 0 is a valid selection.
  const seen = selected === null ? changes : changes.slice(0, selected + 1);
  // If `myPlayerId` is null, no id equals it and nobody is called "You". An empty name becomes
  // "Opp".
  const nameOf = (id: string, name: string) => (id === myPlayerId ? 'You' : name || 'Opp');

  return (
    <section className="qlmr-health-timeline">
      <header>
        <h3>Health Timeline</h3>
        {selected !== null && (
          <>
            <span role="status">
              Viewing after event {selected + 1} of {changes.length}
            </span>
            <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={() => select(null)}>
              Reset to Final
            </button>
          </>
        )}
      </header>
      {players.map(({ player, isRival }) => (
        <HealthBar
          key={player.id}
          {...{ player, isRival }}
          health={healthAfterChanges(seen, player)}
          isMe={player.id === myPlayerId}
        />
      ))}
      <ol>
        {changes.map((change, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the match is over, so the list never changes.
          <li key={index}>
            <button
              type="button"
              aria-pressed={index === selected}
              onClick={() => select(index === selected ? null : index)}
            >
              <Change change={change} nameOf={nameOf} />
            </button>
          </li>
        ))}
      </ol>
    </section>
  );
}

/**
 * `health` is passed separately because it belongs to the selected moment, whereas `player.health`
 * is the value in the game state. The figure prints it uncapped, so 55/50 is possible.
 */
function HealthBar({ player, isRival, health, isMe }: FacingPlayer & { health: number; isMe: boolean }) {
  const { id, displayName, maxHealth } = player;
  return (
    <div className={classNames('qlmr-health-timeline__bar', isRival && 'is-rival')}>
      {isMe ? <span>You</span> : <PlayerLink playerId={id} displayName={displayName} liveSession />}
      <span className="qlmr-health-timeline__track">
        <span style={{ width: `${exactPctOf(health, maxHealth)}%` }} />
      </span>
      <span className="qlmr-health-timeline__figure">
        {health}/{maxHealth}
      </span>
    </div>
  );
}

interface ChangeProps {
  change: HealthChange;
  nameOf: (id: string, name: string) => string;
}

/**
 * A heal names only its target, while damage reads "causer → target". Both names go through
 * `nameOf`, so the viewer is "You" on either side of the arrow.
 */
function Change({ change, nameOf }: ChangeProps) {
  // Damage logged without a type is shown as "normal".
  const { type, amount, damageType = 'normal', turnNumber, healthBefore, healthAfter } = change;
  const target = nameOf(change.targetId, change.targetName);
  const isHeal = type === 'heal';
  // This color is for the label alone: damage gets the color of its type there, while its amount
  // is red whatever the type.
  const { color, label } = isHeal ? { color: 'var(--green)', label: 'Heal' } : damageStyle(damageType);
  return (
    <>
      <span>T{turnNumber}</span>
      <strong style={{ color: isHeal ? 'var(--green)' : 'var(--red)' }}>
        {isHeal ? '+' : '-'}
        {amount}
      </strong>
      <span style={{ color }}>{label}</span>
      <span className="qlmr-health-timeline__names">
        {isHeal ? target : `${nameOf(change.changedBy, change.changedByName)} → ${target}`}
      </span>
      <span>
        {healthBefore} → {healthAfter}
      </span>
    </>
  );
}
