import type { HubVisit } from './hub-page';

/** Where the service answers about the shop: `shopPath(visit, 'screens')`. */
export function shopPath({ shopId }: Pick<HubVisit, 'shopId'>, path: string): string {
  return `/shops/${encodeURIComponent(shopId)}/${path}`;
}
