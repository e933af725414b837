import { type RefObject, useEffect, useRef } from 'react';

/** Brings the hero into view who is opened, and back to their tile when they are closed again. */
export function useViewOfHero(place: RefObject<HTMLElement | null>, slug: string | null): void {
  const before = useRef<string | null>(null);
  useEffect(() => {
    const left = before.current;
    before.current = slug;
    if (slug) {
      place.current?.focus({ preventScroll: true });
      // By then the rules beside the hero have taken their room.
      requestAnimationFrame(() => place.current?.scrollIntoView({ block: 'start' }));
    } else if (left) {
      const tile = place.current?.querySelector<HTMLElement>(`[data-slug="${CSS.escape(left)}"]`);
      tile?.focus({ preventScroll: true });
      tile?.scrollIntoView({ block: 'center' });
    }
  }, [slug, place]);
}
