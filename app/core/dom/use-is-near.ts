import { type RefObject, startTransition, useEffect, useState } from 'react';

/**
 * Elements this far outside the view count as near, so that their content is ready when they are scrolled into view.
 */
const MARGIN = '200px';

const watched = new WeakMap<Element, (isNear: boolean) => void>();

/** One observer for all elements, because there may be thousands. */
let observer: IntersectionObserver | undefined;

function watch(element: Element, onChange: (isNear: boolean) => void): () => void {
  observer ??= new IntersectionObserver(
    (entries) => {
      for (const { target, isIntersecting } of entries) watched.get(target)?.(isIntersecting);
    },
    { scrollMargin: MARGIN },
  );
  watched.set(element, onChange);
  observer.observe(element);
  return () => observer?.unobserve(element);
}

/** Whether the element is in view or close to it. Elements that aren't can leave out their content. */
export function useIsNear(
  element: RefObject<Element | null>,
  { isWatched = true, atFirst = false } = {},
): boolean {
  const [isNear, setNear] = useState(atFirst);
  useEffect(() => {
    if (!isWatched || !element.current) return;
    // A transition can be interrupted, so fast scrolling past many elements stays smooth.
    return watch(element.current, (next) => startTransition(() => setNear(next)));
  }, [element, isWatched]);
  return isNear;
}
