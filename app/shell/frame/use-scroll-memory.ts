import { type RefObject, useLayoutEffect } from 'react';
import { useLocation } from 'react-router';
import { onScrollByHand } from '../../core/dom/scroll-by-hand';

/** Scrolls a new screen to the top. Going back or reloading the page restores the scroll position. */
export function useScrollMemory(area: RefObject<HTMLElement | null>): void {
  const { key, pathname, search } = useLocation();
  // Hubs show several pages under the same path, distinguished by `id`.
  const screen = `${pathname} ${new URLSearchParams(search).get('id') ?? ''}`;

  // biome-ignore lint/correctness/useExhaustiveDependencies: other changes of the address don't open a new screen.
  useLayoutEffect(() => {
    const box = area.current;
    if (!box) return;
    box.scrollTop = 0;
    const place = Number(sessionStorage.getItem(placeName(key, screen)));
    if (place) return scrollOnceThere(box, place);
  }, [screen]);

  useLayoutEffect(() => {
    const box = area.current;
    const name = placeName(key, screen);
    const remember = () => sessionStorage.setItem(name, String(box?.scrollTop));
    box?.addEventListener('scroll', remember, { passive: true });
    return () => box?.removeEventListener('scroll', remember);
  }, [key, screen, area]);
}

/** One key for each history entry. The router doesn't know the keys of entries that were created by plain links. */
function placeName(routerKey: string, screen: string): string {
  return `scrolled ${window.navigation?.currentEntry?.key ?? routerKey} ${screen}`;
}

/** Keeps this scroll position while the content is loading, until the user does anything. */
function scrollOnceThere(box: HTMLElement, place: number): () => void {
  const goThere = () => {
    box.scrollTop = place;
  };
  const loading = new MutationObserver(goThere);
  loading.observe(box, { childList: true, subtree: true });
  const stopListening = onScrollByHand(window, end);
  function end(): void {
    loading.disconnect();
    stopListening();
  }
  goThere();
  return end;
}
