/*
 * Computes the deck list after a save or a delete without changing the given one, so that React
 * sees a new object. The decks and the counts per game have to change together, as the tab shows
 * both.
 */
import type { Deck, DeckList } from '#shared/api/decks';
import { DECK_GAMES, type DeckGame } from '#shared/cards/deck-rules';
import type { GameType } from '#shared/games/game-types';
import { compareCodeUnits, sortedBy } from '#shared/lib/sorting';

/** The first game for which the player has decks. */
export function firstDeckGame({ counts }: Pick<DeckList, 'counts'>): DeckGame {
  return DECK_GAMES.find((game) => (counts[game] ?? 0) > 0) ?? DECK_GAMES[0];
}

/**
 * Never goes below 0, and a missing count starts from 0.
 */
const moved = (counts: DeckList['counts'], game: GameType, by: 1 | -1) => ({
  ...counts,
  [game]: Math.max(0, (counts[game] ?? 0) + by),
});

/** Adds or replaces the saved deck. It becomes the first one. */
export function withSavedDeck(list: DeckList, saved: Deck): DeckList {
  const before = list.decks.find(({ id }) => id === saved.id);
  const others = list.decks.filter((deck) => deck !== before);
  // A replaced deck is first taken off its old count, so 3 decks become 2 and then 3 again.
  const without = before ? moved(list.counts, before.gameType, -1) : list.counts;
  return {
    ...list,
    decks: sortedBy([...others, saved], (a, b) => compareCodeUnits(b.updatedAt, a.updatedAt)),
    counts: moved(without, saved.gameType, 1),
  };
}

export function withoutDeck(list: DeckList, { id, gameType }: Deck): DeckList {
  return {
    ...list,
    decks: list.decks.filter((deck) => deck.id !== id),
    counts: moved(list.counts, gameType, -1),
  };
}
