import { type ReactNode, useRef } from 'react';
import { useDrawnNearby } from './use-drawn-nearby';

interface DrawnNearbyProps {
  /** The estimated height of the content, as a CSS length. */
  height: string;
  /** Render the content immediately, wherever it is. */
  isWanted: boolean;
  children: ReactNode;
}

/**
 * Renders its content when it is about to be scrolled into view. For long texts, which would block the page if they
 * were rendered at once.
 */
export function DrawnNearby({ height, isWanted, children }: DrawnNearbyProps) {
  const place = useRef<HTMLDivElement>(null);
  const isDrawn = useDrawnNearby(place, isWanted);
  return isDrawn ? children : <div ref={place} style={{ height }} />;
}
