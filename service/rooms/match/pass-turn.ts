/*
 * Hands the turn on around the table and returns to the first phase.
 */
import { firstPhaseOf } from './first-state';
import type { Match } from './match';

/** Starts the turn of the next player who isn't eliminated. */
export function passTurn({ state, note }: Match): void {
  const { players, activePlayerIndex: before } = state;
  // With three players and seat 1 active this gives 2, 0, 1, so the current seat is tried last.
  const following = players.map((_, step) => (before + step + 1) % players.length);
  state.activePlayerIndex = following.find((index) => !players[index]?.isEliminated) ?? before;
  state.turnNumber += 1;
  state.currentPhase = firstPhaseOf(state.gameType);
  note('turn_change', players[before]?.id);
}
