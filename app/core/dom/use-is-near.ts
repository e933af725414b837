import { type RefObject, startTransition, useEffect, useState } from 'react';

/** How far outside the view something is near, so that it has come when it is scrolled to. */
const MARGIN = '200px';

const watched = new WeakMap<Element, (isNear: boolean) => void>();

/** One for all: it looks after thousands at once. */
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

/** Whether the element is in the view or nearly so. What isn't needs no content. */
export function useIsNear(
  element: RefObject<Element | null>,
  { isWatched = true, atFirst = false } = {},
): boolean {
  const [isNear, setNear] = useState(atFirst);
  useEffect(() => {
    if (!isWatched || !element.current) return;
    // In pieces, so that a quick scroll over many of them stays smooth.
    return watch(element.current, (next) => startTransition(() => setNear(next)));
  }, [element, isWatched]);
  return isNear;
}
