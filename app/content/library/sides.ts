import type { Pillar } from '#shared/navigation/pillars';
import './sides.css';

/** The sides of a comparison. Used as `data-side` for their colours. */
export const SIDES = ['a', 'b'] as const;

export type Side = (typeof SIDES)[number];

export type BySide<T> = Readonly<Record<Side, T>>;

/** The panel accents that are most similar to the colours of the sides. */
export const SIDE_PANELS: BySide<Pillar> = { a: 'library', b: 'colosseum' };

export const OTHER_SIDE: BySide<Side> = { a: 'b', b: 'a' };

/** Calls `make` for each side. */
export function bothSides<T>(make: (side: Side) => T): BySide<T> {
  return { a: make('a'), b: make('b') };
}
