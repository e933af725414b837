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
 * Changes what follows the path in the address. The router isn't told: to it that would be another place, where menus
 * close and nothing has been scrolled yet.
 */
function changeAddress(pathname: string, change: (now: URL) => void): void {
  const { history, location } = window;
  const address = new URL(location.hash.slice(1), 'app:/');
  // The window may have gone on to another screen already.
  if (address.pathname !== pathname) return;
  change(address);
  history.replaceState(history.state, '', `#${pathname}${address.search}${address.hash}`);
}

type Values = Readonly<Record<string, string | number | boolean | null>>;

/** Keeps in the address what is looked at, without what is empty or as `usual`, beside what others keep there. */
export function useKeptInAddress(values: Values, usual: Values = {}): void {
  const { pathname, key } = useLocation();
  const texts = Object.entries(values).map(([name, value]) => [
    name,
    value === usual[name] ? '' : String(value === true ? 1 : value || '').trim(),
  ]);
  const kept = new URLSearchParams(texts).toString();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the router's next address knows nothing of it.
  useEffect(() => {
    changeAddress(pathname, ({ searchParams }) => {
      for (const [name, text] of new URLSearchParams(kept)) {
        // The same search has the same address, whatever was chosen first.
        searchParams.delete(name);
        if (text) searchParams.set(name, text);
      }
    });
  }, [pathname, key, kept]);
}

/** One of a few values that is chosen on a screen, and found there again after a reload and the way back. */
export function useChoiceInAddress<Value extends string>(
  name: string,
  options: readonly { value: Value }[],
  usual: Value,
) {
  const asked = useQueryAtFirst().get(name);
  const choice = useState(() => options.find(({ value }) => value === asked)?.value ?? usual);
  useKeptInAddress({ [name]: choice[0] }, { [name]: usual });
  return choice;
}
