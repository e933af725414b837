import type { MatchFound } from '#shared/api/matchmaking';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { DraftMode } from '#shared/lobby/draft-modes';

/** The route for a match that was found: its draft or, if there is nothing to choose, the match itself. */
export function matchDestination(
  gameType: GameType,
  lobbyCode: string,
  deckMode?: MatchFound['deckMode'],
  resolvedSelectionMode?: MatchFound['resolvedSelectionMode'],
): string {
  const isBlind = resolvedSelectionMode === DraftMode.PICK || resolvedSelectionMode === DraftMode.RANDOM;
  const hasDraft = hasHeroes(gameType) || (deckMode === 'bring3ban1' && !isBlind);
  return `/${hasDraft ? 'draft' : 'game'}/${lobbyCode}`;
}
