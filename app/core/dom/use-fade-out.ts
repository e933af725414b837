import { usePresence } from 'motion/react';
import { type RefObject, useEffect } from 'react';

/**
 * False while the element fades out. Inside an `AnimatePresence` it stays in the page until its CSS animations have
 * finished.
 */
export function useFadeOut(element: RefObject<HTMLElement | null>): boolean {
  const [wanted, leave] = usePresence();
  useEffect(() => {
    if (wanted) return;
    const animations = element.current?.getAnimations() ?? [];
    Promise.allSettled(animations.map(({ finished }) => finished)).then(leave);
  }, [element, wanted, leave]);
  return wanted;
}
