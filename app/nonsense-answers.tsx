import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import { HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { showHeroes } from './content/heroes/testing/heroes';
import { NOBODY } from './core/session/auth-state';
import { useAuthStore } from './core/session/auth-store';
import { beginSession } from './core/session/session';
import { fakeConnection } from './core/testing/fake-connection';
import { fakeService } from './core/testing/fake-service';
import { NONSENSE_TURNS, nonsenseOf, sparseOf } from './core/testing/nonsense';
import { render } from './core/testing/render';
import { App } from './shell/app';

vi.mock(
  './core/realtime/socket',
  async () => (await import('./core/testing/fake-connection')).fakeSocketModule,
);

// The test environment has no `requestIdleCallback`. Not a stub of a single test, because parts are still loading after
// the tests.
Object.assign(globalThis, { requestIdleCallback: setTimeout });

// Disables the cache for answers that are kept as long as the client runs, because each test needs the answers anew.
vi.mock('./core/async/cached-request', async (original) => ({
  ...(await original<typeof import('./core/async/cached-request')>()),
  cachedRequest: (_cache: unknown, _key: string, _lifetimeMs: number, request: () => unknown) => request(),
}));

// The page in its frame can't be loaded in tests.
vi.mock('./content/rules/panel/rules-site', () => ({ RulesSite: () => null }));

// The first test that opens a screen also imports it, which takes long on a busy machine.
vi.setConfig({ testTimeout: 5 * MINUTE_MS });

/** A screen counts as loaded after this many turns of the event loop without a request. */
const QUIET_TURNS = 200;

export const ACCOUNT = ['/api/auth/me', '/api/legal/version'];

/** The requests of the frame, which every screen causes. */
export const FRAME = [
  '/api/conversations',
  '/api/conversations/requests',
  '/api/feed',
  '/api/feed/events',
  '/api/friends',
  '/api/friends/presence',
  '/api/friends/requests',
  '/api/me/live-game',
  '/api/me/shops',
  '/api/packs',
  '/api/players/PLAYER',
  '/api/sample-data/notice',
  '/api/stats/PLAYER',
];

/**
 * Other requests depend on these answers. If they were invalid, those would never be sent, and their answers never
 * tested.
 */
const LEADING = [
  '/api/events/first-roll-friday',
  '/api/feeds',
  '/api/groups/critical-misses',
  '/api/leaderboard/DICE_THRONE/characters',
  '/api/leaderboard/MTG/decks/hedge%20maze?window=30d',
  '/api/me/area',
  '/api/organizer/hub',
  '/api/shops/crooked-lantern',
  '/api/shops/ninth-pip',
  '/api/shops/ninth-pip/screens',
];

const MESSAGE = {
  id: 'm1',
  conversationId: 'thursday-night',
  playerId: 'p2',
  sender: 'Ada',
  text: 'Hi',
  time: '2030-01-01',
};

/** Events that the service sends by itself. */
const EVENTS: Readonly<Record<string, unknown>> = {
  'chat:group:history': { conversationId: MESSAGE.conversationId, messages: [MESSAGE] },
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

showHeroes([{ id: 'monk', name: 'Monk' }]);

const log = vi.spyOn(console, 'error');

const callsOf = (requests: ReturnType<typeof fakeService>) => [...new Set(requests.map(({ call }) => call))];

/** Starts the client at a path and waits until all `awaited` requests were sent. */
async function openWindow(playerId: string, path: string, answers: Answers, awaited = Object.keys(answers)) {
  // Makes all cached answers expire.
  vi.setSystemTime(Date.now() + 10 * MINUTE_MS);
  useAuthStore.setState({ ...NOBODY, isInitializing: true });
  beginSession({ token: 't1', playerId, remember: true });
  const requests = fakeService(answers);
  const { host, redraw } = render(
    <MemoryRouter initialEntries={[path]}>
      <App />
    </MemoryRouter>,
  );
  const settle = () => act(() => vi.dynamicImportSettled());
  const missing = () => awaited.filter((call) => !callsOf(requests).includes(call));
  const isWhole = () => host.querySelector('main, form') !== null && missing().length === 0;
  let quietTurns = 0;
  while (!isWhole() && quietTurns < QUIET_TURNS) {
    const asked = requests.length;
    await settle();
    await act(() => new Promise((resolve) => setTimeout(resolve, 5)));
    quietTurns = requests.length > asked ? 0 : quietTurns + 1;
  }
  expect(missing(), 'never asked for').toEqual([]);
  expect(host.querySelector('main, form')).not.toBeNull();
  // The requests were sent, but the last answers may not be applied yet.
  await settle();
  return { host, requests, close: () => redraw(null) };
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.unstubAllGlobals();
  log.mockClear();
});

/**
 * Opens each screen as a player who has some data everywhere: first with the answers of the local service, then with
 * invalid values in them. The tests are split into several files, so that they run in parallel.
 *
 * @param screens Path of a screen → the requests that it sends in addition to those of the frame.
 * @param further More requests of a screen whose answers are replaced with invalid ones.
 */
export function testAnswers(
  { origin, token, player }: { origin: string; token: string; player: { id: string } },
  screens: Readonly<Record<string, readonly string[]>>,
  further: readonly (readonly [path: string, calls: readonly string[]])[],
): void {
  /** The valid answers of the local service. */
  async function trueAnswers(calls: readonly string[]): Promise<Answers> {
    const answers = calls.map(async (call) => {
      const path = call.replace('PLAYER', player.id);
      const headers = { Authorization: `Bearer ${token}` };
      const response = await fetch(origin + path, { headers });
      return [`GET ${path}`, await response.json()];
    });
    return Object.fromEntries(await Promise.all(answers));
  }

  test.each(Object.entries(screens))('%s sends the requests listed in the tables', async (path, calls) => {
    const answers = await trueAnswers([...ACCOUNT, ...FRAME, ...calls]);
    const { requests } = await openWindow(player.id, path, answers);
    const asked = callsOf(requests).filter((call) => call.startsWith('GET '));
    expect(asked.sort()).toEqual(Object.keys(answers).sort());
  });

  const others = Object.entries(screens)
    .map(([path, calls]) => [path, calls.filter((call) => !LEADING.includes(call))] as const)
    .filter(([, calls]) => calls.length > 0);

  test.each([...further, ...others])('%s survives invalid answers to %j', async (path, calls) => {
    const answers = await trueAnswers([...ACCOUNT, ...FRAME, ...LEADING, ...calls]);
    const truth = await trueAnswers(calls);
    for (const turn of NONSENSE_TURNS) {
      const nonsense = Object.entries(truth).map(([call, answer]) => [call, nonsenseOf(answer, turn)]);
      const told = { ...answers, ...Object.fromEntries(nonsense) };
      const { host, close } = await openWindow(player.id, path, told, Object.keys(truth));
      act(() => {
        for (const [event, value] of Object.entries(EVENTS))
          fakeConnection.tell(event, nonsenseOf(value, turn));
      });
      expect(host.textContent).not.toBe('');
      expect(log.mock.calls.filter(([tag]) => tag === '[ErrorBoundary]')).toEqual([]);
      close();
    }
  });

  // Leave out events: their page needs the id of the shop to load it.
  const paths = new Map(
    [...further, ...Object.entries(screens)].filter(([path]) => !path.startsWith('/events/')),
  );

  test.each([...paths])(
    '%s shows the same texts if the players and shops mentioned in the answers have no ids',
    async (path, calls) => {
      const answers = await trueAnswers([...ACCOUNT, ...FRAME, ...LEADING, ...calls]);
      const awaited = Object.keys(await trueAnswers(calls));
      const sparse = Object.entries(answers).map(([call, answer]) => [call, sparseOf(answer)]);
      // The two windows open 10 and 20 minutes past the hour, so that neither noon nor midnight is between them.
      vi.setSystemTime(Math.ceil(Date.now() / HOUR_MS) * HOUR_MS);
      const wordsWith = async (told: Answers) => {
        const { host, close } = await openWindow(player.id, path, told, awaited);
        // Ignore the flag to report players, which needs an id, and all numbers, because ages change between the two
        // runs.
        const words = host.textContent.replace(/⚑|\d+/g, '');
        close();
        return words;
      };
      expect(await wordsWith(Object.fromEntries(sparse))).toBe(await wordsWith(answers));
    },
  );
}
