/*
 * Keeps the offers that the player may accept, put together from three service addresses into one
 * list of keys and texts. `load` asks all three at once and replaces the whole list. The
 * notification menu calls it on a timer and adds the path to each offer.
 */
import { ScreenPassesAnswer } from '#shared/api/screen-passes';
import { ShopInvitesAnswer } from '#shared/api/shops';
import { id, list, record, text } from '#shared/lib/reading';
import { refreshFromService } from '../../../core/api/call-service';
import { createPlayerStore } from '../../../core/session/player-store';

/** GET `/api/organizer/hub`, of which nothing else is needed here. */
const TournamentInvites = record({ invites: list(record({ tournamentId: id, tournamentName: text })) });

interface Offer {
  key: string;
  text: string;
}

interface OfferStore {
  /** What waits in the organizers' hub to be accepted: to work at a shop, to run one of its TVs or a tournament. */
  offers: readonly Offer[];
  load(): Promise<void>;
}

export const useOfferStore = createPlayerStore<OfferStore>((set) => ({
  offers: [],

  async load() {
    const [shops, screens, tournaments] = await Promise.all([
      refreshFromService('/api/me/shop-invites', ShopInvitesAnswer),
      refreshFromService('/api/me/screen-passes', ScreenPassesAnswer),
      refreshFromService('/api/organizer/hub', TournamentInvites),
    ]);
    // All or nothing: when one answer is missing, the former offers stay. A list made of the other
    // two would drop offers that still wait.
    if (!shops || !screens || !tournaments) return;
    // Screen passes are filtered by `viewerCan.accept`, since that answer can also hold passes
    // that this player can't accept.
    set({
      offers: [
        ...shops.invites.map(({ shopId, shopName }) => ({
          key: `shop-${shopId}`,
          text: `${shopName} invites you to its staff`,
        })),
        ...tournaments.invites.map(({ tournamentId, tournamentName }) => ({
          key: `tournament-${tournamentId}`,
          text: `${tournamentName} invites you to help run it`,
        })),
        ...screens.passes
          .filter(({ viewerCan }) => viewerCan.accept)
          .map(({ id, shopName }) => ({
            key: `pass-${id}`,
            text: `${shopName} offers you one of its screens`,
          })),
      ],
    });
  },
}));
