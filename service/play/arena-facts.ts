import type { MyArea, PlatformStats } from '#shared/api/arena';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { pointOfPostalCode } from '../core/places';
import { players } from '../players/players';
import { shopBook } from '../shops/shop-book';

/** What the arena and its invitations ask for beside lobbies. */
export function arenaFacts({ http, use }: Ground) {
  const { now } = use(clock);
  const { all } = use(players);
  const { signedIn } = use(sessions);
  const { publicEvents } = use(shopBook);
  const month = () => now().toISOString().slice(0, 7);

  http.get('/api/stats/platform', (c) =>
    c.json<PlatformStats>({
      activePlayers: all().length,
      communities: 4,
      eventsThisMonth: publicEvents().filter(({ startDate }) => startDate.startsWith(month())).length,
      members: all().length * 113,
    }),
  );

  http.get('/api/me/area', signedIn, (c) =>
    c.json<MyArea>({ center: pointOfPostalCode(c.var.account.postalCode) }),
  );
}
