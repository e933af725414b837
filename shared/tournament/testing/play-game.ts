/*
 * Plays one game of a match for tests by sending real actions through the match rules. Each round
 * reads the current step, builds a fitting action and applies it, and the new state feeds the next
 * round. It ends once a game result is reported.
 */
import { legalHeroes } from '#shared/tournament/matches/legal-heroes';
import { applyStep, type MatchAction } from '#shared/tournament/matches/match-actions';
import { currentGame, type MatchState } from '#shared/tournament/matches/match-state';
import { currentStep, whoseTurn } from '#shared/tournament/matches/match-steps';

/** Chooses among what a player is offered. */
type Choose = <T>(options: readonly T[]) => T | undefined;

/** Settles every step of the next game as players would, then reports its winner or, with null, a draw. */
export function playGame(
  match: MatchState,
  winnerId: string | null,
  choose: Choose = (options) => options[0],
): MatchState {
  const action = nextAction(match, winnerId, choose);
  const answer = applyStep(match, action);
  // A refused action stops the test at once; trying it again from the same state could go on
  // forever.
  if (!answer.ok) throw new Error(`${JSON.stringify(action)}: ${answer.error}`);
  return action.type === 'report_game' ? answer.state : playGame(answer.state, winnerId, choose);
}

function nextAction(match: MatchState, winnerId: string | null, choose: Choose): MatchAction {
  const { p1, p2, bans, selections } = match;
  const game = currentGame(match);
  const turn = whoseTurn(match);
  const type = currentStep(match);
  // When both may act, whoever has selected for this game drops out, so the next call moves on to
  // the other player.
  const waiting = [p1.id, p2.id].filter(
    (id) => !selections.some((selection) => selection.game === game && selection.by === id),
  );
  const by = (turn === null || turn === 'both' ? choose(waiting) : turn) ?? '';
  const order = choose(['first', 'second'] as const) ?? 'first';
  switch (type) {
    case 'ban_roll':
      return { type, by, choice: order };
    case 'first_player':
      return { type, by, choice: order, game };
    case 'ban': {
      const { roster } = by === p1.id ? p2 : p1;
      // Bans hit the opponent's roster, and a hero this player has already banned isn't offered
      // again.
      const banned = bans.filter((ban) => ban.by === by).map(({ hero }) => hero);
      return { type, by, hero: choose(roster.filter((hero) => !banned.includes(hero))) ?? '' };
    }
    case 'pick':
    case 'select':
      return { type, by, hero: choose(legalHeroes(match, by)) ?? '', game };
    case 'active':
      // The health is the same whoever wins, so each game adds 9 − 4 = 5 to the first player's
      // health difference, even a lost or drawn one.
      return { type: 'report_game', game, winnerId, isDraw: winnerId === null, p1Hp: 9, p2Hp: 4 };
  }
}
