import { renderSVG } from 'uqr';
import type { MyArea, PlatformStats } from '#shared/api/arena';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { players } from '../players/players';

/** Where the shops of the seeds are. Nobody here looks up real postal codes. */
const LANTERNFORD = { lat: 41.92, lng: -87.65 };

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
    c.json<MyArea>({ center: c.var.account.postalCode ? LANTERNFORD : null }),
  );

  http.get('/api/tournament/qrcode', (c) => {
    const text = c.req.query('data') ?? '';
    if (!text || text.length > QR_TEXT_MAX) throw new Refusal(400, 'There is nothing to draw.');
    const drawing = Buffer.from(renderSVG(text, { border: 2 })).toString('base64');
    return c.json({ qr: `data:image/svg+xml;base64,${drawing}` });
  });
}
