import type { TcgCard, TcgSet } from '#shared/api/cards';
import { groupBy } from '#shared/lib/lists';

export interface CardGroup {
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
