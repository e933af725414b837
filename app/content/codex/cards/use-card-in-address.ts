import { useEffect } from 'react';
import { useLocation } from 'react-router';

/**
 * Adds the id of the open card to the address. It bypasses the router, which would treat this as a navigation: menus
 * would close and the scroll position would be lost.
 */
export function useCardInAddress(card: string | null): void {
  const { pathname, key } = useLocation();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new `key` means that the router has replaced the address.
  useEffect(() => {
    const { history, location } = window;
    const address = new URL(location.hash.slice(1), 'app:/');
    // The user may already have left for another screen.
    if (address.pathname !== pathname) return;
    if (card) address.searchParams.set('card', card);
    else address.searchParams.delete('card');
    history.replaceState(history.state, '', `#${pathname}${address.search}${address.hash}`);
  }, [pathname, key, card]);
}
