import { mostFirst, sortedBy } from '#shared/lib/sorting';
import type { PastTournament, TournamentOutcome } from '../matches/played-match';
import { isPlayerOf, type Run } from './run';

/** Whoever came further in the rounds is before the others, and then whoever has won more. */
function outcomeOf({ entrants, matches }: Run): TournamentOutcome {
  const rows = entrants.map(({ player, wins }) => {
    const own = matches.filter((match) => match.winnerId && isPlayerOf(match, player.id));
    const last = own.reduce((latest, match) => (match.round > latest.round ? match : latest), { round: 0 });
    return { player, wins, round: last.round, hasWonLast: 'winnerId' in last && last.winnerId === player.id };
  });
  const best = sortedBy(
    rows,
    mostFirst('round'),
    (a, b) => Number(b.hasWonLast) - Number(a.hasWonLast),
    mostFirst('wins'),
  );
  return {
    places: new Map(best.map(({ player }, index) => [player, index + 1])),
    playersCount: entrants.length,
  };
}

/** The tournament as its players find it in their records. */
export const onRecord = (run: Run): PastTournament => ({
  id: `live-${run.code}`,
  name: `Live Tournament ${run.code}`,
  isOnline: true,
  isUnrated: false,
  outcome: () => (run.status === 'TOURNAMENT_END' ? outcomeOf(run) : null),
});
