import { isHttpUrl } from '#shared/lib/urls';
import { type NavStateHandoff, parseInAppHref, prefillHandoff } from '#shared/links/host-links';
import { desktopBridge } from '../device/desktop-bridge';

/** Carries `location.state` from links in page modules to the client's screens. */
export const navStateHandoff = prefillHandoff();

/**
 * Opens links of a page module to paths of the client with the router, without reloading the page. Unless `taken` is
 * "all", it ignores clicks that were already handled or that open a new window. Returns the function that stops it.
 */
export function interceptHubLinkClicks(
  element: HTMLElement,
  handoff: NavStateHandoff,
  navigate: (to: string, state?: unknown) => void,
  taken: 'plain' | 'all' = 'plain',
): () => void {
  const follow = (event: MouseEvent) => {
    const hasOtherPlans =
      event.button !== 0 || event.metaKey || event.ctrlKey || event.shiftKey || event.altKey;
    if (taken === 'plain' && (event.defaultPrevented || hasOtherPlans)) return;
    const link = event.target instanceof Element && event.target.closest('a[href]');
    if (!link || !element.contains(link)) return;
    const target = parseInAppHref(link.getAttribute('href'), handoff);
    if (!target) return;
    event.preventDefault();
    // Navigate once per double click: the screen may still be loading at the second click.
    if (event.detail < 2) navigate(target.to, target.state);
  };
  element.addEventListener('click', follow);
  return () => element.removeEventListener('click', follow);
}

/**
 * Opens a web address in the player's own browser. Returns false if it isn't one, or without the desktop application.
 */
export function openExternalHttp(url: unknown): boolean {
  const shell = desktopBridge()?.shell;
  if (!shell || !isHttpUrl(url)) return false;
  void shell.openExternal(new URL(url).href).catch(() => {});
  return true;
}
