import { tell } from './link';

const openWindow = window.open;

/** The `window.name` of windows opened by a page. Windows opened by the main process have none. */
const NAME = 'beside';

/** Whether the URL is that of this document, on any route. */
function isThisPage({ origin, pathname }: URL): boolean {
  return origin === location.origin && pathname === location.pathname;
}

/**
 * Replaces `window.open`. Foreign URLs are passed to the main process, because the window would open and close again
 * visibly.
 */
function open(address?: string | URL, target = '_blank', features = ''): Window | null {
  const url = URL.parse(String(address ?? ''), document.baseURI);
  if (url && !isThisPage(url)) {
    tell('leave', url.href);
    return null;
  }
  const name = ['', '_blank'].includes(target.toLowerCase()) ? NAME : target;
  // "popup" opens a window without tabs and address bar, and "noopener" gives it its own process, so that it doesn't
  // slow down this page. `setTimeout` is needed because the browser ignores "popup" while it handles a click with Ctrl
  // or the middle button.
  setTimeout(() => openWindow.call(window, address, name, `popup,noopener,${features}`));
  return null;
}

function opensNewWindow(event: MouseEvent, { target }: HTMLAnchorElement): boolean {
  const isModified = event.button === 1 || event.ctrlKey || event.metaKey || event.shiftKey;
  return isModified || !['', '_self', '_parent', '_top'].includes(target.toLowerCase());
}

function followLink(event: MouseEvent): void {
  const link = event.composedPath().find((node) => node instanceof HTMLAnchorElement);
  if (event.defaultPrevented || !link?.href || link.download || !opensNewWindow(event, link)) return;
  event.preventDefault();
  open(link.href);
}

export function guardNewWindows(): void {
  window.open = open;
  addEventListener('click', followLink);
  addEventListener('auxclick', followLink);
}
