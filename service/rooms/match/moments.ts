import type { GameState } from '#shared/api/game-state';
import type { Match } from './match';

/** A copy of the game's state, without connections, hosts and camera checks. */
export function momentOf(state: GameState) {
  const { activePlayerIndex, turnNumber, currentPhase, trackers, healthChangeLog } = state;
  // The submitted values aren't kept, so after a return everybody has to roll again.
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

/** Restores a saved state. The copy isn't changed, so it can be restored again. */
export function returnTo(match: Match, moment: Moment): void {
  const { isFinished, table, players } = structuredClone(moment);
  match.dropQuestions();
  match.choices.clear();
  Object.assign(match.state, table);
  for (const [seat, player] of match.state.players.entries()) Object.assign(player, players[seat]);
  // Restoring never ends a match, but it can reopen one.
  if (!isFinished) match.resume();
}
