/*
 * Draws two dashboard panels that lead to other pages: the viewer's shops with links to the Store
 * Hub, and a pointer to tournament hosting. Both give `false` instead of an empty panel, the first
 * without shops and the second without a link from the host.
 */
import { panel } from '#modules/kit/pieces/panel';
import { row } from '#modules/kit/pieces/row';
import type { Visit } from '#modules/organizer-hub/hub';
import { hubButton, hubChip, hubIcon, shopStatusChip } from '#modules/organizer-hub/hub-pieces';
import { shopPlace } from '#modules/organizer-hub/hub-texts';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { SHOP_ROLE_LABELS } from '#shared/permissions/role-labels';

export function shopsPanel({ host, record: { shops } }: Visit): Markup | false {
  if (shops.length === 0) return false;
  return panel(
    {
      title: 'Your shops',
      helper: 'Shops are managed in the Store Hub: profile, staff, billing, screens, events and tournaments.',
      key: 'shops',
      role: 'shops',
      padding: 'none',
    },
    shops.map((shop) => {
      const { id, name, logoUrl, status, role } = shop;
      const picture = host.picture(logoUrl);
      // The store icon is drawn only if the host gives no picture for the logo. A role without a
      // label gives a chip with empty text, and if `hubButton` gives nothing, a plain sentence
      // takes the place of the button.
      return row({
        key: id,
        marks: { 'data-shop': id },
        thumb: picture,
        icon: !picture && hubIcon('store'),
        title: name,
        meta: shopPlace(shop),
        badges: html`${shopStatusChip(status)}${hubChip(ownValue(SHOP_ROLE_LABELS, role) ?? '', 'role')}`,
        action:
          hubButton('Open Store Hub', host.link('storeHub', id, 'overview'), {
            icon: 'store',
            size: 'sm',
          }) || 'Manage this shop in the Store Hub',
      });
    }),
  );
}

/** A link to the page where tournaments are hosted. */
export function hostingPanel({ host }: Visit): Markup | false {
  // The link is fetched first because the whole panel depends on it: an empty one means that there
  // is nothing to point to.
  const link = host.link('tournamentHosting');
  if (!link) return false;
  return panel(
    {
      title: 'Tournaments',
      key: 'hosting',
      role: 'hosting',
      actions: hubButton('Tournaments › Hosting', link, { icon: 'trophy', accent: 'magenta', size: 'sm' }),
    },
    html`
      <p class="qlmr-oh-note">The tournaments you host and the ones you play are on the Tournaments page.</p>`,
  );
}
