import {
  advanceBracket,
  type BracketMatch,
  type EliminationBracket,
  matchKey,
  singleElimBracket,
} from '#shared/tournament/bracket/elimination-bracket';
import type { Match, Tournament } from './tournament';

export function bracketRounds({ rounds }: Tournament): Match[][] {
  return rounds.filter(([match]) => match?.stage === 'elimination');
}

/** The bracket with all results, including the next round if its players are already known. */
function playedBracket(tournament: Tournament): EliminationBracket | null {
  if (!tournament.cut) return null;
  return bracketRounds(tournament).reduce((bracket, matches, round) => {
    const winners = matches.flatMap(({ result }, slot) =>
      result?.winnerId ? [[matchKey(round, slot), result.winnerId]] : [],
    );
    return advanceBracket(bracket, Object.fromEntries(winners));
  }, singleElimBracket(tournament.cut));
}

/** The bracket with the rounds that have been paired. */
export function bracketOf(tournament: Tournament): EliminationBracket | null {
  const bracket = playedBracket(tournament);
  return bracket && { ...bracket, rounds: bracket.rounds.slice(0, bracketRounds(tournament).length) };
}

/** The matches of the next round, or an empty list after the final. */
export function nextBracketRound(tournament: Tournament): BracketMatch[] {
  return playedBracket(tournament)?.rounds[bracketRounds(tournament).length] ?? [];
}
