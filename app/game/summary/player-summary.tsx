/*
 * Renders the result of one player after a match: portrait, name, final health and, if there is a
 * usable log, a list of totals. `PlayerSummary` passes the whole log and the player's id to
 * `summarizeHealthLog`, `Totals` turns the result into rows, and `Total` draws a single row.
 * Nothing is stored here, so the totals are computed again whenever the component renders.
 */
import type { GamePlayer, HealthChange } from '#shared/api/game-state';
import { type HealthTotals, summarizeHealthLog } from '#shared/dice-throne/health-totals';
import { classNames } from '#shared/lib/class-names';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { useHeroNames } from '../../play/roster/heroes';
import { PlayerLink } from '../../players/player-link';
import { damageStyle } from './damage-styles';

interface PlayerSummaryProps {
  player: GamePlayer;
  isRival: boolean;
  /** Null if the log doesn't contain damage and healing (see `isCombatLogged`). */
  log: readonly HealthChange[] | null;
  isMe: boolean;
}

/** A player's final health and totals. */
export function PlayerSummary({ player, isRival, log, isMe }: PlayerSummaryProps) {
  const { id, displayName, characterId, health } = player;
  // Looks up hero names by id. An id without a name is shown as it is, and a player without a hero
  // gets neither a portrait nor a hero line.
  const heroNames = useHeroNames();
  return (
    <section className={classNames('qlmr-summary__player', isRival && 'is-rival')}>
      {characterId && <HeroPortrait slug={characterId} name="" className="qlmr-summary__hero" />}
      <h3>{isMe ? 'You' : <PlayerLink playerId={id} displayName={displayName} liveSession />}</h3>
      <p className={health > 0 ? 'qlmr-summary__health' : 'qlmr-summary__health is-out'}>{health} HP</p>
      {characterId && <p className="qlmr-summary__played">{heroNames.get(characterId) ?? characterId}</p>}
      {log && <Totals totals={summarizeHealthLog(log, id)} />}
    </section>
  );
}

function Totals({ totals }: { totals: HealthTotals }) {
  const { totalDealt, totalReceived, totalHealed, dealtByType, ultimatesUsed } = totals;
  // Damage dealt to others doesn't count here. Healing 6 and taking 20 gives -14, shown in red;
  // healing 20 and taking 6 gives "+14", and a balance of zero reads "+0".
  const net = totalHealed - totalReceived;
  return (
    <dl className="qlmr-summary__totals">
      <Total label="Damage Dealt" color="var(--red)" value={totalDealt} />
      {[...dealtByType].map(([type, amount]) => {
        const { label, color } = damageStyle(type);
        return <Total key={type} label={label} color={color} value={amount} isPart />;
      })}
      <Total label="Damage Taken" color="var(--orange)" value={totalReceived} />
      <Total label="Healed" color="var(--green)" value={totalHealed} />
      {ultimatesUsed > 0 && <Total label="Ultimates Used" color="var(--gold)" value={`${ultimatesUsed}x`} />}
      <Total
        label="Net HP Change"
        color={net < 0 ? 'var(--red)' : 'var(--side)'}
        value={net < 0 ? net : `+${net}`}
      />
    </dl>
  );
}

interface TotalProps {
  label: string;
  color: string;
  /**
   * Text is for values with a sign or a unit, such as "+14" or "2x". It is shown unchanged.
   */
  value: number | string;
  /** Whether the value is a part of the total above it. */
  isPart?: boolean;
}

function Total({ label, color, value, isPart = false }: TotalProps) {
  return (
    <div className={isPart ? 'is-part' : undefined}>
      <dt style={isPart ? { color } : undefined}>{label}</dt>
      <dd style={{ color }}>{value}</dd>
    </div>
  );
}
