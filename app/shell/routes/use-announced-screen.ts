import { useEffect, useRef } from 'react';
import { useLocation } from 'react-router';

/**
 * The heading of the current screen. Skip inert ones: the notice that a match is starting has its own heading and
 * covers the table.
 */
const screenHeading = () =>
  [...document.querySelectorAll<HTMLElement>('main h1')].find((heading) => !heading.closest('[inert]'));

/** After navigation, moves the focus to the heading of the new screen, so that screen readers announce it. */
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
      // Not decided earlier, because a dialog that led here may still have been closing.
      if (isFirst) wantsFocus = !hasUseFor(focused);
      isFirst = false;
      // The focused heading was removed, e.g. because it belonged to a loading state. Focus the next one.
      if (read?.isConnected === false) wantsFocus = true;
      const { activeElement } = document;
      // If the focused control was removed, `useKeptFocus` may have focused an element around it.
      if (wantsFocus && (activeElement === focused || activeElement?.contains(heading))) {
        heading.tabIndex = -1;
        heading.focus({ preventScroll: true });
        read = heading;
      } else if (!read?.isConnected) read = null;
      wantsFocus = false;
    };
    // Some headings are loaded after the screen, and some change later.
    const changes = new MutationObserver(announce);
    changes.observe(document.body, { childList: true, characterData: true, subtree: true });
    announce();
    return () => changes.disconnect();
  }, [pathname]);
}

const PLACES_OF_USE = 'main, input, textarea, select, [role="dialog"]';

/** Whether the user is typing, in a dialog or using the screen's own navigation. Then the focus must not move. */
function hasUseFor(focused: Element | null): boolean {
  if (!focused?.isConnected || focused.closest('[inert]')) return false;
  // An element with `tabindex="-1"` was only focused because a control in it was removed. It doesn't count, except in a
  // dialog.
  const place = focused.matches('[tabindex="-1"]') ? '[role="dialog"]' : PLACES_OF_USE;
  return focused.closest(place) !== null;
}
