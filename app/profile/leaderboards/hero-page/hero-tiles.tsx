import type { HeroStats } from '#shared/api/leaderboard';
import { avgDamageTakenPerPick, hasCombatData } from '#shared/stats/hero-stats';
import { StatTile } from '../../../core/kit/tiles/stat-tile';

interface HeroTilesProps {
  /** Null for a time in which nobody has played the hero. */
  hero: HeroStats | null;
  isAllTime: boolean;
}

export function HeroTiles({ hero, isAllTime }: HeroTilesProps) {
  const { wins = 0, losses = 0, picks = 0, winRate } = hero ?? {};
  /** How heroes fight is counted over all time alone, and not at real tables. */
  const heroTileValue = (figure: number | null | undefined) => {
    if (!isAllTime) return { value: '—', hint: 'All-time only' };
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
