import type { Pillar } from '#shared/navigation/pillars';
import './sides.css';

/** The two heroes of a comparison, for the `data-side` of what shows one of them. */
export const SIDES = ['a', 'b'] as const;

export type Side = (typeof SIDES)[number];

export type BySide<T> = Readonly<Record<Side, T>>;

/** The panels that come closest to the sides' colours. */
export const SIDE_PANELS: BySide<Pillar> = { a: 'library', b: 'colosseum' };

export const OTHER_SIDE: BySide<Side> = { a: 'b', b: 'a' };

/** The same for each side, as one record. */
export function bothSides<T>(make: (side: Side) => T): BySide<T> {
  return { a: make('a'), b: make('b') };
}
