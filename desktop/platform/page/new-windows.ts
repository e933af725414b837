import { tell } from './link';

const openWindow = window.open;

/** Tells a page that another page has opened its window: those of the main process have no name. */
const NAME = 'beside';

/** Whether the address shows this same document, on whatever route. */
function isThisPage({ origin, pathname }: URL): boolean {
  return origin === location.origin && pathname === location.pathname;
}

/** Keeps foreign addresses from opening a window that would have to be closed again before the user's eyes. */
function open(address?: string | URL, target = '_blank', features = ''): Window | null {
  const url = URL.parse(String(address ?? ''), document.baseURI);
  if (url && !isThisPage(url)) {
    tell('leave', url.href);
    return null;
  }
  const name = ['', '_blank'].includes(target.toLowerCase()) ? NAME : target;
  // As no popup it would get tabs and an address bar, and with an opener it would slow that page down. While a click
  // with Ctrl or the middle button is dealt with, the browser makes a tab of any window.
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
