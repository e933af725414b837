import { hasHeroes } from '#shared/games/has-heroes';
import { DraftMode } from './draft-modes';
import type { LobbySettings } from './lobby-settings';

/** True if the match starts with a draft of heroes or decks. */
export function hasDraft({ gameType = 'DICE_THRONE', selectionMode, deckMode }: LobbySettings): boolean {
  return hasHeroes(gameType) ? selectionMode === DraftMode.DRAFT : deckMode === 'bring3ban1';
}
