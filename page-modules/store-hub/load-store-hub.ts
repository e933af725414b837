import { storedText } from '#modules/kit/device/stored-value';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { shopPath } from '#modules/kit/frame/shop-path';
import { MyShopsAnswer } from '#shared/api/my-shops';
import { ShopRecord } from '#shared/api/shops';
import { isRecord, recordOf, type UnknownRecord } from '#shared/lib/records';
import { report } from './moves';
import { closePage, openPage } from './open-page';
import { StoreHubCache } from './store-cache';
import type { StoreHubShell } from './store-hub';

const lastShop = storedText('player', 'qlmr.storehub.shop');

/** Loads the viewer's shops and opens the requested one, the last one used, or the first. */
export async function loadStoreHub(hub: StoreHubShell): Promise<void> {
  const { shopId: wanted } = hub;
  startLoading(hub);
  const listed = hub.frame.ask(hub.services.api('GET', '/me/shops'), 'shops');
  const early = wanted === null ? null : askForShop(hub, wanted);
  const answer = await listed;
  if (!answer) return;
  const found = broughtBy(answer, MyShopsAnswer);
  hub.shops = found?.shops ?? [];
  hub.pending = found?.pending ?? [];
  if (!found || !isRecord(answer.data) || !Array.isArray(answer.data.shops)) {
    fail(hub, answer.ok ? 0 : answer.status);
    return;
  }
  const { shops } = found;
  const choice = wanted ?? shops.find(({ id }) => id === lastShop.read())?.id ?? shops[0]?.id ?? null;
  hub.shopId = choice;
  if (choice === null) showNoShop(hub, 'noshop');
  else {
    const isThere = showShop(hub, await (early ?? askForShop(hub, choice)));
    if (isThere && (choice !== wanted || hub.askedPage !== hub.page)) report(hub);
  }
}

/** Opens another shop on the current page. */
export async function switchShop(hub: StoreHubShell, shopId: string): Promise<void> {
  hub.shopId = shopId;
  hub.params = {};
  startLoading(hub);
  if (!showShop(hub, await askForShop(hub, shopId))) return;
  report(hub);
  // Returns the focus to the switcher's button, because the switcher has been closed.
  hub.frame.root.querySelector<HTMLElement>('[data-sh-switch]')?.focus();
}

/** Reloads the shop. Returns null if that failed or another shop has been opened. */
export async function refreshShop(hub: StoreHubShell): Promise<UnknownRecord | null> {
  const { cache, shopId } = hub;
  if (!hub.shop || shopId === null) return null;
  const answer = await hub.frame.ask(hub.services.api('GET', shopPath(shopId)));
  if (!answer || hub.cache !== cache || !hub.shop || !takeShop(hub, answer)) return null;
  const { sentShop, shop } = hub;
  if (hub.open?.context) Object.assign(hub.open.context, { shop: sentShop, viewerCan: shop.viewerCan });
  hub.frame.redraw();
  return sentShop;
}

/** Resolves to null if another shop has been requested since. */
function askForShop({ frame, services }: StoreHubShell, shopId: string): Promise<ApiResult | null> {
  return frame.ask(services.api('GET', shopPath(shopId)), 'shop');
}

function startLoading(hub: StoreHubShell): void {
  closePage(hub);
  hub.shop = null;
  hub.view = 'loading';
  hub.frame.redraw();
}

/** Stores the shop of an answer. Returns false if the answer has none. */
function takeShop(hub: StoreHubShell, answer: ApiResult): boolean {
  const shop = broughtBy(answer, ShopRecord);
  if (!shop) return false;
  hub.shop = shop;
  hub.sentShop = recordOf(answer.data);
  return true;
}

/** Returns whether the shop was loaded. */
function showShop(hub: StoreHubShell, answer: ApiResult | null): boolean {
  if (!answer || hub.shopId === null) return false;
  if (!takeShop(hub, answer)) {
    if (answer.ok || answer.status === 404) showNoShop(hub, 'notfound');
    else fail(hub, answer.status);
    return false;
  }
  hub.view = 'ready';
  hub.cache = new StoreHubCache(hub.services.api);
  lastShop.write(hub.shopId);
  openPage(hub);
  return true;
}

function showNoShop(hub: StoreHubShell, view: 'noshop' | 'notfound'): void {
  hub.view = view;
  hub.frame.redraw();
}

function fail(hub: StoreHubShell, status: number): void {
  hub.view = 'error';
  hub.failedStatus = status;
  hub.frame.redraw();
}
