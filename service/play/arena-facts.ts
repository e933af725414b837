import type { MyArea, PlatformStats } from '#shared/api/arena';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { pointOfPostalCode } from '../core/places';
import { players } from '../players/players';

/** What the arena and its invitations ask for beside lobbies. */
export function arenaFacts({ http, use }: Ground) {
  const { all } = use(players);
  const { signedIn } = use(sessions);

  http.get('/api/stats/platform', (c) =>
    c.json<PlatformStats>({
      activePlayers: all().length,
      communities: 4,
      eventsThisMonth: 3,
      members: all().length * 113,
    }),
  );

  http.get('/api/me/area', signedIn, (c) =>
    c.json<MyArea>({ center: pointOfPostalCode(c.var.account.postalCode) }),
  );
}
