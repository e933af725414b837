import { useEffect, useRef, useState } from 'react';
import { type ScrollArrows, scrollArrowState, scrollStep } from './scroll-arrows';

/** The arrows of a track that scrolls sideways, measured anew when it scrolls, is resized or holds other items. */
export function useScrollArrows(itemCount: number) {
  const track = useRef<HTMLDivElement>(null);
  const [arrows, setArrows] = useState<ScrollArrows>({ left: false, right: false });

  // biome-ignore lint/correctness/useExhaustiveDependencies: other items have another width.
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
