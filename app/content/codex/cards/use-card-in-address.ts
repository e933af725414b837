import { useEffect } from 'react';
import { useLocation } from 'react-router';

/**
 * Names the open card in the address, beside what the codex keeps there. The router isn't told: to it that would be
 * another place, where menus close and nothing has been scrolled yet.
 */
export function useCardInAddress(card: string | null): void {
  const { pathname, key } = useLocation();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the router's next address knows nothing of it.
  useEffect(() => {
    const { history, location } = window;
    const address = new URL(location.hash.slice(1), 'app:/');
    // The window may have gone on to another screen already.
    if (address.pathname !== pathname) return;
    if (card) address.searchParams.set('card', card);
    else address.searchParams.delete('card');
    history.replaceState(history.state, '', `#${pathname}${address.search}${address.hash}`);
  }, [pathname, key, card]);
}
