import { type ReactNode, useRef, useState } from 'react';
import { useIsNear } from './use-is-near';

interface DrawnNearbyProps {
  /** About how high the content will be. */
  height: string;
  /** Whether to draw it wherever it is. */
  isWanted: boolean;
  children: ReactNode;
}

/** Draws its content when that is about to come into view: the page would stand still for a whole book. */
export function DrawnNearby({ height, isWanted, children }: DrawnNearbyProps) {
  const place = useRef<HTMLDivElement>(null);
  const [isDrawn, setDrawn] = useState(isWanted);
  const isNear = useIsNear(place, { isWatched: !isDrawn });
  if (!isDrawn && (isWanted || isNear)) setDrawn(true);
  return isDrawn ? children : <div ref={place} style={{ height }} />;
}
