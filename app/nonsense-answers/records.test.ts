/*
 * Gives testAnswers the requests of leaderboards, profiles, achievements, replays and reels. The
 * paths are put together from a few constants, so a request that stands both in the object and in
 * the pairs is written once.
 */
import { visitAsAdmin } from '../../service/testing/visitors';
import { testAnswers } from '../nonsense-answers';

const BOARDS = '/api/leaderboard';
/**
 * Stands under the hero's address twice, in the object and in a pair of its own.
 */
const HERO_STATS = `${BOARDS}/DICE_THRONE/characters`;
/**
 * The space in the deck's name is written as %20, in the page's address too. The query ends this
 * string, so the paths for games and matchups can't be appended to it and are written out.
 */
const DECK_STATS = `${BOARDS}/MTG/decks/hedge%20maze?window=30d`;

/** The requests that all tabs of a profile need. */
const PROFILE = [
  '/api/players/PLAYER/profile',
  '/api/players/PLAYER/tournaments',
  '/api/stats/PLAYER/games',
  '/api/stats/PLAYER/heroes',
  '/api/stats/PLAYER/history?limit=50',
];

// Three profile tabs use PROFILE as it is. The others spread it into a new array and add their own
// requests, such as the decks of the player.
testAnswers(
  await visitAsAdmin(),
  {
    '/leaderboard?game=MTG': [
      `${BOARDS}/MTG/decks?window=all`,
      `${BOARDS}/MTG/formats`,
      `${BOARDS}/MTG/players/PLAYER/rank?sort=rating`,
      `${BOARDS}/MTG/recent-tournaments`,
      `${BOARDS}/MTG?paged=1&limit=25&offset=0`,
    ],
    '/leaderboard?game=MTG&view=decks&deck=hedge%20maze': [
      `${BOARDS}/MTG/decks/hedge%20maze/games?window=30d`,
      `${BOARDS}/MTG/decks/hedge%20maze/matchups?window=30d`,
      DECK_STATS,
      `${BOARDS}/MTG/players/PLAYER/rank?sort=rating`,
    ],
    '/leaderboard?game=ALPHA_STRIKE': [
      `${BOARDS}/ALPHA_STRIKE/throne-room?limit=100`,
      `${BOARDS}/ALPHA_STRIKE/throne-room?limit=50`,
    ],
    '/leaderboard?view=bans': [
      `${BOARDS}/DICE_THRONE/bans`,
      `${BOARDS}/DICE_THRONE/players/PLAYER/rank?sort=rating`,
      `${BOARDS}/draft-stats`,
    ],
    '/leaderboard/heroes/monk': [
      HERO_STATS,
      `${BOARDS}/DICE_THRONE/characters/hero-monk/games?limit=40`,
      `${BOARDS}/DICE_THRONE/characters/hero-monk/matchups?window=all`,
    ],
    '/profile': [...PROFILE, '/api/reviews/player/PLAYER', '/api/reviews/player/PLAYER/recent'],
    '/profile?tab=decks': [...PROFILE, '/api/decks?playerId=PLAYER'],
    '/profile?tab=game-stats&game=DICE_THRONE': PROFILE,
    '/profile?tab=heroes': PROFILE,
    '/profile?tab=match-history': PROFILE,
    '/achievements': [...PROFILE, '/api/achievements/PLAYER', '/api/achievements/definitions'],
  },
  [
    ['/leaderboard/heroes/monk', [HERO_STATS]],
    ['/leaderboard?game=MTG&view=decks&deck=hedge%20maze', [DECK_STATS]],
    ['/replays', ['/api/games?playerId=PLAYER&limit=50']],
    ['/replays/sample-DICE_THRONE-5', ['/api/games/sample-DICE_THRONE-5/replay']],
    ['/reels', ['/api/reels?playerId=PLAYER']],
  ],
);
