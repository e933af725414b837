/*
 * Gives the player a one-sentence explanation of what each deck mode asks for.
 */
import type { DeckModeId } from '#shared/lobby/deck-modes';

export const DECK_MODE_TEXTS: Readonly<Record<DeckModeId, string>> = {
  select: 'Play one deck you pick, or none.',
  bring3ban1: 'Bring 3 decks, your opponent bans 1.',
  random: 'Bring 2 or more, one is drawn at random.',
};
