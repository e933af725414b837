/*
 * Lists what shops offer the player, built from staff invitations and from the screen passes the
 * player may accept. Both requests run together, and their results replace the list in a single
 * step.
 */
import { ScreenPassesAnswer } from '#shared/api/screen-passes';
import { ShopInvitesAnswer } from '#shared/api/shops';
import { refreshFromService } from '../../core/api/call-service';
import { createPlayerStore } from '../../core/session/player-store';

interface ShopOffer {
  /**
   * Prefixed by kind, so that a shop and a pass with the same id don't share a key.
   */
  key: string;
  text: string;
}

interface ShopOfferStore {
  /** What shops wait for the player to accept in the organizers' hub: to work there, or to run one of their TVs. */
  offers: readonly ShopOffer[];
  load(): Promise<void>;
}

export const useShopOfferStore = createPlayerStore<ShopOfferStore>((set) => ({
  offers: [],

  async load() {
    const [invited, lent] = await Promise.all([
      refreshFromService('/api/me/shop-invites', ShopInvitesAnswer),
      refreshFromService('/api/me/screen-passes', ScreenPassesAnswer),
    ]);
    // Without both answers the earlier offers stay, because half a list would pass for a complete
    // one.
    if (!invited || !lent) return;
    set({
      offers: [
        ...invited.invites.map(({ shopId, shopName }) => ({
          key: `shop-${shopId}`,
          text: `${shopName} invites you to its staff`,
        })),
        ...lent.passes
          .filter(({ viewerCan }) => viewerCan.accept)
          .map(({ id, shopName }) => ({
            key: `pass-${id}`,
            text: `${shopName} offers you one of its screens`,
          })),
      ],
    });
  },
}));
