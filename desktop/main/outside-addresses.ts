import { isHttpUrl } from '#shared/lib/urls';

/** More links than anybody clicks within this time, but few enough tabs to close by hand. */
const MOST_AT_ONCE = 20;
const WITHIN_MS = 10_000;

/**
 * Opens web addresses in the user's own browser. The number is limited, because scripts in the page can call this in a
 * loop.
 */
export function outsideAddresses(openExternal: (url: string) => void): (url: unknown) => void {
  let opened: number[] = [];
  return (url) => {
    if (!isHttpUrl(url)) return;
    const now = performance.now();
    opened = opened.filter((time) => now - time < WITHIN_MS);
    if (opened.length === MOST_AT_ONCE)
      return console.warn('Too many addresses within a short time, not opened:', url);
    opened.push(now);
    openExternal(url);
  };
}
