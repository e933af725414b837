/*
 * Shows the signed-in player where they stand in one game, or why there is no rank to show. The
 * player id comes from the auth store, the rank from `fetchMyRank`, and the status of the answer
 * selects what the panel displays. A signed-out player gets the sign-in prompt without waiting for
 * an answer.
 */
import { Link } from 'react-router';
import type { GameType } from '#shared/games/game-types';
import { RATING_LABEL, ratingSurface } from '#shared/games/rating';
import { countText } from '#shared/lib/texts';
import type { MyRank } from '#shared/stats/leaderboard';
import { useAnswer } from '../../../core/async/use-answer';
import { Panel } from '../../../core/kit/layout/panel';
import { FailedState } from '../../../core/kit/notices/failed-state';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { useAuthStore } from '../../../core/session/auth-store';
import { fetchMyRank } from './my-rank';
import './aside.css';

/** The player's own rank in the game, whichever board is open. */
export function MyRankCard({ game }: { game: GameType }) {
  const playerId = useAuthStore((store) => store.playerId);
  // Decides the wording only; `fetchMyRank` makes the same check to pick the source of the rank,
  // so the two must agree.
  const isInPerson = ratingSurface(game) === 'throne_room';
  const name = isInPerson ? 'In-Person' : 'Ranked · Online';
  // The key names both things the request depends on, the game and the player.
  const { answer, hasFailed, retry } = useAnswer(playerId && `${game} ${playerId}`, () =>
    fetchMyRank(game, playerId ?? ''),
  );
  // Without a player id any answer is ignored. The result has the same shape as the one
  // `fetchMyRank` gives for a refused session, so one branch below serves both. A failed request
  // shows the error only while there is no rank to display.
  const rank = playerId ? answer : ({ status: 'signin' } as const);
  return (
    <Panel title="Your Rank" accent="colosseum">
      {!rank && !hasFailed && <LoadingLine>Finding your rank…</LoadingLine>}
      {(rank?.status === 'error' || (!rank && hasFailed)) && (
        <FailedState onRetry={retry}>Couldn’t load your rank right now.</FailedState>
      )}
      {rank?.status === 'signin' && <p>Sign in to see where you rank on the {name} leaderboard.</p>}
      {rank?.status === 'unranked' && (
        <p>
          {isInPerson
            ? 'Record a confirmed Local Play or Tournament: Local Play result to get on the board.'
            : 'Play a ranked online match to get on the board.'}
        </p>
      )}
      {rank?.status === 'outside' && <p>Outside the top 100 in-person players.</p>}
      {rank?.status === 'ready' && <Rank {...rank} isInPerson={isInPerson} />}
    </Panel>
  );
}

type RankProps = Extract<MyRank, { status: 'ready' }> & { isInPerson: boolean };

/**
 * A total of null or 0 drops the "of …" part and leaves the bare rank. The win rate row is dropped
 * only when the value is undefined, so a player with 0 still sees "0%".
 */
function Rank({ rank, total, skillRating, winRate, gamesPlayed, isInPerson }: RankProps) {
  return (
    <div className="qlmr-rank-card">
      <p>
        <strong>#{rank}</strong>
        {total !== null && total > 0 && (
          <span>of {countText(total, isInPerson ? 'player' : 'ranked player')}</span>
        )}
      </p>
      <dl>
        <div>
          <dt>{RATING_LABEL}</dt>
          <dd>{skillRating}</dd>
        </div>
        {winRate !== undefined && (
          <div>
            <dt>Win Rate</dt>
            <dd>{winRate}%</dd>
          </div>
        )}
        <div>
          <dt>Games Played</dt>
          <dd>{gamesPlayed}</dd>
        </div>
      </dl>
      <Link to="/profile">View Full Profile →</Link>
    </div>
  );
}
