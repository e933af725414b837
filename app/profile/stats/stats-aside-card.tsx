/*
 * Shows the current player's figures in a card that links to the profile. The outer component
 * waits for a player in the profile store, and the inner one loads the figures and renders nothing
 * until it has them. A player without matches gets an invitation in place of the figures.
 */
import { Link } from 'react-router';
import { RATING_LABEL } from '#shared/games/rating';
import { groupDigits } from '#shared/lib/numbers';
import { useAnswer } from '../../core/async/use-answer';
import { AsideCard } from '../../core/kit/cards/aside-card';
import { Icon } from '../../core/kit/icons/icon';
import { useLiveGameStore } from '../../core/live-game/live-game-store';
import { useProfileStore } from '../../core/profile/profile-store';
import { fetchPlayerStats } from './player-stats';
import './stats-aside-card.css';

export function StatsAsideCard() {
  const playerId = useProfileStore((store) => store.profile?.id);
  // The key gives another player a new card, so that figures kept from the last answer don't carry
  // over.
  return playerId && <PlayerStatsCard key={playerId} playerId={playerId} />;
}

function PlayerStatsCard({ playerId }: { playerId: string }) {
  // Loads again when a match ends that the player has left: its result counts, too.
  const runningMatch = useLiveGameStore(({ live }) => live?.roomCode);
  // The room code only serves the key and isn't sent: the change from "p1 R1" to "p1 undefined"
  // starts a new request, and so does joining a match.
  const { answer: stats } = useAnswer(
    `${playerId} ${runningMatch}`,
    (signal) => fetchPlayerStats(playerId, signal),
    { keepsLast: true },
  );
  if (!stats) return null;
  return (
    <AsideCard title="Your Stats" accent="magenta" icon={<Icon name="chart" />}>
      {stats.gamesPlayed > 0 ? (
        <dl className="qlmr-stats-card">
          <StatRow label={RATING_LABEL} value={stats.rating} />
          <StatRow label="Win Rate" value={stats.winRate} />
          <StatRow label="Games Played" value={groupDigits(stats.gamesPlayed)} />
        </dl>
      ) : (
        <p>Play your first match to start tracking your stats here.</p>
      )}
      <Link className="qlmr-asidecard__foot" to="/profile">
        View Profile →
      </Link>
    </AsideCard>
  );
}

function StatRow({ label, value }: { label: string; value: string | number }) {
  return (
    <div>
      <dt>{label}</dt>
      <dd>{value}</dd>
    </div>
  );
}
