/*
 * Sets up the shop profile page as an embedded editor view with a link to the shop's public page.
 */
import { link } from '#modules/store-hub/kit/links';
import { btn } from '#modules/store-hub/kit/pieces';
import { embeddedHubPage } from '#modules/store-hub/pages/embedded-hub-page';

export const profilePage = embeddedHubPage({
  id: 'profile',
  view: 'shop-edit',
  title: 'Shop Profile',
  line: 'Name, hours, logo and public details.',
  action({ links, shopId }) {
    const href = link(links, 'shopPublic', shopId);
    // An empty address gives false, so no button leads nowhere.
    return href !== '' && btn('View Public Page', { icon: 'arrow', href });
  },
});
