import type { MyArea, PlatformStats } from '#shared/api/arena';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { pointOfPostalCode } from '../core/places';
import { houseBook } from '../houses/house-book';
import { matchBook } from '../matches/match-book';
import { players } from '../players/players';
import { shopBook } from '../shops/shop-book';

/** What the arena and its invitations ask for beside lobbies. */
export function arenaFacts({ http, use }: Ground) {
  const { now } = use(clock);
  const { present } = use(players);
  const { signedIn } = use(sessions);
  const { publicEvents } = use(shopBook);
  const { all: houses } = use(houseBook);
  const { playsOf } = use(matchBook);
  const month = () => now().toISOString().slice(0, 7);

  http.get('/api/stats/platform', (c) =>
    c.json<PlatformStats>({
      activePlayers: present().filter((player) => playsOf(player, { window: '30d' }).length > 0).length,
      communities: houses().length,
      eventsThisMonth: publicEvents().filter(({ startDate }) => startDate.startsWith(month())).length,
      members: present().length,
    }),
  );

  http.get('/api/me/area', signedIn, (c) =>
    c.json<MyArea>({ center: pointOfPostalCode(c.var.account.postalCode) }),
  );
}
