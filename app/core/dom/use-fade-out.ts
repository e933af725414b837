import { usePresence } from 'motion/react';
import { type RefObject, useEffect } from 'react';

/** Whether the element is still wanted. Inside an `AnimatePresence` it stays until its style sheet has faded it out. */
export function useFadeOut(element: RefObject<HTMLElement | null>): boolean {
  const [wanted, leave] = usePresence();
  useEffect(() => {
    if (wanted) return;
    const animations = element.current?.getAnimations() ?? [];
    Promise.allSettled(animations.map(({ finished }) => finished)).then(leave);
  }, [element, wanted, leave]);
  return wanted;
}
