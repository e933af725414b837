import { type ReactNode, startTransition, useCallback, useState } from 'react';

/** How far outside the view something is drawn already. */
const MARGIN = '800px';

interface DrawnNearbyProps {
  /** About how high the content will be. */
  height: string;
  /** Whether to draw it wherever it is. */
  isWanted: boolean;
  children: ReactNode;
}

/** Draws its content when that is about to come into view: the page would stand still for a whole book. */
export function DrawnNearby({ height, isWanted, children }: DrawnNearbyProps) {
  const [isDrawn, setDrawn] = useState(isWanted);
  if (isWanted && !isDrawn) setDrawn(true);

  const watch = useCallback((place: HTMLElement | null) => {
    if (!place) return;
    const observer = new IntersectionObserver(
      (entries) => {
        if (entries.some(({ isIntersecting }) => isIntersecting)) startTransition(() => setDrawn(true));
      },
      { scrollMargin: MARGIN },
    );
    observer.observe(place);
    return () => observer.disconnect();
  }, []);

  return isDrawn ? children : <div ref={watch} style={{ height }} />;
}
