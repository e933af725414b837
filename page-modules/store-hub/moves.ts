import { attempt } from '#modules/kit/frame/host-api';
import { recordOf } from '#shared/lib/records';
import { type StoreHubParams, storeHubParams } from '#shared/links/store-hub-routes';
import { openPage } from './open-page';
import { pageFor } from './pages/page-table';
import type { StoreHubShell } from './store-hub';

/** Tells the host the current page and parameters. */
export function report({ listener, page, params, shopId }: StoreHubShell): void {
  if (shopId) listener.moved(page, params, shopId);
}

/** Calls `move` when the open page allows it: at once, or after the user has confirmed. */
export function leavePage(hub: StoreHubShell, move: () => void): void {
  const { open } = hub;
  const proceed = () => {
    // By the time the user confirms, the page may have been left in another way.
    if (hub.frame.isOpen && hub.open === open) move();
  };
  if (attempt(() => open?.handle?.canLeave?.(proceed)) !== false) proceed();
}

export function goTo(hub: StoreHubShell, page: unknown, params?: StoreHubParams): void {
  if (hub.view === 'ready') leavePage(hub, () => moveTo(hub, page, params));
  else setPlace(hub, page, params);
}

export function changeParams(hub: StoreHubShell, given?: StoreHubParams): void {
  const params = storeHubParams(recordOf(given));
  const { open } = hub;
  if (!hub.frame.isOpen || hub.view !== 'ready' || isSame(params, hub.params)) return;
  hub.params = params;
  if (open?.context) open.context.params = params;
  const handle = open?.handle;
  if (typeof handle?.update === 'function') attempt(() => handle.update?.(params));
  else openPage(hub);
  report(hub);
}

function moveTo(hub: StoreHubShell, page: unknown, params?: StoreHubParams): void {
  setPlace(hub, page, params);
  openPage(hub);
  // If the clicked element was removed with its page, move the focus to the new page.
  const main = hub.frame.root.querySelector<HTMLElement>('[data-sh="main"]');
  if (document.activeElement === document.body) main?.focus({ preventScroll: true });
  report(hub);
}

function setPlace(hub: StoreHubShell, page: unknown, params?: StoreHubParams): void {
  hub.page = pageFor(page);
  hub.params = storeHubParams(recordOf(params));
}

function isSame(a: StoreHubParams, b: StoreHubParams): boolean {
  return a.id === b.id && a.step === b.step && a.tab === b.tab;
}
