import type { TcgCard, TcgSet } from '#shared/api/cards';
import { chanceOf } from '../../core/chance';
import type { CardGame } from './games/card-game';
import { ARTISTS, SET_NAMES } from './words';

export interface Catalog {
  sets: readonly TcgSet[];
  /** In order of their sets, newest set first. */
  cards: readonly TcgCard[];
}

const NEWEST_SET = new Date('2026-11-06');
const MONTHS_BETWEEN_SETS = 4;

function releaseDate(setIndex: number): string {
  const date = new Date(NEWEST_SET);
  date.setUTCMonth(date.getUTCMonth() - setIndex * MONTHS_BETWEEN_SETS);
  return date.toISOString().slice(0, 10);
}

/** Generates about `total` cards in sets of equal size; the same cards at every start. */
export function printCards(slug: string, { sets, make }: CardGame, total: number): Catalog {
  const perSet = Math.ceil(total / sets);
  const printed = SET_NAMES.slice(0, sets).map((name, index) => {
    const code = name.replace(/\W/g, '').slice(0, 3).toUpperCase();
    const cards = Array.from({ length: perSet }, (_, position): TcgCard => {
      const number = position + 1;
      const id = `${code}-${number}`;
      const chance = chanceOf(`${slug} ${id}`);
      return { id, set: code, number, image: `${id}.svg`, artist: chance.one(ARTISTS), ...make(chance) };
    });
    // In games with many sets the oldest have no release date, as promotional sets do.
    const releasedAt = index < 20 ? releaseDate(index) : undefined;
    return { set: { code, name, count: perSet, releasedAt }, cards };
  });
  return { sets: printed.map(({ set }) => set), cards: printed.flatMap(({ cards }) => cards) };
}
