import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
import { liveGames } from '../service/rooms/live-games';
import { startService } from '../service/service';
import { signInAs } from '../service/testing/visitors';
import { showHeroes } from './content/heroes/testing/heroes';
import { NOBODY } from './core/session/auth-state';
import { useAuthStore } from './core/session/auth-store';
import { beginSession } from './core/session/session';
import { fakeConnection } from './core/testing/fake-connection';
import { fakeService } from './core/testing/fake-service';
import { NONSENSE_TURNS, nonsenseOf } from './core/testing/nonsense';
import { render } from './core/testing/render';
import { App } from './shell/app';

vi.mock(
  './core/realtime/socket',
  async () => (await import('./core/testing/fake-connection')).fakeSocketModule,
);

// Windows go on loading their parts after their test.
Object.assign(globalThis, { requestIdleCallback: setTimeout });

// Some answers are kept for as long as the client runs. Here each window is a new start of it.
vi.mock('./core/async/cached-request', async (original) => ({
  ...(await original<typeof import('./core/async/cached-request')>()),
  cachedRequest: (_cache: unknown, _key: string, _lifetimeMs: number, request: () => unknown) => request(),
}));

// Its frame can't be loaded here.
vi.mock('./content/rules/panel/rules-site', () => ({ RulesSite: () => null }));

// The first window to open a screen imports it, which takes long on a busy machine. Only what hangs reaches these.
const WAIT_MS = 2 * MINUTE_MS;
vi.setConfig({ testTimeout: 5 * MINUTE_MS });

const ACCOUNT = ['/api/auth/me', '/api/legal/version'];

/** What the frame asks for around every screen. */
const FRAME = [
  '/api/conversations',
  '/api/conversations/requests',
  '/api/feed',
  '/api/feed/events',
  '/api/friends',
  '/api/friends/presence',
  '/api/friends/requests',
  '/api/me/house-invites',
  '/api/me/live-game',
  '/api/me/shops',
  '/api/packs',
  '/api/players/PLAYER',
  '/api/sample-data/notice',
  '/api/stats/PLAYER',
];

/** What a hero's page asks for, beside which the frame makes way for the rules. */
const HERO = [
  '/api/encyclopedia/characters/monk',
  '/api/leaderboard/DICE_THRONE/characters',
  '/api/leaderboard/draft-stats',
];

/** What the organizers' hub asks for, for which the right rail makes way. */
const HUB = ['/api/me/house-invites', '/api/me/screen-passes', '/api/me/shop-invites', '/api/organizer/hub'];

/** A shop's hub, and what its first page asks for. */
const SHOP = '/api/shops/ninth-pip';
const OVERVIEW = [`${SHOP}/hub-summary`, `${SHOP}/screens`];

const HOUSE = '/api/groups/critical-misses';

const CHAT = 'thursday-night';
const MESSAGE = {
  id: 'm1',
  conversationId: CHAT,
  playerId: 'p2',
  sender: 'Ada',
  text: 'Hi',
  time: '2030-01-01',
};

const BOARDS = '/api/leaderboard';
const HERO_STATS = `${BOARDS}/DICE_THRONE/characters`;
const DECK_STATS = `${BOARDS}/MTG/decks/hedge%20maze?window=30d`;
/** What every tab of a profile stands on. */
const PROFILE = [
  '/api/players/PLAYER/profile',
  '/api/players/PLAYER/tournaments',
  '/api/stats/PLAYER/games',
  '/api/stats/PLAYER/heroes',
  '/api/stats/PLAYER/history?limit=50',
];

/** What screens ask for beside that, by their paths. */
const SCREENS: Readonly<Record<string, readonly string[]>> = {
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
  '/social': ['/api/feeds', '/api/feeds/topic/general/posts', '/api/social/summary'],
  '/social?tab=houses': [
    '/api/groups/mine',
    '/api/groups/stats',
    '/api/me/house-invites',
    '/api/social/summary',
  ],
  '/social/houses/browse': ['/api/groups/mine', '/api/groups?sort=members&limit=24&paged=1'],
  '/social/houses/critical-misses': [HOUSE, `${HOUSE}/announcements`, `${HOUSE}/events`],
  '/social/houses/critical-misses/manage': [HOUSE, `${HOUSE}/invites`],
  '/social/houses/critical-misses/manage?sub=announcements': [HOUSE, `${HOUSE}/announcements`],
  '/social/houses/critical-misses/manage?sub=events': [HOUSE, `${HOUSE}/events`],
  '/social/houses/critical-misses/manage?sub=feed': [HOUSE, '/api/feeds/house/critical-misses/posts'],
  '/social/houses/critical-misses/manage?sub=bans': [HOUSE, `${HOUSE}/bans`],
  '/game-library': [],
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
  '/rules?game=MTG': ['/api/rules/MTG'],
  '/settings': ['/api/support/tickets'],
  '/profile': [...PROFILE, '/api/reviews/player/PLAYER', '/api/reviews/player/PLAYER/recent'],
  '/profile?tab=decks': [...PROFILE, '/api/decks?playerId=PLAYER'],
  '/profile?tab=game-stats&game=DICE_THRONE': PROFILE,
  '/profile?tab=heroes': PROFILE,
  '/profile?tab=match-history': PROFILE,
  '/achievements': [...PROFILE, '/api/achievements/PLAYER', '/api/achievements/definitions'],
  '/social?tab=friends': ['/api/social/summary'],
  '/social?tab=lfg': ['/api/lobbies?visibility=public&available=true', '/api/social/summary'],
};

