import type { MyArea, PlatformStats } from '#shared/api/arena';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { pointOfPostalCode } from '../core/places';
import { qrCode } from '../core/qr-code';
import { Refusal } from '../core/refusal';
import { players } from '../players/players';

const QR_TEXT_MAX = 500;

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

  http.get('/api/tournament/qrcode', (c) => {
    const text = c.req.query('data') ?? '';
    if (!text || text.length > QR_TEXT_MAX) throw new Refusal(400, 'There is nothing to draw.');
    return c.json({ qr: qrCode(text) });
  });
}
