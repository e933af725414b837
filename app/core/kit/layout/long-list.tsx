import type { ReactNode } from 'react';
import { chunksOf } from '#shared/lib/lists';
import { DrawnNearby } from '../../dom/drawn-nearby';

const ROWS_AT_ONCE = 20;

interface LongListProps<T> {
  items: readonly T[];
  /** About as high as a row with the gap below it, in CSS: until a row is drawn, its place is kept. */
  rowHeight: string;
  children: (item: T) => ReactNode;
}

/** A list that may have hundreds of rows, of which only those near the view are drawn. */
export function LongList<T>({ items, rowHeight, children }: LongListProps<T>) {
  return chunksOf(items, ROWS_AT_ONCE).map((chunk, index) => (
    <DrawnNearby
      // biome-ignore lint/suspicious/noArrayIndexKey: whatever comes to a place that was seen is drawn there.
      key={index}
      height={`calc(${chunk.length} * ${rowHeight})`}
      isWanted={index === 0}
    >
      {chunk.map(children)}
    </DrawnNearby>
  ));
}
