import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import type { StoreVisit } from '#modules/store-hub/store-page';

/** Whether the viewer may post to the shop's feed. Only hosts with a `feedCan` function allow it. */
export function shopFeedAllowed({ surface, shop, shopId, viewerCan }: StoreVisit): boolean {
  const { feedCan } = library('posts');
  if (typeof feedCan !== 'function' || !['mobile', 'desktop'].includes(surface)) return false;
  if (!('status' in shop) || shop.status !== 'APPROVED') return false;
  const viewer = { signedIn: true, shopApproved: true, shopActions: viewerCan };
  return attempt(() => feedCan(viewer, { kind: 'shop', key: shopId }, 'post') === true) ?? false;
}