/** What is asked for next follows from these. With nonsense in them, none would be seen in what comes after. */
const LEADING = [
  '/api/events/first-roll-friday',
  '/api/feeds',
  HERO_STATS,
  DECK_STATS,
  '/api/me/area',
  '/api/organizer/hub',
  '/api/shops/crooked-lantern',
  HOUSE,
  SHOP,
  `${SHOP}/screens`,
];

/** What the service says by itself. */
const EVENTS: Readonly<Record<string, unknown>> = {
  'chat:group:history': { conversationId: CHAT, messages: [MESSAGE], hasOlder: true },
  'chat:group:message': { ...MESSAGE, id: 'm2', meta: { mentions: [], shares: [] }, kind: 'announcement' },
  'chat:group:error': { error: 'Not now' },
  lobby_state_update: {
    code: 'AB2Z',
    hostId: 'p2',
    players: [{ id: 'p2', displayName: 'Ada', isReady: true, decks: [{ id: 'd1', identity: ['W'] }] }],
    settings: { gameType: 'MTG', format: 'commander', startingHealth: 40, timerEnabled: true },
  },
  chat_message: { id: 'm1', sender: 'Ada', senderId: 'p2', text: 'Hello' },
  'lobby:error': { message: 'Not now' },
  'chat:mention': { from: { playerId: 'p2', name: 'Ada' }, snippet: 'Look here', conversationId: 'c1' },
  'house:invite': { house: { name: 'The Guild' } },
  'lfg:listings': [{ id: 'l1', playerId: 'p2', displayName: 'Ada', characters: ['monk'], expiresAt: 1e15 }],
  'lfg:new': { id: 'l2', playerId: 'p3', displayName: 'Bea', characters: ['monk'], expiresAt: 1e15 },
  'lfg:error': { error: 'Not now' },
  'lfg:chat:muted': { until: '2030-01-01' },
  'lfg:online_count': 7,
};

type Answers = Readonly<Record<string, object>>;

const service = await startService({ port: 0, log() {} });
afterAll(() => service.close());

/** A player who has a bit of everything. */
const { player, token, account } = signInAs(service, 'JuniperVale');
account.role = 'admin';
service.use(liveGames).start(player);
showHeroes([{ id: 'monk', name: 'Monk' }]);

/** What the local service answers in truth. */
async function trueAnswers(calls: readonly string[]): Promise<Answers> {
  const answers = calls.map(async (call) => {
    const path = call.replace('PLAYER', player.id);
    const headers = { Authorization: `Bearer ${token}` };
    const response = await fetch(service.origin + path, { headers });
    return [`GET ${path}`, await response.json()];
  });
  return Object.fromEntries(await Promise.all(answers));
}

const log = vi.spyOn(console, 'error');

const callsOf = (requests: ReturnType<typeof fakeService>) => [...new Set(requests.map(({ call }) => call))];

/** Opens the window as at a start of the client, and answers what stands in it once all `awaited` has come. */
async function openWindow(path: string, answers: Answers, awaited = Object.keys(answers)) {
  // What is kept for a while is asked for again.
  vi.setSystemTime(Date.now() + 10 * MINUTE_MS);
  useAuthStore.setState({ ...NOBODY, isInitializing: true });
  beginSession({ token: 't1', playerId: player.id, remember: true });
  const requests = fakeService(answers);
  const { host, redraw } = render(
    <MemoryRouter initialEntries={[path]}>
      <App />
    </MemoryRouter>,
  );
  const settle = () => act(() => vi.dynamicImportSettled());
  await vi.waitFor(async () => {
    await settle();
    expect(host.querySelector('main, form')).not.toBeNull();
    expect(callsOf(requests)).toEqual(expect.arrayContaining(awaited));
  }, WAIT_MS);
  // The last of them has only been asked for.
  await settle();
  return { host, requests, close: () => redraw(null) };
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.unstubAllGlobals();
  log.mockClear();
});

test.each(Object.entries(SCREENS))('%s asks for what the tables say', async (path, calls) => {
  const answers = await trueAnswers([...ACCOUNT, ...FRAME, ...calls]);
  const { requests } = await openWindow(path, answers);
  const asked = callsOf(requests).filter((call) => call.startsWith('GET '));
  expect(asked.sort()).toEqual(Object.keys(answers).sort());
});

