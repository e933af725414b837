import { type ComponentProps, useRef } from 'react';
import { useDrawnNearby } from '../../../core/dom/use-drawn-nearby';
import { HeroPortrait } from './hero-portrait';

interface PortraitNearbyProps extends ComponentProps<typeof HeroPortrait> {
  /** Load the picture immediately, wherever it is. */
  isWanted: boolean;
}

/** A hero's picture in a long list. It is loaded when it is about to be scrolled into view. */
export function PortraitNearby({ isWanted, ...portrait }: PortraitNearbyProps) {
  const place = useRef<HTMLSpanElement>(null);
  const isDrawn = useDrawnNearby(place, isWanted);
  if (isDrawn) return <HeroPortrait {...portrait} />;
  return <span ref={place} role="img" aria-label={portrait.name} />;
}
