import { isHttpUrl } from '#shared/lib/urls';
import { type NavStateHandoff, parseInAppHref, prefillHandoff } from '#shared/links/host-links';
import { desktopBridge } from '../device/desktop-bridge';

/** What the links of all page modules hand over to the client's own pages. */
export const navStateHandoff = prefillHandoff();

/**
 * Has a page module's links to paths of the client open there at once. Unless `all` clicks are taken, those that were
 * handled already or ask for a new window are left alone. Answers what ends it.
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
    // The page that a double click opens may still be on its way at the second one.
    if (event.detail < 2) navigate(target.to, target.state);
  };
  element.addEventListener('click', follow);
  return () => element.removeEventListener('click', follow);
}

/** Opens an address of the web in the player's own browser. Answers whether it could. */
export function openExternalHttp(url: unknown): boolean {
  const shell = desktopBridge()?.shell;
  if (!shell || !isHttpUrl(url)) return false;
  void shell.openExternal(new URL(url).href).catch(() => {});
  return true;
}
