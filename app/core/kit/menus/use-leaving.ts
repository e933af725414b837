/*
 * Subscribes to the document and the window once, when the component mounts, and unsubscribes when
 * it unmounts. The listeners read the arguments of the latest render through a ref, so callers may
 * pass a new array and function each time.
 */
import { type RefObject, useEffect, useRef } from 'react';

/** Calls `leave` on a press outside the elements and when the screen changes. */
export function useLeaving(elements: RefObject<HTMLElement | null>[], leave: () => void): void {
  const latest = useRef({ elements, leave });
  latest.current = { elements, leave };
  useEffect(() => {
    const onLeave = () => latest.current.leave();
    const onPress = ({ target }: MouseEvent) => {
      const inside = latest.current.elements.some(({ current }) => current?.contains(target as Node));
      if (!inside) onLeave();
    };
    // Listening in the capture phase also catches presses whose propagation is stopped further
    // down.
    document.addEventListener('mousedown', onPress, true);
    // Going back to another hash can fire both events, so `leave` has to tolerate a second call.
    window.addEventListener('hashchange', onLeave);
    window.addEventListener('popstate', onLeave);
    return () => {
      document.removeEventListener('mousedown', onPress, true);
      window.removeEventListener('hashchange', onLeave);
      window.removeEventListener('popstate', onLeave);
    };
  }, []);
}
