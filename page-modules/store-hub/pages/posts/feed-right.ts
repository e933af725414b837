import { attempt } from '#modules/kit/frame/host-api';
import type { HubVisit } from '#modules/store-hub/hub-page';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { isRecord } from '#shared/lib/records';

/** Whether the viewer may write in the shop's feed from here, which hosts decide that have a say in feeds. */
export function shopFeedAllowed({ surface, shop, shopId, viewerCan }: HubVisit): boolean {
  const { posts } = qlmrNamespace();
  const feedCan = isRecord(posts) ? posts.feedCan : null;
  if (typeof feedCan !== 'function' || !['mobile', 'desktop'].includes(surface)) return false;
  if (!('status' in shop) || shop.status !== 'APPROVED') return false;
  const viewer = { signedIn: true, shopApproved: true, shopActions: viewerCan };
  return attempt(() => feedCan(viewer, { kind: 'shop', key: shopId }, 'post') === true) ?? false;
}
