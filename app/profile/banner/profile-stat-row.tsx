/*
 * Shows the overall record of a player as a row of tiles, with a line below that splits it into
 * online and in-person games. The counts come from the loaded data and the rating from the
 * profile, so the rating needn't wait for the data.
 */
import { RATING_LABEL } from '#shared/games/rating';
import { groupDigits } from '#shared/lib/numbers';
import { countText } from '#shared/lib/texts';
import { statsPlayedSummary } from '#shared/stats/count-texts';
import { ratingOf } from '#shared/stats/skill-rating';
import { winRatePct } from '#shared/stats/win-rate';
import { Icon } from '../../core/kit/icons/icon';
import { StatTile } from '../../core/kit/tiles/stat-tile';
import type { PlayerProfile } from '../../core/profile/player-profile';
import type { PlayerData } from '../page/player-data';
import { allGamesOf } from '../stats/games/game-figures';
import './profile-stat-row.css';

interface ProfileStatRowProps {
  profile: PlayerProfile;
  /** Null until loaded. */
  data: PlayerData | null;
}

export function ProfileStatRow({ profile, data }: ProfileStatRowProps) {
  // Null while the data is, which makes each count below null as well.
  const counts = data && allGamesOf(data.stats);
  // The empty object allows the destructuring when there is no data or no surfaces. Then online is
  // undefined and the line below the tiles is left out.
  const { online, throne_room, casual } = data?.stats?.surfaces ?? {};
  // A null value becomes a dash in the tile. Loaded counts of zero are shown as such, and a
  // missing win rate as 0%.
  const figures = [
    { icon: 'dice', label: 'Games', value: counts && groupDigits(counts.gamesPlayed) },
    { icon: 'trophy', label: 'Wins', value: counts && groupDigits(counts.wins), accent: 'green' },
    { icon: 'cross', label: 'Losses', value: counts && groupDigits(counts.losses), accent: 'magenta' },
    { icon: 'chart', label: 'Win Rate', value: counts && `${winRatePct(counts) ?? 0}%`, accent: 'gold' },
    { icon: 'star', label: RATING_LABEL, value: ratingOf(profile) },
  ] as const;
  return (
    <section className="qlmr-profile-stats" aria-label="Record">
      <div className="qlmr-statrow">
        {figures.map(({ icon, value, ...figure }) => (
          <StatTile key={figure.label} icon={<Icon name={icon} />} value={value ?? '—'} {...figure} />
        ))}
      </div>
      {online && (
        <p>
          <b>Online</b> {countText(online.gamesPlayed, 'game')} · {online.wins}W-{online.losses}L{' '}
          <b>In Person</b> {statsPlayedSummary({ throneRoom: throne_room, playNow: casual }) || '—'}
        </p>
      )}
    </section>
  );
}
