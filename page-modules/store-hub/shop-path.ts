import type { StoreVisit } from './store-page';

/** Where the service answers about the shop: `shopPath(visit, 'screens')`. */
export function shopPath({ shopId }: Pick<StoreVisit, 'shopId'>, path: string): string {
  return `/shops/${encodeURIComponent(shopId)}/${path}`;
}
