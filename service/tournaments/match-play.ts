import { nextLocks } from '#shared/tournament/matches/hero-locks';
import { applyStep, gameHeroes, type MatchAction } from '#shared/tournament/matches/match-actions';
import { matchOutcome } from '#shared/tournament/matches/match-outcome';
import { formatOfMatch, type MatchSide, type MatchState } from '#shared/tournament/matches/match-state';
import { phaseOf } from '#shared/tournament/matches/match-steps';
import { Refusal } from '../core/refusal';
import { type Entrant, type Match, openMatches, playersOf, type Tournament } from './tournament';

function sideOf({ id, roster, lockedHeroes, playedHeroes }: Entrant): MatchSide {
  return { id, roster, lockedHeroes, playedHeroes };
}

/** The match in the form that the match rules use; null for a bye. */
export function stateOf(tournament: Tournament, match: Match): MatchState | null {
  const [a, b] = match.sides.map((side) => playersOf(tournament, side ?? '')[0]);
  if (!a || !b) return null;
  return {
    ...match.play,
    format: formatOfMatch(tournament.format, match.stage, match.play.games),
    stage: match.stage,
    p1: sideOf(a),
    p2: sideOf(b),
  };
}

/** Applies an action to the match and returns the new state. Refuses the action with the reason if it isn't allowed. */
export function stateAfter(tournament: Tournament, match: Match, action: MatchAction): MatchState {
  const state = match.result ? null : stateOf(tournament, match);
  if (!state) throw new Refusal(409, 'Match is already complete');
  // A replay of a drawn game can be reported without repeating the steps before it. Heroes that were chosen for it are
  // still recorded.
  const answer =
    action.type === 'report_game' && phaseOf(state) === 'game_setup'
      ? applyStep(
          { ...state, format: { ...state.format, heroRule: 'open' } },
          { ...action, ...gameHeroes(state, action) },
        )
      : applyStep(state, action);
  if (!answer.ok) throw new Refusal(409, answer.error);
  return { ...answer.state, format: state.format };
}

/** Stores the new state of a match, and its result if it is decided. */
export function settle(tournament: Tournament, match: Match, state: MatchState): void {
  const { format, stage, p1, p2, ...play } = state;
  if (play.games.length > match.play.games.length) match.claim = null;
  match.play = play;
  const outcome = matchOutcome(state);
  if (outcome.status !== 'complete' && outcome.status !== 'draw') return;

  const winnerId = outcome.status === 'complete' ? outcome.winnerId : null;
  const [a, b] = match.sides;
  match.result = { winnerId: winnerId && (winnerId === p1.id ? a : b), isDraw: winnerId === null };
  match.claim = null;
  const round = tournament.rounds.length;
  for (const [side, heroOf] of [
    [a, 'p1Hero'],
    [b, 'p2Hero'],
  ] as const) {
    for (const entrant of playersOf(tournament, side ?? '')) {
      for (const game of play.games) {
        const won = winnerId === entrant.id && game.winnerId === entrant.id;
        Object.assign(entrant, nextLocks(sideOf(entrant), format, { hero: game[heroOf], won }, round));
      }
    }
  }
}

/** Ends matches that are already decided under a changed format. */
export function settleDecided(tournament: Tournament): void {
  for (const match of openMatches(tournament)) {
    const state = stateOf(tournament, match);
    if (state) settle(tournament, match, state);
  }
}

/** Awards the open match of a contestant who has left to the opponent. */
export function awardToOpponent(tournament: Tournament, contestantId: string): void {
  const match = openMatches(tournament).find(({ sides }) => sides.includes(contestantId));
  if (!match) return;
  match.claim = null;
  match.result = { winnerId: match.sides.find((side) => side !== contestantId) ?? null, isDraw: false };
}
