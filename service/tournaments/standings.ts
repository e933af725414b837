/*
 * Works out the standings from the rounds each time they are asked for; nothing is stored. Players
 * and teams are first brought into one shape, `Contestant`, whose ids are the ones that matches
 * name as their sides. `rankedBeforeCut` tallies the counted matches and has `rankStandings` order
 * them by points and tiebreakers. `standingsOf` then puts the players of the bracket on top, if
 * there is one, and numbers the ranks anew.
 */
import { sortedBy } from '#shared/lib/sorting';
import {
  type EliminationRow,
  eliminationStandings,
} from '#shared/tournament/standings/elimination-standings';
import { rankStandings, type StandingsMatch } from '#shared/tournament/standings/swiss-standings';
import { bracketOf } from './bracket';
import { type Entrant, isTeamEvent, type Match, type Tournament } from './tournament';

/** One side of a match: a player or, in team events, a team of two. */
export interface Contestant {
  readonly id: string;
  readonly name: string;
  readonly members: readonly Entrant[];
}

/**
 * Counts only matches that have a result.
 */
export interface Tally {
  wins: number;
  losses: number;
  draws: number;
}

export interface Standing extends Contestant, Tally {
  rank: number;
  points: number;
}

export function contestantsOf(tournament: Tournament): readonly Contestant[] {
  // A single player becomes a contestant with one member and keeps the id of the entrant.
  return isTeamEvent(tournament)
    ? tournament.teams
    : tournament.entrants.map((entrant) => ({ id: entrant.id, name: entrant.name, members: [entrant] }));
}

/**
 * A team is approved only when both members are, but has dropped out as soon as one of them has.
 */
export const isApproved = ({ members }: Contestant) => members.every((member) => member.isApproved);
export const hasDropped = ({ members }: Contestant) => members.some(({ isDropped }) => isDropped);

/** Whether the contestant can be paired in the next round. */
export function isReady({ checkIn }: Tournament, contestant: Contestant): boolean {
  const isHere = checkIn === 'unused' || contestant.members.every(({ isCheckedIn }) => isCheckedIn);
  return isHere && isApproved(contestant) && !hasDropped(contestant);
}

/** The matches that count in the standings. With a top cut these are only the ones before it. */
function countedMatches({ rounds }: Tournament): Match[] {
  const matches = rounds.flat();
  const before = matches.filter(({ stage }) => stage !== 'elimination');
  // A tournament that consists only of an elimination stage has nothing before it, so all its
  // matches count.
  return before.length > 0 ? before : matches;
}

/**
 * Shared by all contestants without a result. `count` makes a new object for each step, and
 * callers mustn't change the one they get.
 */
const NOTHING_PLAYED: Tally = { wins: 0, losses: 0, draws: 0 };

export function talliesOf(tournament: Tournament): (contestantId: string) => Tally {
  const tallies = new Map<string, Tally>();
  const count = (id: string, field: keyof Tally) => {
    const tally = tallies.get(id) ?? NOTHING_PLAYED;
    tallies.set(id, { ...tally, [field]: tally[field] + 1 });
  };
  for (const { sides, result } of countedMatches(tournament)) {
    for (const side of sides) {
      // Skips an empty side and matches still being played. A lone side whose result names it as
      // the winner does get a win.
      if (!side || !result) continue;
      if (result.isDraw) count(side, 'draws');
      else if (result.winnerId) count(side, result.winnerId === side ? 'wins' : 'losses');
    }
  }
  return (id) => tallies.get(id) ?? NOTHING_PLAYED;
}

/**
 * Two wins, a loss and a draw make 3 * 2 + 1 = 7 points.
 */
const pointsOf = ({ wins, draws }: Tally) => 3 * wins + draws;

/** The standings without the top cut, best first, without contestants who have dropped out. */
export function rankedBeforeCut(tournament: Tournament): Standing[] {
  const contestants = new Map(contestantsOf(tournament).map((contestant) => [contestant.id, contestant]));
  const tallyOf = talliesOf(tournament);
  const matches = countedMatches(tournament);
  const opponents = new Map<string, string[]>();
  for (const {
    sides: [a, b],
  } of matches) {
    // A match with an empty second side adds no opponent. Contestants who meet twice are in each
    // other's list twice.
    if (!b) continue;
    opponents.set(a, [...(opponents.get(a) ?? []), b]);
    opponents.set(b, [...(opponents.get(b) ?? []), a]);
  }
  const rows = rankStandings(
    [...contestants.values()].map((contestant) => ({
      id: contestant.id,
      ...tallyOf(contestant.id),
      matchPoints: pointsOf(tallyOf(contestant.id)),
      dropped: hasDropped(contestant),
      approved: isApproved(contestant),
      opponents: opponents.get(contestant.id) ?? [],
    })),
    matches.map(standingsMatch),
    tournament.format.tiebreakers,
  );
  // The rank is taken over from `rankStandings`, and the contestant's own data and tally are added
  // by id.
  return rows.flatMap(({ id, rank, matchPoints }) => {
    const contestant = contestants.get(id);
    return contestant ? [{ ...contestant, ...tallyOf(id), rank, points: matchPoints }] : [];
  });
}

/**
 * An undecided match and a draw both have no winner; only `isDraw` tells them apart.
 */
function standingsMatch({ sides, result, play }: Match): StandingsMatch {
  return {
    player1Id: sides[0],
    player2Id: sides[1],
    winnerId: result?.winnerId ?? null,
    isDraw: result?.isDraw ?? false,
    games: play.games.map(({ p1Hp, p2Hp }) => ({
      player1HealthRemaining: p1Hp,
      player2HealthRemaining: p2Hp,
    })),
  };
}

/** The complete standings: players of the elimination stage first. Empty before the first round. */
export function standingsOf(tournament: Tournament): Standing[] {
  if (tournament.rounds.length === 0) return [];
  const ranked = rankedBeforeCut(tournament);
  const bracket = bracketOf(tournament);
  // Until there is both a bracket and a cut, the ranking by points is the whole result.
  if (!bracket || !tournament.cut) return ranked;

  const tallyOf = talliesOf(tournament);
  const contestants = contestantsOf(tournament);
  const places = eliminationStandings(
    bracket,
    tournament.cut.map((playerId) => ({ playerId })),
  );
  const left = new Set(contestants.filter(hasDropped).map(({ id }) => id));
  // A player who has dropped out will lose their next match, even if it isn't paired yet.
  const order = ({ playerId, alive }: EliminationRow) => (alive ? Number(left.has(playerId)) : 2);
  // Contestants still in the bracket come first (0), then those who are in it but have dropped out
  // (1), then those who have been knocked out (2). Within a group the order of
  // `eliminationStandings` should remain. The points beside them don't include bracket matches if
  // others were played before the cut.
  const inBracket = sortedBy(places, (a, b) => order(a) - order(b)).flatMap(({ playerId }) => {
    const contestant = contestants.find(({ id }) => id === playerId);
    const tally = tallyOf(playerId);
    return contestant ? [{ ...contestant, ...tally, points: pointsOf(tally) }] : [];
  });
  // Everybody in the cut is already listed above, so they are taken out here to avoid showing them
  // twice.
  const others = ranked.filter(({ id }) => !tournament.cut?.includes(id));
  // The two lists have unrelated ranks, so the position decides: after 4 rows from the bracket,
  // the best of the others gets rank 5. Equal ranks don't occur here.
  return [...inBracket, ...others].map((standing, index) => ({ ...standing, rank: index + 1 }));
}
