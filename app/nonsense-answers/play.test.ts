/*
 * Hands testAnswers the requests of the start page, the encyclopedia, shops, an event, rules,
 * settings, a lobby and a tournament. The object gives one list per address, and the pairs after
 * it may repeat an address. ACCOUNT and FRAME are lists from the helper module.
 */
import { visitAsAdmin } from '../../service/testing/visitors';
import { ACCOUNT, FRAME, testAnswers } from '../nonsense-answers';

/** The requests of a hero's page. */
const HERO = [
  '/api/encyclopedia/characters/monk',
  '/api/leaderboard/DICE_THRONE/characters',
  '/api/leaderboard/draft-stats',
];

// The start page is a key of the object and also has three pairs. /local-shops lists the shops
// request both with and without coordinates, and /game-library has an empty list.
testAnswers(
  await visitAsAdmin(),
  {
    '/': [
      '/api/events?sort=date&lat=41.92&lng=-87.65',
      '/api/lobbies/counts',
      '/api/lobbies?visibility=public',
      '/api/me/area',
      '/api/stats/platform',
    ],
    '/encyclopedia?view=tiers': ['/api/hero-tiers', '/api/tcg/games'],
    '/encyclopedia?game=POKEMON_TCG&view=rules&card=MAR-1': [
      '/api/tcg/games',
      '/api/tcg/pokemon-tcg/cards?page=1&pageSize=60',
      '/api/tcg/pokemon-tcg/facets',
      '/api/tcg/pokemon-tcg/quickref',
      '/api/tcg/pokemon-tcg/sets',
    ],
    '/local-shops': [
      '/api/config/maps',
      '/api/me/area',
      '/api/shops?page=1',
      '/api/shops?lat=41.92&lng=-87.65&page=1',
    ],
    '/events/first-roll-friday': [
      '/api/config/maps',
      '/api/events/first-roll-friday',
      '/api/shops/crooked-lantern',
      '/api/shops/crooked-lantern/events/first-roll-friday/registrations',
    ],
    '/game-library': [],
    '/rules?game=MTG': ['/api/rules/MTG'],
    '/settings': ['/api/support/tickets'],
  },
  [
    ['/', ACCOUNT],
    ['/', FRAME],
    ['/', ['/api/me/area']],
    ['/encyclopedia?character=monk', HERO],
    ['/lobby/AB2Z', ['/api/players/PLAYER']],
    ['/tournament/join/lantern-cup', ['/api/tournament/tournaments/lantern-cup']],
  ],
);
