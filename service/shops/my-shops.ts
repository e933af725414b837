/*
 * Lists the shops on whose staff the signed-in player is, worked out from the shared list of shops
 * at each request. isPublicShop splits them: public shops come with the player's role and a count
 * of screens, others can appear as pending.
 */
import type { MyShopsAnswer } from '#shared/api/my-shops';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { isOnline } from './screens/screen';
import { isPublicShop, memberOf } from './shop';
import { shopBook } from './shop-book';

/** The shops of the player's own: those where they work, and those they have submitted. */
export function myShops({ http, use }: Ground) {
  const { now } = use(clock);
  const { shops } = use(shopBook);

  http.get('/api/me/shops', use(sessions).member, (c) => {
    const staffed = shops.flatMap((shop) => {
      const member = memberOf(shop, c.var.account.player.id);
      return member ? [{ shop, member }] : [];
    });
    // A shop that isn't public appears only for its primary member; other staff find it in neither
    // list.
    return c.json<MyShopsAnswer>({
      shops: staffed
        .filter(({ shop }) => isPublicShop(shop))
        .map(({ shop: { id, name, city, logoUrl, screens }, member }) => {
          // Revoked screens don't count at all: of three screens, one revoked and one online,
          // total is 2 and offline is 1.
          const paired = screens.filter(({ revokedAt }) => !revokedAt);
          return {
            id,
            name,
            city,
            logoUrl,
            role: member.role,
            screens: {
              total: paired.length,
              offline: paired.filter((screen) => !isOnline(screen, now())).length,
            },
          };
        }),
      pending: staffed
        .filter(({ shop, member }) => !isPublicShop(shop) && member.isPrimary)
        .map(({ shop: { id, name, city, state, status } }) => ({ id, name, city, state, status })),
    });
  });
}
