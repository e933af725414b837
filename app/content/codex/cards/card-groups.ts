import type { TcgCard, TcgSet } from '#shared/api/cards';
import { chunksOf, groupBy } from '#shared/lib/lists';

interface CardGroup {
  code: string;
  name: string;
  cards: readonly TcgCard[];
}

/** Groups the cards by set, in the order in which the sets first appear. */
export function groupCardsBySet(cards: readonly TcgCard[], sets: readonly TcgSet[]): CardGroup[] {
  const names = new Map(sets.map(({ code, name }) => [code, name]));
  return [...groupBy(cards, ({ set }) => set)].map(([code, ofSet]) => ({
    code,
    name: names.get(code) || code,
    cards: ofSet,
  }));
}

/** Divisible by 2 to 6, so that each chunk fills its last row with any of these numbers of columns. */
const CHUNK_SIZE = 60;

export function cardChunks(cards: readonly TcgCard[]): TcgCard[][] {
  return chunksOf(cards, CHUNK_SIZE);
}
