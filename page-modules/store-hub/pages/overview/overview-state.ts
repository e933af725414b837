import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import { can } from '#modules/store-hub/kit/rights';
import { loadShopScreens } from '#modules/store-hub/shop-screens';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { ScreenRecord } from '#shared/api/screens';
import { StoreSummary } from '#shared/api/store-summary';

/** Number of TVs shown here. The "screens" page has all of them. */
export const SCREENS_SHOWN = 4;

type Loaded<T> = T | 'loading' | 'failed';

export const found = kept((_: StoreVisit) => ({
  summary: 'loading' as Loaded<StoreSummary>,
  screens: 'loading' as Loaded<ScreenRecord[]>,
  /** Cache keys of the previews that are loading. */
  asked: new Set<string>(),
}));

export async function loadOverviewSummary(visit: StoreVisit): Promise<void> {
  const { frame, cache } = visit;
  found(visit).summary = 'loading';
  const answer = await frame.ask(cache.load('summary', shopPath(visit.shopId, 'hub-summary')), 'summary');
  if (!answer) return;
  const summary = broughtBy(answer, StoreSummary);
  if (!summary) cache.invalidate('summary');
  found(visit).summary = summary ?? 'failed';
}

export async function loadOverviewScreens(visit: StoreVisit): Promise<void> {
  if (!can(visit.viewerCan, 'screens.manage')) return;
  found(visit).screens = 'loading';
  const answer = await loadShopScreens(visit, true);
  if (answer !== undefined) found(visit).screens = answer?.screens ?? 'failed';
}

/** Call after each redraw: it also requests failed previews again. */
export function loadPreviews(visit: StoreVisit): void {
  const { frame, cache } = visit;
  const { asked } = found(visit);
  for (const { id } of shownScreens(visit)) {
    const key = previewKey(id);
    if (asked.has(key) || cache.get(key)?.ok) continue;
    asked.add(key);
    const path = `${shopPath(visit.shopId, 'display-preview')}?screenId=${encodeURIComponent(id)}`;
    void cache.load(key, path).then(({ ok }) => {
      asked.delete(key);
      // Don't redraw after a failure: the redraw would send the request again, endlessly.
      if (ok) frame.redraw();
    });
  }
}

/** The cache key for the preview of a TV. The screens page has its own key, and doesn't invalidate this one. */
export function previewKey(screenId: string): string {
  return `preview:${screenId}`;
}

export function listedScreens(visit: StoreVisit): ScreenRecord[] {
  const { screens } = found(visit);
  return typeof screens === 'string' ? [] : screens;
}

export function shownScreens(visit: StoreVisit): ScreenRecord[] {
  return listedScreens(visit).slice(0, SCREENS_SHOWN);
}
