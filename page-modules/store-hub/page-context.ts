import { serviceApi } from '#modules/kit/frame/edits';
import { attempt, hostRequest } from '#modules/kit/frame/host-api';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import { ShopRecord } from '#shared/api/shops';
import { listOf } from '#shared/lib/lists';
import { read } from '#shared/lib/reading';
import { isRecord, recordOf } from '#shared/lib/records';
import { storeHubParams } from '#shared/links/store-hub-routes';
import type { StoreHubPageContext } from './store-hub';

const NO_SHOP = {};

/** Parsed shops by their raw record, because pages access `shop` very often. */
const readShops = new WeakMap<object, ShopRecord>();

function shopOf(given: unknown): ShopRecord {
  const record = isRecord(given) ? given : NO_SHOP;
  const known = readShops.get(record);
  if (known) return known;
  const { success, output } = read(ShopRecord, record);
  if (!success) return shopOf(NO_SHOP);
  readShops.set(record, output);
  return output;
}

export interface SafeContext extends StoreHubPageContext {
  readonly shop: ShopRecord;
  /** The context as received, to pass it on to embedded pages. */
  readonly given: StoreHubPageContext;
}

/**
 * Wraps the context that a host passes to a page, with defaults for everything missing or invalid. `shop` and
 * `viewerCan` are read on each access, because the host replaces them in its own object.
 */
export function safeContext(context: StoreHubPageContext, frame: PageFrame): SafeContext {
  const given: Partial<StoreHubPageContext> = context;
  return {
    ...context,
    given: context,
    alive: () => frame.isOpen && attempt(() => given.alive?.()) !== false,
    api: serviceApi(given.api),
    upload: hostRequest(given.upload),
    links: recordOf(given.links),
    hubOptions: recordOf(given.hubOptions),
    params: storeHubParams(recordOf(given.params)),
    get shop() {
      return shopOf(given.shop);
    },
    get viewerCan() {
      return listOf(given.viewerCan);
    },
    refreshShop: async () => (await given.refreshShop?.()) ?? null,
    toast: (...message) => given.toast?.(...message),
  };
}
