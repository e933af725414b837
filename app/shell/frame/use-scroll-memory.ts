import { type RefObject, useLayoutEffect } from 'react';
import { useLocation } from 'react-router';
import { onScrollByHand } from '../../core/dom/scroll-by-hand';

/** Another screen begins at its top; one that the player comes back to, or loads anew, goes on where it was left. */
export function useScrollMemory(area: RefObject<HTMLElement | null>): void {
  const { key, pathname, search } = useLocation();
  // What a hub has open under one path fills the screen, too.
  const screen = `${pathname} ${new URLSearchParams(search).get('id') ?? ''}`;

  // biome-ignore lint/correctness/useExhaustiveDependencies: what changes within a screen leaves it where it is.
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

/** Each entry of the window's history has its own. Those that plain links have made are unknown to the router. */
function placeName(routerKey: string, screen: string): string {
  return `scrolled ${window.navigation?.currentEntry?.key ?? routerKey} ${screen}`;
}

/** Stays there while the screen loads, below as above it, until the player does anything. */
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
