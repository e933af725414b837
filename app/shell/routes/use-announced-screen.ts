import { useEffect, useRef } from 'react';
import { useLocation } from 'react-router';

/** The one that can be reached: a match that is about to begin covers its table with a heading of its own. */
const screenHeading = () =>
  [...document.querySelectorAll<HTMLElement>('main h1')].find((heading) => !heading.closest('[inert]'));

/** Says which screen has come, also to those who can't see it: the focus goes to its heading. */
export function useAnnouncedScreen(): void {
  const { pathname } = useLocation();
  const last = useRef(pathname);

  useEffect(() => {
    const isNew = last.current !== pathname;
    last.current = pathname;
    const focused = document.activeElement;
    let isFirst = isNew;
    let wantsFocus = false;
    let read: HTMLElement | null = null;

    const announce = () => {
      const heading = screenHeading();
      if (!heading?.textContent.trim()) return;
      // Decided only now: a dialog that led here may have been closing still.
      if (isFirst) wantsFocus = !hasUseFor(focused);
      isFirst = false;
      // What stands there while the screen loads may take the focus along.
      if (read?.isConnected === false) wantsFocus = true;
      const { activeElement } = document;
      // Where a control was that has gone, what stood around it has the focus.
      if (wantsFocus && (activeElement === focused || activeElement?.contains(heading))) {
        heading.tabIndex = -1;
        heading.focus({ preventScroll: true });
        read = heading;
      } else if (!read?.isConnected) read = null;
      wantsFocus = false;
    };
    // Some screens have to load what they are called, and some change it.
    const changes = new MutationObserver(announce);
    changes.observe(document.body, { childList: true, characterData: true, subtree: true });
    announce();
    return () => changes.disconnect();
  }, [pathname]);
}

const PLACES_OF_USE = 'main, input, textarea, select, [role="dialog"]';

/** Whoever types, is in a dialog, or chooses among the parts of the screen itself goes on there. */
function hasUseFor(focused: Element | null): boolean {
  if (!focused?.isConnected || focused.closest('[inert]')) return false;
  // What only stood around a control that has gone is of no use.
  const place = focused.matches('[tabindex="-1"]') ? '[role="dialog"]' : PLACES_OF_USE;
  return focused.closest(place) !== null;
}
