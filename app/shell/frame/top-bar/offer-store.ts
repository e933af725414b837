import { MyHouse } from '#shared/api/houses';
import { ScreenPassesAnswer } from '#shared/api/screen-passes';
import { ShopInvitesAnswer } from '#shared/api/shops';
import { id, list, record, text } from '#shared/lib/reading';
import { countText, pluralWord } from '#shared/lib/texts';
import { refreshFromService } from '../../../core/api/call-service';
import { createPlayerStore } from '../../../core/session/player-store';
import { houseManagePath } from '../../../houses/house-path';

/** GET `/api/organizer/hub`, of which nothing else is needed here. */
const TournamentInvites = record({ invites: list(record({ tournamentId: id, tournamentName: text })) });

interface Offer {
  key: string;
  text: string;
  /** Where it is answered. */
  path: string;
}

interface OfferStore {
  /** What shops, tournaments and the player's own Houses wait for the player to answer in their consoles. */
  offers: readonly Offer[];
  load(): Promise<void>;
}

export const useOfferStore = createPlayerStore<OfferStore>((set) => ({
  offers: [],

  async load() {
    const [shops, screens, tournaments, houses] = await Promise.all([
      refreshFromService('/api/me/shop-invites', ShopInvitesAnswer),
      refreshFromService('/api/me/screen-passes', ScreenPassesAnswer),
      refreshFromService('/api/organizer/hub', TournamentInvites),
      refreshFromService('/api/groups/mine', list(MyHouse)),
    ]);
    if (!shops || !screens || !tournaments || !houses) return;
    const path = '/organizer';
    set({
      offers: [
        ...houses
          .filter(({ pendingCount }) => pendingCount > 0)
          .map(({ id, name, pendingCount }) => ({
            key: `asked-${id}`,
            text: `${countText(pendingCount, 'player')} ${pluralWord(pendingCount, 'wants', 'want')} to join ${name}`,
            path: houseManagePath(id),
          })),
        ...shops.invites.map(({ shopId, shopName }) => ({
          key: `shop-${shopId}`,
          text: `${shopName} invites you to its staff`,
          path,
        })),
        ...tournaments.invites.map(({ tournamentId, tournamentName }) => ({
          key: `tournament-${tournamentId}`,
          text: `${tournamentName} invites you to help run it`,
          path,
        })),
        ...screens.passes
          .filter(({ viewerCan }) => viewerCan.accept)
          .map(({ id, shopName }) => ({
            key: `pass-${id}`,
            text: `${shopName} offers you one of its screens`,
            path,
          })),
      ],
    });
  },
}));
