/*
 * Turns a match state into the smaller state for the broadcast window. Each field is picked by
 * name, so a field added to `GameState` doesn't reach viewers until it is also added here.
 */
import type { GameState } from '#shared/api/game-state';
import type { BroadcastState } from '#shared/bridge/protocol';
import {
  BROADCAST_MAX_EFFECTS,
  BROADCAST_MAX_PLAYERS,
  BROADCAST_TEXT_MAX,
} from '#shared/broadcast/state-limits';
import { cutText } from '#shared/lib/texts';

const clipBroadcastText = (text: string) => cutText(text, BROADCAST_TEXT_MAX);

/**
 * Reduces a match to what viewers may see. The result stays within the limits of the main process, which rejects longer
 * lists and texts.
 */
export function toBroadcastSnapshot(gameState: GameState | null): BroadcastState | null {
  // Without a match there is no snapshot, and the overlay shows its placeholders.
  if (!gameState) return null;
  const { players, currentPhase, turnNumber, activePlayerIndex } = gameState;
  // Lists are cut before they are mapped, so dropped entries cost nothing. Numbers pass unchanged,
  // and a missing `characterId` becomes an empty text.
  return {
    players: players
      .slice(0, BROADCAST_MAX_PLAYERS)
      .map(({ id, displayName, characterId = '', health, maxHealth, cp, statusEffects }) => ({
        id: clipBroadcastText(id),
        name: clipBroadcastText(displayName),
        characterId: clipBroadcastText(characterId),
        health,
        maxHealth,
        cp,
        statusEffects: statusEffects
          .slice(0, BROADCAST_MAX_EFFECTS)
          .map(({ name, stacks }) => ({ name: clipBroadcastText(name), stacks })),
      })),
    currentPhase: clipBroadcastText(currentPhase),
    turnNumber,
    activePlayerIndex,
  };
}
