import { broughtBy } from '#modules/kit/frame/host-api';
import { shopPath } from '#modules/kit/frame/shop-path';
import { ScreensAnswer } from '#shared/api/screens';
import type { Read } from '#shared/lib/reading';
import type { StoreVisit } from './store-page';

/**
 * Loads the TVs of the shop. Returns null if that failed, and undefined if the page was closed or has asked again.
 * `isShared` shares the request and its answer with other pages through `visit.cache`.
 */
export async function loadShopScreens(
  visit: StoreVisit,
  isShared = false,
): Promise<Read<typeof ScreensAnswer> | null | undefined> {
  const { frame, api, cache } = visit;
  const path = shopPath(visit.shopId, 'screens');
  const answer = await frame.ask(isShared ? cache.load('screens', path) : api('GET', path), 'screens');
  if (!answer) return undefined;
  const found = broughtBy(answer, ScreensAnswer);
  if (!found && isShared) cache.invalidate('screens');
  return found;
}
