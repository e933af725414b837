import type { LiveMatch } from '#shared/api/live-tournament-events';
import { mostFirst, sortedBy } from '#shared/lib/sorting';
import type { PastTournament, PlayedMatch, TournamentOutcome } from '../matches/played-match';
import { isPlayerOf, type Run } from './run';

/** Ranks players by the last round that they reached, whether they won it, and their number of wins. */
function outcomeOf({ entrants, matches, swissRounds }: Run): TournamentOutcome {
  const rows = entrants.map(({ player, wins }) => {
    const own = matches.filter((match) => match.winnerId && isPlayerOf(match, player.id));
    const last = own.reduce((latest, match) => (match.round > latest.round ? match : latest), { round: 0 });
    // Losing a Swiss round doesn't eliminate, so winning the last one gives no better place.
    const hasWonLast = last.round > swissRounds && 'winnerId' in last && last.winnerId === player.id;
    return { player, wins, round: last.round, hasWonLast };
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
    records: new Map(entrants.map(({ player, wins, losses }) => [player, { wins, losses }])),
  };
}

/** The tournament as it appears in the players' match history. */
export const onRecord = (run: Run): PastTournament => ({
  id: run.id,
  name: `Live Tournament ${run.code}`,
  isOnline: true,
  isUnrated: false,
  outcome: () => (run.status === 'TOURNAMENT_END' ? outcomeOf(run) : null),
});

/** The record of a match that was decided without being played. */
export const walkover = (run: Run, match: LiveMatch, at: number): PlayedMatch => ({
  id: `${run.id}-${match.id}`,
  gameType: run.settings.gameType,
  surface: 'online',
  isRanked: false,
  mode: '1v1',
  formatId: run.settings.tcgFormat || null,
  bans: null,
  brought: [],
  tournament: onRecord(run),
  startedAt: at,
  endedAt: at,
  events: [],
  seats: run.entrants
    .filter(({ player }) => isPlayerOf(match, player.id))
    .map(({ player }) => ({
      player,
      result: player.id === match.winnerId ? 'WIN' : 'LOSS',
      pick: null,
      deck: null,
      finalHealth: null,
      combat: null,
    })),
});
