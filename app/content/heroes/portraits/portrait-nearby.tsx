import { type ComponentProps, useRef } from 'react';
import { useDrawnNearby } from '../../../core/dom/use-drawn-nearby';
import { HeroPortrait } from './hero-portrait';

interface PortraitNearbyProps extends ComponentProps<typeof HeroPortrait> {
  /** Whether to draw it wherever it is. */
  isWanted: boolean;
}

/** A hero's picture in a long list, drawn when it is about to come into view. */
export function PortraitNearby({ isWanted, ...portrait }: PortraitNearbyProps) {
  const place = useRef<HTMLSpanElement>(null);
  const isDrawn = useDrawnNearby(place, isWanted);
  if (isDrawn) return <HeroPortrait {...portrait} />;
  return <span ref={place} role="img" aria-label={portrait.name} />;
}
