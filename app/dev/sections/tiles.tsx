/*
 * Renders the kit's info tiles, stat tiles and win rate bars with fixed sample values, so it needs
 * no store or service. One list feeds three groups: info tiles and stat tiles in grids, then stat
 * tiles again in a stat row.
 */
import { Icon } from '../../core/kit/icons/icon';
import { InfoTile } from '../../core/kit/tiles/info-tile';
import { StatTile } from '../../core/kit/tiles/stat-tile';
import { WinRateBar } from '../../core/kit/tiles/win-rate-bar';

/**
 * Each label doubles as the React key within its group, so labels must be unique. The entries are
 * spread into both tile components and may only have props that both accept.
 */
const STATS = [
  { icon: <Icon name="sword" />, value: '128', label: 'Matches', accent: 'cyan' },
  { icon: <Icon name="trophy" />, value: '61%', label: 'Win rate', accent: 'gold' },
  { icon: <Icon name="flame" />, value: '5', label: 'Streak', accent: 'magenta' },
  { icon: <Icon name="users" />, value: '23', label: 'Friends', accent: 'green' },
] as const;

export function Tiles() {
  return (
    <>
      <div className="kit-page__grid">
        {STATS.map((stat) => (
          <InfoTile key={stat.label} {...stat} subLabel="This season" />
        ))}
      </div>
      <div className="kit-page__grid">
        {STATS.map((stat) => (
          <StatTile key={stat.label} {...stat} />
        ))}
      </div>
      <WinRateBar percent={61} />
      <WinRateBar percent={38} color="var(--red)" />
      <div className="qlmr-statrow">
        {STATS.map((stat) => (
          <StatTile key={stat.label} {...stat} />
        ))}
      </div>
    </>
  );
}
