import { useEffect, useRef, useState } from 'react';
import { type ScrollArrows, scrollArrowState, scrollStep } from './scroll-arrows';

/**
 * The state of the scroll arrows. It is updated when the track is scrolled or resized or the number of items changes.
 */
export function useScrollArrows(itemCount: number) {
  const track = useRef<HTMLDivElement>(null);
  const [arrows, setArrows] = useState<ScrollArrows>({ left: false, right: false });

  // biome-ignore lint/correctness/useExhaustiveDependencies: the width depends on the number of items.
  useEffect(() => {
    const element = track.current;
    if (!element) return;
    const measure = () => {
      const { scrollLeft, scrollWidth, clientWidth } = element;
      const next = scrollArrowState(scrollLeft, scrollWidth, clientWidth);
      setArrows((now) => (now.left === next.left && now.right === next.right ? now : next));
    };
    measure();
    const resizes = new ResizeObserver(measure);
    resizes.observe(element);
    element.addEventListener('scroll', measure, { passive: true });
    return () => {
      resizes.disconnect();
      element.removeEventListener('scroll', measure);
    };
  }, [itemCount]);

  const scroll = (direction: -1 | 1) => {
    const element = track.current;
    element?.scrollBy({ left: direction * scrollStep(element.clientWidth) });
  };
  return { track, arrows, scroll };
}
