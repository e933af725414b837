/*
 * Builds store hub pages that pair a heading with a section of the organizers' hub's "shop" tab.
 * The section's callbacks run later than the draw, so onChange and onLeave first check that the
 * visit is still alive. A change forgets the shown data and then refreshes the shop. On leaving,
 * the target is mapped to a store hub page: the same page only refreshes the shop, another one is
 * navigated to, and going from "staff" to "overview" does both, the refresh first.
 */
import type { Content } from '#modules/kit/pieces/button';
import { hubSection } from '#modules/store-hub/embed';
import { pageHead } from '#modules/store-hub/kit/pieces';
import { forgetShown } from '#modules/store-hub/store-cache';
import type { StorePage, StoreVisit } from '#modules/store-hub/store-page';
import { html } from '#shared/lib/markup';
import type { StoreHubPageId } from '#shared/links/store-hub-routes';
import { editorUnavailable } from './editor-unavailable';
import { hubTargetPage } from './hub-target';

interface EmbeddedHubPageOptions {
  id: StoreHubPageId;
  /** View id in the "shop" tab of the organizers' hub. */
  view: string;
  title: string;
  line: string;
  /**
   * Called anew on each draw, so its content can depend on the visit; without it the page head
   * gets undefined.
   */
  action?(visit: StoreVisit): Content;
}

/** Creates a page that embeds a section of the organizers' hub. */
export function embeddedHubPage({ id, view, title, line, action }: EmbeddedHubPageOptions): StorePage {
  return {
    draw: (visit) => html`
      ${pageHead(title, line, action?.(visit))}
      ${hubSection(visit, {
        tab: 'shop',
        view,
        initial: {},
        unavailable: { text: editorUnavailable(visit) },
        // The store hub shows some of this data, too, and lists only pages that the viewer may still open.
        onChange() {
          if (!visit.alive()) return;
          forgetShown(visit);
          void visit.refreshShop();
        },
        navigate() {},
        onLeave(tab, view) {
          if (!visit.alive()) return;
          const { page, params } = hubTargetPage(tab, view);
          // A member who has left the shop's staff must no longer see the pages that needed those rights.
          const hasLeftStaff = id === 'staff' && page === 'overview';
          if (page === id || hasLeftStaff) void visit.refreshShop();
          if (page !== id) visit.nav.go(page, params);
        },
      })}`,
  };
}
