import type { GameState } from '#shared/api/game-state';
import type { Match } from './match';

/** How the game stands, without who is there, who runs it and whose camera is checked. */
export function momentOf(state: GameState) {
  const { activePlayerIndex, turnNumber, currentPhase, trackers, healthChangeLog } = state;
  // What was thrown so far is forgotten by then, so everybody throws again.
  const rolloff = state.rolloff?.result === null ? { ...state.rolloff, submissions: [] } : state.rolloff;
  return structuredClone({
    isFinished: state.isFinished,
    table: { activePlayerIndex, turnNumber, currentPhase, trackers, rolloff, healthChangeLog },
    players: state.players.map(({ health, cp, isEliminated, statusEffects }) => ({
      health,
      cp,
      isEliminated,
      statusEffects,
    })),
  });
}

export type Moment = ReturnType<typeof momentOf>;

/** Sets the game up as it stood then. It can be returned to as often as somebody wants. */
export function returnTo(match: Match, moment: Moment): void {
  const { isFinished, table, players } = structuredClone(moment);
  match.dropQuestions();
  match.choices.clear();
  Object.assign(match.state, table);
  for (const [seat, player] of match.state.players.entries()) Object.assign(player, players[seat]);
  // Nobody wins by a jump, but a result can be taken back by one.
  if (!isFinished) match.resume();
}
