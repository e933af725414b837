/*
 * Lists, accepts and declines a player's open invitations to shop staffs. An invitation is a staff
 * entry whose `invitation` is set, so the routes share the `staff` arrays of the shop book and
 * keep no list of their own. Both answers go through `invited`, which refuses with 404 once
 * nothing is open.
 */
import type { PlayerRecord } from '#shared/api/players';
import type { ShopInvitesAnswer } from '#shared/api/shops';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import type { Shop, StaffMember } from './shop';
import { shopBook } from './shop-book';

/** Invitations to a shop's staff, for the invited player. */
export function shopInvites({ http, use }: Ground) {
  const { member } = use(sessions);
  const { shops, existing } = use(shopBook);

  // Finds open invitations only, so somebody who already works at the shop gets null, like an
  // outsider.
  function invitationOf({ staff }: Shop, player: PlayerRecord): StaffMember | null {
    return staff.find((one) => one.player === player && one.invitation) ?? null;
  }

  function invited(shop: Shop, player: PlayerRecord): StaffMember {
    const open = invitationOf(shop, player);
    if (!open) throw new Refusal(404, 'This shop has not invited you.');
    return open;
  }

  http.get('/api/me/shop-invites', member, (c) => {
    const invites = shops.flatMap((shop) => {
      const open = invitationOf(shop, c.var.account.player);
      if (!open?.invitation) return [];
      const { by, at } = open.invitation;
      return [
        {
          shopId: shop.id,
          shopName: shop.name,
          role: open.role,
          city: shop.city,
          state: shop.state,
          invitedBy: by.displayName,
          createdAt: at.toISOString(),
        },
      ];
    });
    return c.json<ShopInvitesAnswer>({ invites });
  });

  http.post('/api/me/shop-invites/:shopId/accept', member, (c) => {
    // Clearing this field is the whole acceptance: `memberOf` now finds the entry, and the role
    // and grants chosen by the inviter take effect.
    invited(existing(c.req.param('shopId')), c.var.account.player).invitation = null;
    return c.body(null, 204);
  });

  http.post('/api/me/shop-invites/:shopId/decline', member, (c) => {
    const shop = existing(c.req.param('shopId'));
    const declined = invited(shop, c.var.account.player);
    // Removes the entry itself, so the shop can invite this player again.
    shop.staff = shop.staff.filter((one) => one !== declined);
    return c.body(null, 204);
  });
}
