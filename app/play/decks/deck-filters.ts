import type { Deck } from '#shared/api/decks';
import { shuffled } from '#shared/lib/lists';
import { matchesQuery } from '#shared/lib/search';
import type { DeckModeId } from '#shared/lobby/deck-modes';
import { minDecksFor } from './deck-choice';

export interface DeckFilters {
  search: string;
  /** "all" or a colour. */
  identity: string;
  /** "all", the id of a format, or "none" for decks without a format, which can be used in all. */
  format: string;
  sort: 'az' | 'za' | 'recent';
}

export function filterDecks(decks: readonly Deck[], { search, identity, format, sort }: DeckFilters): Deck[] {
  const found = decks.filter(
    (deck) =>
      matchesQuery(deck.name, search) &&
      (identity === 'all' || deck.identity.includes(identity)) &&
      (format === 'all' || (deck.formatId ?? 'none') === format),
  );
  if (sort === 'recent') return found.sort((one, other) => other.updatedAt.localeCompare(one.updatedAt));
  found.sort((one, other) => one.name.localeCompare(other.name));
  return sort === 'za' ? found.reverse() : found;
}

const TO_DRAW: Readonly<Record<DeckModeId, number>> = { select: 1, bring3ban1: 3, random: 2 };

export const decksNeeded = (mode: DeckModeId) => Math.max(1, minDecksFor(mode));

/** A random valid choice, or null if there are too few decks. */
export function randomDeckChoice(
  mode: DeckModeId,
  decks: readonly Deck[],
  random?: () => number,
): { mode: DeckModeId; deckIds: string[] } | null {
  if (decks.length < decksNeeded(mode)) return null;
  const deckIds = shuffled(decks, random).map(({ id }) => id);
  return { mode, deckIds: deckIds.slice(0, TO_DRAW[mode]) };
}
