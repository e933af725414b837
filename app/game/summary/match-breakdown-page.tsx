/*
 * Shows the last match again outside the table: a banner with its key figures and links, and below
 * it the totals and timeline of `MatchCourse`. Everything comes from the store's `lastMatch`;
 * without one, the banner shows a hint, and the course and the link back to the table are left
 * out. The match is shown from nobody's side, so no player is called "You".
 */
import { Link } from 'react-router';
import type { GameState } from '#shared/api/game-state';
import { pluralWord } from '#shared/lib/texts';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { useGameStore } from '../session/game-store';
import { MatchCourse } from './match-course';
import { outcomeFor } from './outcome';

/** How the last match went, for whoever wants to go through it once more. */
export function MatchBreakdownPage() {
  const match = useGameStore((store) => store.lastMatch);
  return (
    <main className="qlmr-page">
      <PageBanner
        pillar="arena"
        eyebrow="Match Breakdown"
        title="Game Over"
        subtitle={match ? figuresOf(match) : 'The next match that you finish can be looked at here.'}
        actions={
          <>
            {match && (
              <Link className="qlmr-btn qlmr-btn--primary" to={`/game/${match.roomCode}`}>
                Back to the Table
              </Link>
            )}
            <Link className="qlmr-btn" to="/">
              Back to Home
            </Link>
            <Link className="qlmr-btn" to="/matchmaking">
              Find New Match
            </Link>
          </>
        }
      />
      {match && <MatchCourse match={match} myPlayerId={null} />}
    </main>
  );
}

function figuresOf(match: GameState): string {
  const { turnNumber, healthChangeLog } = match;
  // Only damage counts, so a larger heal is never the biggest hit.
  const hits = healthChangeLog.filter(({ type }) => type === 'damage').map(({ amount }) => amount);
  // `Math.max()` without arguments is -Infinity, so a match without damage yields `false` here,
  // which `filter(Boolean)` removes together with its separator. Damage of 5 and 3 gives "Biggest
  // hit: 5 dmg".
  return [
    outcomeFor(match, null).line,
    `${turnNumber} ${pluralWord(turnNumber, 'turn', 'turns')}`,
    hits.length > 0 && `Biggest hit: ${Math.max(...hits)} dmg`,
  ]
    .filter(Boolean)
    .join(' • ');
}
