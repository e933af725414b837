import type { FoundBanCards, HeroNames } from '#shared/api/encyclopedia';
import { ALL_HEROES } from '#shared/codex/roster';
import { clamp } from '#shared/lib/numbers';
import { matchesQuery } from '#shared/lib/search';
import type { Ground } from '../core/family';
import { BAN_CARDS } from './ban-cards';

const CARDS_MAX = 50;

/** What organizers look up for ban lists and rosters. */
export function tournamentLookups({ http }: Ground) {
  http.get('/api/encyclopedia/names', (c) =>
    c.json<HeroNames>({ names: ALL_HEROES.map(({ slug, name }) => ({ slug, name })) }),
  );

  http.get('/api/encyclopedia/cards/search', (c) => {
    const limit = clamp(Number.parseInt(c.req.query('limit') ?? '', 10) || CARDS_MAX, 1, CARDS_MAX);
    const found = BAN_CARDS.filter(({ name, heroName }) =>
      matchesQuery(`${name} ${heroName}`, c.req.query('q') ?? ''),
    );
    return c.json<FoundBanCards>({ cards: found.slice(0, limit) });
  });
}
