import { mostFirst, sortedBy } from '#shared/lib/sorting';
import { sumOf } from './measures';

interface DeckRecord {
  wins?: number;
  losses?: number;
}

/** The decks or heroes with the most wins. With equal wins, more games rank higher. */
export function topDecksByWins<D extends DeckRecord>(decks: readonly D[] | null | undefined, n = 5): D[] {
  const decidedGames = (deck: D) => sumOf([deck.wins, deck.losses]);
  const played = (decks ?? []).filter((deck) => decidedGames(deck) > 0);
  return sortedBy<D>(played, mostFirst('wins'), (a, b) => decidedGames(b) - decidedGames(a)).slice(0, n);
}
