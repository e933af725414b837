/*
 * Shows fixed explanations beside a leaderboard: what the rating means, which matches count and a
 * note on fair play. Of the three, the middle one can depend on the game.
 */
import type { GameType } from '#shared/games/game-types';
import { inPersonResultsNotice, RATING_LABEL } from '#shared/games/rating';
import { Panel } from '../../../core/kit/layout/panel';
import './aside.css';

/**
 * Used for games that have no notice of their own about in-person results.
 */
const RATED_MATCHES = {
  title: 'Ranked matches',
  body: `Only completed Ranked · Online webcam matches count toward your ${RATING_LABEL}. Tournaments and in-person play are tracked on their own leaderboards.`,
};

/** Explains the figures of the leaderboard. */
export function LeaderboardInfoCard({ game }: { game: GameType }) {
  // The titles double as React keys below, so no two items may share one.
  const items = [
    {
      title: RATING_LABEL,
      body: `Every ranked player has an ${RATING_LABEL} rating. It rises with wins and falls with losses, weighted by the strength of your opponent.`,
    },
    inPersonResultsNotice(game) ?? RATED_MATCHES,
    {
      title: 'Fair play',
      body: 'Rankings reflect real matches played honestly. Suspected cheating is reviewed and can result in a ban.',
    },
  ];
  return (
    <Panel title="Leaderboard Info" accent="colosseum">
      <dl className="qlmr-ranking-info">
        {items.map(({ title, body }) => (
          <div key={title}>
            <dt>{title}</dt>
            <dd>{body}</dd>
          </div>
        ))}
      </dl>
    </Panel>
  );
}
