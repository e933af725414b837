import type { ReactNode } from 'react';
import { chunksOf } from '#shared/lib/lists';
import { DrawnNearby } from '../../dom/drawn-nearby';

const ROWS_AT_ONCE = 20;

interface LongListProps<T> {
  items: readonly T[];
  /**
   * The estimated height of a row with its gap, as a CSS length. Used for the placeholders of rows that aren't rendered
   * yet.
   */
  rowHeight: string;
  children: (item: T) => ReactNode;
}

/** A list for hundreds of rows. Rows are rendered when they are about to be scrolled into view. */
export function LongList<T>({ items, rowHeight, children }: LongListProps<T>) {
  return chunksOf(items, ROWS_AT_ONCE).map((chunk, index) => (
    <DrawnNearby
      // biome-ignore lint/suspicious/noArrayIndexKey: a chunk that was rendered stays so, even if its items change.
      key={index}
      height={`calc(${chunk.length} * ${rowHeight})`}
      isWanted={index === 0}
    >
      {chunk.map(children)}
    </DrawnNearby>
  ));
}
