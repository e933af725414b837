/*
 * Draws one section with two views, shop listings and reports about shops, and switches between
 * them. The chosen view is kept for the visit, and both drawing and loading branch on it, so only
 * the shown view's data is requested. The event handlers of both views are registered together,
 * whichever is shown.
 */
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { panel } from '#modules/kit/pieces/panel';
import { segmented } from '#modules/kit/pieces/segmented';
import { forgetVerdict, verdict } from '#modules/organizer-hub/admin/decision';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { html } from '#shared/lib/markup';
import { drawListings, listingEvents, loadShops } from './listings';
import {
  drawShopReports,
  foldShopReports,
  loadShopReports,
  shopReportEvents,
  unsavedNotes,
} from './shop-reports';

type View = 'listings' | 'reports';

const VIEWS: readonly { value: View; label: string }[] = [
  { value: 'listings', label: 'Listings' },
  { value: 'reports', label: 'Reports' },
];

const own = kept((_: Visit) => ({ view: 'listings' as View }));

const on = pageEvents<Visit>()({
  actions: {
    'ad-shop-mode'({ filter }: { filter: View }, visit) {
      // Must be set before `load` runs, because `load` reads it to choose the request.
      own(visit).view = filter;
      foldShopReports(visit);
      // Both views share the notice line, so a result from the old view would otherwise stay above
      // the new one.
      forgetVerdict(visit);
      return load(visit);
    },
  },
});

function load(visit: Visit): Promise<void> {
  return own(visit).view === 'reports' ? loadShopReports(visit) : loadShops(visit);
}

/** The shop directory and the reports about shops. */
export const shops: Section<Visit> = {
  draw(visit) {
    const { view } = own(visit);
    return panel(
      {
        title: 'Shops',
        padding: 'none',
        actions: segmented({
          label: 'Shops view',
          options: VIEWS,
          value: view,
          on: (value) => on.action('ad-shop-mode', { filter: value }),
        }),
      },
      html`
        <div class="qlmr-oh-notices">${verdict(visit)}</div>
        ${view === 'reports' ? drawShopReports(visit) : drawListings(visit)}`,
    );
  },
  on: [on, listingEvents, shopReportEvents],
  load,
  unsaved: unsavedNotes,
};
