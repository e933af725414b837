import { isHttpUrl } from '#shared/lib/urls';

/** More than anybody clicks on in that time, and few enough to close again. */
const MOST_AT_ONCE = 20;
const WITHIN_MS = 10_000;

/** Hands web addresses to the user's own browser. A script may ask for it without end, and is not heard then. */
export function outsideAddresses(openExternal: (url: string) => void): (url: unknown) => void {
  let opened: number[] = [];
  return (url) => {
    if (!isHttpUrl(url)) return;
    const now = performance.now();
    opened = opened.filter((time) => now - time < WITHIN_MS);
    if (opened.length === MOST_AT_ONCE) return console.warn('Too many addresses at once, not opened:', url);
    opened.push(now);
    openExternal(url);
  };
}
