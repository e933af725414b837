import type { HeroRecord, PlayerProfileSummary } from '#shared/api/player-profiles';
import type { PlayerRecord } from '#shared/api/players';
import { ALL_HEROES } from '#shared/codex/roster';
import { numberOr } from '#shared/lib/numbers';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { players } from './players';
import { results, totalOf } from './results';

type Fame = Pick<PlayerProfileSummary, 'region' | 'ranks' | 'topCharacters' | 'achievements'>;

const UNKNOWN: Fame = { region: null, ranks: {}, topCharacters: [], achievements: [] };

function hero(slug: string, wins: number, losses: number): HeroRecord {
  return { slug, name: ALL_HEROES.find((known) => known.slug === slug)?.name, wins, losses };
}

/** What everybody may know of how a player plays. */
export function profileSummaries({ http, use }: Ground) {
  const { cast, existing } = use(players);
  const { resultsOf } = use(results);

  const fame = new Map<PlayerRecord, Partial<Fame>>([
    [
      cast.juniper,
      {
        region: 'US Central',
        ranks: { DICE_THRONE: 12 },
        topCharacters: [hero('moon-elf', 14, 5), hero('monk', 11, 6), hero('barbarian', 7, 3)],
        achievements: [
          { key: 'first_win', name: 'First Blood' },
          { key: 'host', name: 'Good Host' },
        ],
      },
    ],
    [
      cast.otto,
      {
        region: 'EU',
        ranks: { DICE_THRONE: 3 },
        topCharacters: [hero('monk', 31, 18), hero('treant', 22, 14), hero('gunslinger', 10, 5)],
      },
    ],
    [cast.pim, { topCharacters: [hero('barbarian', 3, 41)] }],
    [cast.wren, { ranks: { MTG: 1, LORCANA: 40 }, achievements: [{ key: 'champion', name: 'Champion' }] }],
  ]);

  http.get('/api/players/:id/profile', use(sessions).member, (c) => {
    const player = existing(c.req.param('id'));
    const { displayName, avatarUrl, skillRatings } = player;
    const games = Object.entries(resultsOf(player));
    return c.json<PlayerProfileSummary>({
      displayName,
      avatarUrl,
      ratings: Object.fromEntries(
        Object.entries(skillRatings).map(([game, rating]) => [game, numberOr(rating, 0)]),
      ),
      skillRatings: {},
      byGame: Object.fromEntries(games.map(([game, surfaces]) => [game, totalOf(Object.values(surfaces))])),
      byGameSurfaces: Object.fromEntries(games),
      ...UNKNOWN,
      ...fame.get(player),
    });
  });
}
