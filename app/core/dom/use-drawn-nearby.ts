import { type RefObject, useState } from 'react';
import { useIsNear } from './use-is-near';

/**
 * Whether to render the content of `place`: true as soon as it is about to be scrolled into view or `isWanted`, and
 * from then on.
 */
export function useDrawnNearby(place: RefObject<Element | null>, isWanted: boolean): boolean {
  const [isDrawn, setDrawn] = useState(isWanted);
  const isNear = useIsNear(place, { isWatched: !isDrawn });
  if (!isDrawn && (isWanted || isNear)) setDrawn(true);
  return isDrawn;
}
