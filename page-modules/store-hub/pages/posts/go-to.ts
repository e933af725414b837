import { pageEvents } from '#modules/kit/frame/page-events';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { Markup } from '#shared/lib/markup';
import type { StoreHubPageId } from '#shared/links/store-hub-routes';

export const goToEvents = pageEvents<StoreVisit>()({
  actions: { 'go-to': ({ page }: { page: StoreHubPageId }, { nav }) => nav.go(page, {}) },
});

/** The attributes of a control that opens a page of the hub: `btn('Add', { on: goTo('calendar') })`. */
export function goTo(page: StoreHubPageId): Markup {
  return goToEvents.action('go-to', { page });
}
