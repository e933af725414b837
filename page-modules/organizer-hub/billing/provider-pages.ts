import { kept } from '#modules/kit/frame/kept';
import type { ShopVisit } from '#modules/organizer-hub/hub';

/** Only URLs of the payment provider are opened. */
const PROVIDER_PAGE = /^https:\/\/(checkout|billing|connect)\.stripe\.com\//;

const waiting = kept((_: ShopVisit): { end: AbortController } => ({ end: new AbortController() }));

/**
 * Opens a page of the payment provider in the browser, and calls `back` when the user returns to this window. Returns
 * false if it could not be opened.
 */
export function openProviderPage(visit: ShopVisit, url: string, back: () => unknown): boolean {
  if (!PROVIDER_PAGE.test(url) || !visit.host.openExternal(url)) return false;
  const own = waiting(visit);
  own.end.abort();
  const end = new AbortController();
  own.end = end;
  visit.frame.listeners.add(() => end.abort());
  const look = () => {
    if (document.visibilityState === 'hidden') return;
    end.abort();
    back();
  };
  window.addEventListener('focus', look, { signal: end.signal });
  document.addEventListener('visibilitychange', look, { signal: end.signal });
  return true;
}
