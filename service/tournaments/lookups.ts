/*
 * Answers lookups that need no tournament and no session: QR codes, hero names, and the ban cards
 * as a full list or a search. Nothing is stored; the heroes and cards come from fixed lists, and
 * both QR calls share one check of the text.
 */
import type { CardList, FoundBanCards, HeroNames } from '#shared/api/encyclopedia';
import type { QrCodeAnswer } from '#shared/api/qr-codes';
import { ALL_HEROES } from '#shared/codex/roster';
import { clamp } from '#shared/lib/numbers';
import { matchesQuery } from '#shared/lib/search';
import type { Ground } from '../core/family';
import { qrCode } from '../core/qr-code';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { BAN_CARDS } from './ban-cards';

const CARDS_MAX = 50;

const QR_TEXT_MAX = 500;

function qrAnswer(text: unknown): QrCodeAnswer {
  // The text can come from a query or a body, so it may be missing or of another type. Exactly 500
  // characters still pass.
  if (typeof text !== 'string' || !text || text.length > QR_TEXT_MAX) {
    throw new Refusal(400, 'There is nothing to draw.');
  }
  return { qr: qrCode(text) };
}

/** Search for heroes and cards, and QR codes for links. */
export function tournamentLookups({ http }: Ground) {
  http.get('/api/tournament/qrcode', (c) => c.json<QrCodeAnswer>(qrAnswer(c.req.query('data'))));
  http.post('/api/tournament/qrcode', async (c) =>
    c.json<QrCodeAnswer>(qrAnswer((await bodyFields(c)).data)),
  );

  http.get('/api/encyclopedia/names', (c) =>
    c.json<HeroNames>({ names: ALL_HEROES.map(({ slug, name }) => ({ slug, name })) }),
  );

  // The id is made from the name, with each run of other characters as one hyphen: "Ice & Fire"
  // becomes "ice-fire".
  http.get('/api/encyclopedia/cards', (c) =>
    c.json<CardList>({
      cards: BAN_CARDS.map(({ name, heroName, description }) => ({
        id: name.toLowerCase().replace(/[^a-z]+/g, '-'),
        name,
        characterName: heroName,
        description,
      })),
    }),
  );

  http.get('/api/encyclopedia/cards/search', (c) => {
    // A missing, unreadable or zero limit becomes 50, -5 becomes 1, and 200 becomes 50.
    const limit = clamp(Number.parseInt(c.req.query('limit') ?? '', 10) || CARDS_MAX, 1, CARDS_MAX);
    const found = BAN_CARDS.filter(({ name, heroName }) =>
      matchesQuery(`${name} ${heroName}`, c.req.query('q') ?? ''),
    );
    return c.json<FoundBanCards>({ cards: found.slice(0, limit) });
  });
}
