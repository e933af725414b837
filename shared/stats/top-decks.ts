import { mostFirst, sortedBy } from '#shared/lib/sorting';
import { sumOf } from './measures';

interface DeckRecord {
  wins?: number;
  losses?: number;
}

/** The decks, or heroes, that won most; of equal ones those that needed more games come first. */
export function topDecksByWins<D extends DeckRecord>(decks: readonly D[] | null | undefined, n = 5): D[] {
  const decidedGames = (deck: D) => sumOf([deck.wins, deck.losses]);
  const played = (decks ?? []).filter((deck) => decidedGames(deck) > 0);
  return sortedBy<D>(played, mostFirst('wins'), (a, b) => decidedGames(b) - decidedGames(a)).slice(0, n);
}
