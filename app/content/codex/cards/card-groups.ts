import type { TcgCard, TcgSet } from '#shared/api/cards';
import { groupBy } from '#shared/lib/lists';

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

export function chunksOf<T>(items: readonly T[]): T[][] {
  const count = Math.ceil(items.length / CHUNK_SIZE);
  return Array.from({ length: count }, (_, n) => items.slice(n * CHUNK_SIZE, (n + 1) * CHUNK_SIZE));
}
