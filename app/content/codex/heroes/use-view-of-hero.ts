import { type RefObject, useEffect, useRef } from 'react';

/** Scrolls to the hero when they are opened, and back to their tile when they are closed. */
export function useViewOfHero(place: RefObject<HTMLElement | null>, slug: string | null): void {
  const before = useRef<string | null>(null);
  useEffect(() => {
    const left = before.current;
    before.current = slug;
    if (slug) {
      place.current?.focus({ preventScroll: true });
      // Wait for the rules panel to open, because it changes the layout.
      requestAnimationFrame(() => place.current?.scrollIntoView({ block: 'start' }));
    } else if (left) {
      const tile = place.current?.querySelector<HTMLElement>(`[data-slug="${CSS.escape(left)}"]`);
      tile?.focus({ preventScroll: true });
      tile?.scrollIntoView({ block: 'center' });
    }
  }, [slug, place]);
}
