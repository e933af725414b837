import type { PlayerStatsSummary } from '#shared/api/stats';
import { RATING_LABEL } from '#shared/games/rating';
import { groupDigits } from '#shared/lib/numbers';
import { pluralWord } from '#shared/lib/texts';
import { statsPlayedSummary } from '#shared/stats/count-texts';
import { ratingOf } from '#shared/stats/skill-rating';
import { type WinLossCounts, winRatePct } from '#shared/stats/win-rate';
import { Icon } from '../../core/kit/icons/icon';
import { StatTile } from '../../core/kit/tiles/stat-tile';
import type { PlayerProfile } from '../../core/profile/player-profile';
import './profile-stat-row.css';

interface ProfileStatRowProps {
  profile: PlayerProfile;
  stats: PlayerStatsSummary | null;
}

export function ProfileStatRow({ profile, stats }: ProfileStatRowProps) {
  const { gamesPlayed, wins, losses } = allGamesOf(stats);
  const { online, throne_room, casual } = stats?.surfaces ?? {};
  return (
    <section className="qlmr-profile-stats" aria-label="Record">
      <div className="qlmr-statrow">
        <StatTile icon={<Icon name="dice" />} label="Games" value={groupDigits(gamesPlayed)} />
        <StatTile icon={<Icon name="trophy" />} label="Wins" value={groupDigits(wins)} accent="green" />
        <StatTile icon={<Icon name="cross" />} label="Losses" value={groupDigits(losses)} accent="magenta" />
        <StatTile
          icon={<Icon name="chart" />}
          label="Win Rate"
          value={`${winRatePct({ gamesPlayed, wins }) ?? 0}%`}
          accent="gold"
        />
        <StatTile icon={<Icon name="star" />} label={RATING_LABEL} value={ratingOf(profile)} />
      </div>
      {online && (
        <p>
          <b>Online</b> {groupDigits(online.gamesPlayed)} {pluralWord(online.gamesPlayed, 'game', 'games')} ·{' '}
          {online.wins}W-{online.losses}L <b>In Person</b>{' '}
          {statsPlayedSummary({ throneRoom: throne_room, playNow: casual }) || '—'}
        </p>
      )}
    </section>
  );
}

/** Older players have only the figures of Dice Throne, which was all that they could play. */
function allGamesOf(stats: PlayerStatsSummary | null): WinLossCounts {
  if (stats?.combined.gamesPlayed) return stats.combined;
  const { games_played = 0, wins = 0, losses = 0 } = stats?.stats ?? {};
  return { gamesPlayed: games_played, wins, losses };
}
