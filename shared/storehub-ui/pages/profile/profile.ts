/*
 * Embeds the shop editor as a hub page and translates its events for the hub. A change refreshes
 * the shop's record, and leaving the editor leads to the hub page that `hubTarget` finds for the
 * tab and view. Both first check that the visit is still alive.
 */
import { html } from '#shared/lib/markup';
import { hubSection } from '#shared/storehub-ui/embed';
import type { HubPage } from '#shared/storehub-ui/hub-page';
import { link } from '#shared/storehub-ui/kit/links';
import { btn, pageHead } from '#shared/storehub-ui/kit/pieces';
import { hubTarget } from '#shared/storehub-ui/pages/hub-target';

/** What the shop tells its customers about itself. */
export const profile: HubPage = {
  draw(visit) {
    // An empty address leaves out the button for the public page.
    const href = link(visit.links, 'shopPublic', visit.shopId);
    return html`
      ${pageHead(
        'Shop Profile',
        'Name, hours, logo and public details.',
        href !== '' && btn('View Public Page', { icon: 'arrow', href }),
      )}
      ${hubSection(visit, {
        tab: 'shop',
        view: 'shop-edit',
        initial: {},
        // The hub's own head shows the name and the logo.
        onChange: () => visit.alive() && void visit.refreshShop(),
        navigate() {},
        onLeave(tab, view) {
          if (!visit.alive()) return;
          const { page, params } = hubTarget(tab, view);
          if (page === 'profile') void visit.refreshShop();
          else visit.nav.go(page, params);
        },
      })}`;
  },
};
