/*
 * Defines the deck modes of card-game lobbies and checks decks against them. The type and the
 * guard follow from the list of ids. A new id must also get limits in the count table, or the code
 * doesn't compile; the list of display names isn't checked in this way.
 */
import { DECK_LIMITS } from '#shared/cards/deck-rules';
import { isOneOf, isRecord, ownValue } from '#shared/lib/records';
import { BRING_COUNT } from './draft-modes';

/** How decks are chosen in a card-game lobby. */
export const DECK_MODE_IDS = ['select', 'bring3ban1', 'random'] as const;

export type DeckModeId = (typeof DECK_MODE_IDS)[number];

export const DECK_MODES: readonly { id: DeckModeId; name: string }[] = [
  { id: 'select', name: 'Select Deck' },
  { id: 'bring3ban1', name: 'Bring 3 Ban 1' },
  { id: 'random', name: 'Random' },
];

/**
 * Both limits are inclusive. `select` also accepts 0, so a player without a deck passes, while
 * `bring3ban1` needs exactly 3.
 */
export const DECKS_TO_BRING: Readonly<Record<DeckModeId, { min: number; max: number }>> = {
  select: { min: 0, max: 1 },
  bring3ban1: { min: BRING_COUNT, max: BRING_COUNT },
  random: { min: 2, max: DECK_LIMITS.perGame },
};

export function isDeckMode(value: unknown): value is DeckModeId {
  return isOneOf(DECK_MODE_IDS, value);
}

export function deckCountValid(mode: unknown, count: number): boolean {
  // An unknown mode has no entry, so it is invalid for every count instead of causing an error.
  const decks = ownValue(DECKS_TO_BRING, mode);
  return decks !== undefined && count >= decks.min && count <= decks.max;
}

/** A deck without a format matches every format of its game. */
export function deckMatchesFormat(
  deck: { gameType: string; formatId: string | null } | null,
  gameType: unknown,
  formatId: unknown,
): boolean {
  return (
    isRecord(deck) && deck.gameType === gameType && (deck.formatId === null || deck.formatId === formatId)
  );
}
