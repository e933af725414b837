import { type RefObject, useLayoutEffect } from 'react';
import { NavigationType, useLocation, useNavigationType } from 'react-router';
import { onScrollByHand } from '../../core/dom/scroll-by-hand';
import { createPlayerStore } from '../../core/session/player-store';

/** How far the player has scrolled each entry of the window's history. */
const useScrollPlaces = createPlayerStore(() => ({ places: new Map<string, number>() }));

/** Another screen begins at its top, and one that the player comes back to goes on where it was left. */
export function useScrollMemory(area: RefObject<HTMLElement | null>): void {
  const { key, pathname, search } = useLocation();
  // What a hub has open under one path fills the screen, too.
  const screen = `${pathname} ${new URLSearchParams(search).get('id') ?? ''}`;
  // Plain links look like a way back too, but lead to an entry that is new and has no key of its own.
  const isNew = key === 'default' && history.state === null;
  const isReturn = useNavigationType() === NavigationType.Pop && !isNew;
  const entry = `${key} ${screen}`;

  // biome-ignore lint/correctness/useExhaustiveDependencies: what changes within a screen leaves it where it is.
  useLayoutEffect(() => {
    const box = area.current;
    if (!box) return;
    box.scrollTop = 0;
    const place = isReturn && useScrollPlaces.getState().places.get(entry);
    if (place) return scrollOnceThere(box, place);
  }, [screen]);

  useLayoutEffect(() => {
    const box = area.current;
    const { places } = useScrollPlaces.getState();
    const remember = () => void places.set(entry, box?.scrollTop ?? 0);
    box?.addEventListener('scroll', remember, { passive: true });
    return () => box?.removeEventListener('scroll', remember);
  }, [entry, area]);
}

/** Waits until as much has loaded, unless the player goes elsewhere meanwhile. */
function scrollOnceThere(box: HTMLElement, place: number): () => void {
  const stop = new AbortController();
  const tryIt = () => {
    if (box.scrollHeight - box.clientHeight < place) return;
    box.scrollTop = place;
    stop.abort();
  };
  const loading = new MutationObserver(tryIt);
  loading.observe(box, { childList: true, subtree: true });
  stop.signal.addEventListener('abort', () => loading.disconnect());
  stop.signal.addEventListener(
    'abort',
    onScrollByHand(box, () => stop.abort()),
  );
  tryIt();
  return () => stop.abort();
}
