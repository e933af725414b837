/*
 * Renders the row of figures at the top of a hero's statistics. Win rate and games are shown for
 * any period, while the four tiles for damage, abilities and ultimates depend on the period and on
 * whether the hero has combat data.
 */
import type { HeroStats } from '#shared/api/leaderboard';
import { avgDamageTakenPerPick, hasCombatData } from '#shared/stats/hero-stats';
import { StatTile } from '../../../core/kit/tiles/stat-tile';

interface HeroTilesProps {
  /** Null if nobody has played the hero in this period. */
  hero: HeroStats | null;
  isAllTime: boolean;
}

export function HeroTiles({ hero, isAllTime }: HeroTilesProps) {
  // Without a hero the counts become 0 and winRate stays undefined. It is never printed then,
  // because the tile shows a dash unless wins + losses is above 0.
  const { wins = 0, losses = 0, picks = 0, winRate } = hero ?? {};
  /** Damage is only recorded online and only summed up over all time. */
  const heroTileValue = (figure: number | null | undefined) => {
    if (!isAllTime) return { value: '—', hint: 'All-time only' };
    // A figure of 0 is kept; just null and undefined turn into a dash.
    return { value: hero && hasCombatData(hero) ? (figure ?? '—') : 'Not tracked' };
  };
  return (
    <div className="qlmr-statrow">
      <StatTile
        label="Win Rate"
        value={wins + losses > 0 ? `${winRate}%` : '—'}
        hint={`${wins}W – ${losses}L`}
        accent="gold"
      />
      <StatTile label="Games" value={picks} />
      <StatTile label="Avg Damage Dealt / Game" accent="orange" {...heroTileValue(hero?.avgDamagePerGame)} />
      <StatTile
        label="Avg Damage Taken / Game"
        accent="magenta"
        {...heroTileValue(hero && avgDamageTakenPerPick(hero))}
      />
      <StatTile label="Abilities Used" accent="green" {...heroTileValue(hero?.abilitiesActivated)} />
      <StatTile label="Ultimates Landed" accent="gold" {...heroTileValue(hero?.ultimatesLanded)} />
    </div>
  );
}
