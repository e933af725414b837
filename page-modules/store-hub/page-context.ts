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

/** A record is read once, however often a page asks for it. */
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
 * What a page is given made safe to use. Any host may open registered pages, and gives each what it needs by what was
 * agreed on. It replaces the shop and the rights in its own record.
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
