/*
 * Plays a match forward one action at a time. nextAction reads the open step and the player to act
 * from the state, applyStep turns the action into a new state, and playGame calls itself with that
 * state until a result is reported. A refused action ends the run with an error that names the
 * action.
 */
import { legalHeroes } from './legal-heroes';
import { applyStep, type MatchAction } from './match-actions';
import { currentGame, type MatchState } from './match-state';
import { currentStep, whoseTurn } from './match-steps';

/** Values for the winner's remaining health. */
const HEALTH_LEFT = [9, 4, 17, 1, 26, 12];

/** Chooses one of the options. */
type Choose = <T>(options: readonly T[]) => T | undefined;

/** Simulates the next game for both players, as for bots: all choices, then the result. A null winner means a draw. */
export function playGame(
  match: MatchState,
  winnerId: string | null,
  choose: Choose = (options) => options[0],
): MatchState {
  const action = nextAction(match, winnerId, choose);
  const answer = applyStep(match, action);
  if (!answer.ok) throw new Error(`${JSON.stringify(action)}: ${answer.error}`);
  return action.type === 'report_game' ? answer.state : playGame(answer.state, winnerId, choose);
}

function nextAction(match: MatchState, winnerId: string | null, choose: Choose): MatchAction {
  const { p1, p2, bans, selections } = match;
  const game = currentGame(match);
  const turn = whoseTurn(match);
  const type = currentStep(match);
  // In secret selection either player may act, so those who already chose for this game are left
  // out. With the default `choose`, p1 selects first, then p2.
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
      // Bans hit the opponent's roster. Leaving out the player's own earlier bans keeps a format
      // with two bans from naming one hero twice.
      const { roster } = by === p1.id ? p2 : p1;
      const banned = bans.filter((ban) => ban.by === by).map(({ hero }) => hero);
      return { type, by, hero: choose(roster.filter((hero) => !banned.includes(hero))) ?? '' };
    }
    case 'pick':
    case 'select':
      return { type, by, hero: choose(legalHeroes(match, by)) ?? '', game };
    case 'active': {
      const left = choose(HEALTH_LEFT) ?? 0;
      // Only the winner keeps health. In a draw `winnerId` is null, so both sides end at 0.
      const [p1Hp, p2Hp] = [p1.id, p2.id].map((id) => (id === winnerId ? left : 0));
      return { type: 'report_game', game, winnerId, isDraw: winnerId === null, p1Hp, p2Hp };
    }
  }
}
