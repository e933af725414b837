import { type RefObject, useState } from 'react';
import { useIsNear } from './use-is-near';

/**
 * Whether to draw what stands in a place: when that is about to come into view, and from then on. What is `isWanted` is
 * drawn at once, wherever it is.
 */
export function useDrawnNearby(place: RefObject<Element | null>, isWanted: boolean): boolean {
  const [isDrawn, setDrawn] = useState(isWanted);
  const isNear = useIsNear(place, { isWatched: !isDrawn });
  if (!isDrawn && (isWanted || isNear)) setDrawn(true);
  return isDrawn;
}
