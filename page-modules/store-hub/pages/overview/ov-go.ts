/*
 * Lets controls on the overview open other hub pages: `ovGo` writes the target into attributes,
 * and the handler in `wayEvents` reads them on a click and navigates.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { Markup } from '#shared/lib/markup';
import type { StoreHubPageId, StoreHubParams } from '#shared/links/store-hub-routes';

interface Way {
  ovGo: StoreHubPageId;
  ovTab?: string | null;
  ovId?: string | null;
}

/**
 * A missing or empty tab or id is left out of the parameters altogether.
 */
export const wayEvents = pageEvents<StoreVisit>()({
  actions: {
    'ov-go': ({ ovGo, ovTab, ovId }: Way, { nav }) =>
      nav.go(ovGo, { ...(ovTab && { tab: ovTab }), ...(ovId && { id: ovId }) }),
  },
});

/** The attributes of a control that opens a page of the hub: `ovGo('posts', { id: 'new' })`. */
export function ovGo(page: StoreHubPageId, { id, tab }: Pick<StoreHubParams, 'id' | 'tab'> = {}): Markup {
  // Null becomes undefined, so both count as not given.
  return wayEvents.action('ov-go', { ovGo: page, ovTab: tab ?? undefined, ovId: id ?? undefined });
}
