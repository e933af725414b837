import { firstPhaseOf } from './first-state';
import type { Match } from './match';

/** On to the next player who still stands. */
export function passTurn({ state, note }: Match): void {
  const { players, activePlayerIndex: before } = state;
  const following = players.map((_, step) => (before + step + 1) % players.length);
  state.activePlayerIndex = following.find((index) => !players[index]?.isEliminated) ?? before;
  state.turnNumber += 1;
  state.currentPhase = firstPhaseOf(state.gameType);
  note('turn_change', players[before]?.id);
}
