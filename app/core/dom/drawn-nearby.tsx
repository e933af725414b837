import { type ReactNode, useRef } from 'react';
import { useDrawnNearby } from './use-drawn-nearby';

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
  const isDrawn = useDrawnNearby(place, isWanted);
  return isDrawn ? children : <div ref={place} style={{ height }} />;
}
