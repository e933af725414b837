import { useEffect, useState } from 'react';
import { useLocation, useSearchParams } from 'react-router';

/** What the address of a screen says as it opens: a reload and the way back lead to what was looked at. */
export function useQueryAtFirst(): URLSearchParams {
  const [query] = useState(useSearchParams()[0]);
  return query;
}

/** The page of a list that the query names. */
export function pageIn(query: URLSearchParams): number {
  return Math.max(1, Math.trunc(Number(query.get('page'))) || 1);
}

/**
 * Keeps in the address what is looked at, without what is empty. The router isn't told: to it that would be another
 * place, where menus close and nothing has been scrolled yet.
 */
export function useKeptInAddress(texts: Readonly<Record<string, string>>): void {
  const { pathname } = useLocation();
  const query = new URLSearchParams(Object.entries(texts).filter(([, text]) => text !== '')).toString();
  useEffect(() => {
    const { history, location } = window;
    // The window may have gone on to another screen already.
    if (location.hash.split('?')[0] !== `#${pathname}`) return;
    history.replaceState(history.state, '', `#${pathname}${query && `?${query}`}`);
  }, [pathname, query]);
}
