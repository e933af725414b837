/*
 * Gathers what waits for the player's answer from three endpoints and turns it into one flat list
 * of keyed texts. The requests run side by side, and the list is replaced as a whole once each of
 * them has brought an answer, in the order shops, tournaments, screens.
 */
import { OrganizerHubRecord } from '#shared/api/organizer-hub';
import { ScreenPassesAnswer } from '#shared/api/screen-passes';
import { ShopInvitesAnswer } from '#shared/api/shops';
import { refreshFromService } from '../../core/api/call-service';
import { createPlayerStore } from '../../core/session/player-store';

interface HubOffer {
  /**
   * The prefix keeps the kinds apart, since their ids may coincide: shop 7 gives "shop-7" and pass
   * 7 gives "pass-7".
   */
  key: string;
  text: string;
}

interface HubOfferStore {
  /** What waits in the organizers' hub to be accepted: to work at a shop, to run one of its TVs or a tournament. */
  offers: readonly HubOffer[];
  load(): Promise<void>;
}

export const useHubOfferStore = createPlayerStore<HubOfferStore>((set) => ({
  offers: [],

  async load() {
    const [shops, hub, lent] = await Promise.all([
      refreshFromService('/api/me/shop-invites', ShopInvitesAnswer),
      refreshFromService('/api/organizer/hub', OrganizerHubRecord),
      refreshFromService('/api/me/screen-passes', ScreenPassesAnswer),
    ]);
    // One missing answer keeps the previous list. A partial one would look as if the other offers
    // were gone.
    if (!shops || !hub || !lent) return;
    set({
      offers: [
        ...shops.invites.map(({ shopId, shopName }) => ({
          key: `shop-${shopId}`,
          text: `${shopName} invites you to its staff`,
        })),
        ...hub.invites.map(({ tournamentId, tournamentName }) => ({
          key: `tournament-${tournamentId}`,
          text: `${tournamentName} invites you to help run it`,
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
