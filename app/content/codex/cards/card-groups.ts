import type { TcgCard, TcgSet } from '#shared/api/cards';
import { chunksOf, groupBy } from '#shared/lib/lists';

interface CardGroup {
  code: string;
  name: string;
  cards: readonly TcgCard[];
}

/** The cards under their sets, in the order in which those first occur. */
export function groupCardsBySet(cards: readonly TcgCard[], sets: readonly TcgSet[]): CardGroup[] {
  const names = new Map(sets.map(({ code, name }) => [code, name]));
  return [...groupBy(cards, ({ set }) => set)].map(([code, ofSet]) => ({
    code,
    name: names.get(code) || code,
    cards: ofSet,
  }));
}

/** Fills whole rows of any number of columns from 2 to 6, so that nobody sees where a chunk ends. */
const CHUNK_SIZE = 60;

export function cardChunks(cards: readonly TcgCard[]): TcgCard[][] {
  return chunksOf(cards, CHUNK_SIZE);
}