test.each<readonly [path: string, calls: readonly string[]]>([
  ['/', ACCOUNT],
  ['/', FRAME],
  ['/encyclopedia?character=monk', HERO],
  ['/organizer', HUB],
  ['/organizer?tab=admin', ['/api/admin/dashboard']],
  ['/organizer?tab=admin&view=reports', ['/api/admin/reports?status=PENDING&page=1']],
  ['/organizer?tab=admin&view=shops', ['/api/admin/shops?status=PENDING']],
  ['/organizer?tab=admin&view=logs', ['/api/admin/logs?page=1']],
  ['/social/houses/critical-misses', [HOUSE]],
  ['/social/houses/critical-misses/manage', [HOUSE]],
  ['/social/houses/critical-misses/manage?sub=settings', [HOUSE]],
  ['/store/ninth-pip', [SHOP]],
  ['/store/ninth-pip', OVERVIEW],
  ['/store/ninth-pip/calendar', ['/api/organizer/hub', `${SHOP}/series`, `${SHOP}/past-events`]],
  ['/store/ninth-pip/events?tab=drafts', [`${SHOP}/event-drafts`]],
  ['/store/ninth-pip/events?id=ninth-night', [`${SHOP}/events/ninth-night`, `${SHOP}/entry-fees`]],
  ['/store/ninth-pip/events?id=ninth-night&tab=registrations', [`${SHOP}/events/ninth-night/registrations`]],
  ['/store/ninth-pip/screens', [`${SHOP}/screens`]],
  [
    '/store/ninth-pip/screens',
    [
      `${SHOP}/display-presets`,
      `${SHOP}/display-preview?screenId=main-hall`,
      `${SHOP}/screens/main-hall/schedules`,
    ],
  ],
  ['/store/ninth-pip/staff', [`${SHOP}/staff`]],
  ['/store/ninth-pip/billing', [`${SHOP}/billing`]],
  ['/store/ninth-pip/billing?tab=entry-fees', [`${SHOP}/entry-fees`]],
  ['/store/ninth-pip/billing?tab=statement', [`${SHOP}/billing/statement`]],
  ['/store/ninth-pip/announcements', [`${SHOP}/announcements`, `${SHOP}/display-preview`]],
  ['/store/ninth-pip/announcements?tab=releases', [`${SHOP}/releases`]],
  ['/store/ninth-pip/announcements?tab=feed', ['/api/feeds/shop/ninth-pip/posts']],
  ['/store/ninth-pip/media', [`${SHOP}/media`, `${SHOP}/playlists`]],
  ['/store/ninth-pip/media?tab=playlists', [`${SHOP}/playlists`]],
  ['/store/ninth-pip/media?tab=rotation', [`${SHOP}/ad-slides`]],
  ['/store/ninth-pip/posts?id=new', [`${SHOP}/announcements`, `${SHOP}/releases`]],
  [`/social/chats/${CHAT}`, [`/api/conversations/${CHAT}`]],
  ['/lobby/AB2Z', ['/api/players/PLAYER']],
  ['/tournament/join/lantern-cup', ['/api/tournament/tournaments/lantern-cup']],
  ['/replays', ['/api/games?playerId=PLAYER&limit=50']],
  ['/replays/sample-DICE_THRONE-5', ['/api/games/sample-DICE_THRONE-5/replay']],
  ['/reels', ['/api/reels?playerId=PLAYER']],
  ['/', ['/api/me/area']],
  ['/social', ['/api/feeds']],
  ['/leaderboard/heroes/monk', [HERO_STATS]],
  ['/leaderboard?game=MTG&view=decks&deck=hedge%20maze', [DECK_STATS]],
  ...Object.entries(SCREENS)
    .map(([path, calls]) => [path, calls.filter((call) => !LEADING.includes(call))] as const)
    .filter(([, calls]) => calls.length > 0),
])('%s stays whole whatever is answered to %j', async (path, calls) => {
  const answers = await trueAnswers([...ACCOUNT, ...FRAME, ...LEADING, ...calls]);
  const truth = await trueAnswers(calls);
  for (const turn of NONSENSE_TURNS) {
    const nonsense = Object.entries(truth).map(([call, answer]) => [call, nonsenseOf(answer, turn)]);
    const told = { ...answers, ...Object.fromEntries(nonsense) };
    const { host, close } = await openWindow(path, told, Object.keys(truth));
    act(() => {
      for (const [event, value] of Object.entries(EVENTS))
        fakeConnection.tell(event, nonsenseOf(value, turn));
    });
    expect(host.textContent).not.toBe('');
    expect(log.mock.calls.filter(([tag]) => tag === '[ErrorBoundary]')).toEqual([]);
    close();
  }
});
