import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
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

// Windows go on loading their parts after their test.
Object.assign(globalThis, { requestIdleCallback: setTimeout });

// Some answers are kept for as long as the client runs. Here each window is a new start of it.
vi.mock('./core/async/cached-request', async (original) => ({
  ...(await original<typeof import('./core/async/cached-request')>()),
  cachedRequest: (_cache: unknown, _key: string, _lifetimeMs: number, request: () => unknown) => request(),
}));

// Its frame can't be loaded here.
vi.mock('./content/rules/panel/rules-site', () => ({ RulesSite: () => null }));

// The first window to open a screen imports it, which takes long on a busy machine.
vi.setConfig({ testTimeout: 5 * MINUTE_MS });

/** After so many turns without a request, parts being there, what a window hasn't asked for won't come. */
const QUIET_TURNS = 200;

export const ACCOUNT = ['/api/auth/me', '/api/legal/version'];

/** What the frame asks for around every screen. */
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

/** What is asked for next follows from these. With nonsense in them, none would be seen in what comes after. */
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

/** What the service says by itself. */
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

/** Opens the window as at a start of the client, and answers what stands in it once all `awaited` has come. */
async function openWindow(playerId: string, path: string, answers: Answers, awaited = Object.keys(answers)) {
  // What is kept for a while is asked for again.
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
  // The last of them has only been asked for.
  await settle();
  return { host, requests, close: () => redraw(null) };
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.unstubAllGlobals();
  log.mockClear();
});

/**
 * Opens screens as a player who has a bit of everything: with the answers of the local service, and with nonsense in
 * their place. Some files do so side by side, since it takes long.
 *
 * @param screens What each asks for beside the frame, by its path.
 * @param further What else a screen is sent nonsense for.
 */
export function testAnswers(
  { origin, token, player }: { origin: string; token: string; player: { id: string } },
  screens: Readonly<Record<string, readonly string[]>>,
  further: readonly (readonly [path: string, calls: readonly string[]])[],
): void {
  /** What the local service answers in truth. */
  async function trueAnswers(calls: readonly string[]): Promise<Answers> {
    const answers = calls.map(async (call) => {
      const path = call.replace('PLAYER', player.id);
      const headers = { Authorization: `Bearer ${token}` };
      const response = await fetch(origin + path, { headers });
      return [`GET ${path}`, await response.json()];
    });
    return Object.fromEntries(await Promise.all(answers));
  }

  test.each(Object.entries(screens))('%s asks for what the tables say', async (path, calls) => {
    const answers = await trueAnswers([...ACCOUNT, ...FRAME, ...calls]);
    const { requests } = await openWindow(player.id, path, answers);
    const asked = callsOf(requests).filter((call) => call.startsWith('GET '));
    expect(asked.sort()).toEqual(Object.keys(answers).sort());
  });

  const others = Object.entries(screens)
    .map(([path, calls]) => [path, calls.filter((call) => !LEADING.includes(call))] as const)
    .filter(([, calls]) => calls.length > 0);

  test.each([...further, ...others])('%s stays whole whatever is answered to %j', async (path, calls) => {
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

  // The page of an event asks for its shop by the id.
  const paths = new Map(
    [...further, ...Object.entries(screens)].filter(([path]) => !path.startsWith('/events/')),
  );

  test.each([...paths])('%s says the same of those who have no id', async (path, calls) => {
    const answers = await trueAnswers([...ACCOUNT, ...FRAME, ...LEADING, ...calls]);
    const awaited = Object.keys(await trueAnswers(calls));
    const sparse = Object.entries(answers).map(([call, answer]) => [call, sparseOf(answer)]);
    const wordsWith = async (told: Answers) => {
      const { host, close } = await openWindow(player.id, path, told, awaited);
      // Nobody without an id can be reported, and everything is some minutes older the second time.
      const words = host.textContent.replace(/⚑|\d+/g, '');
      close();
      return words;
    };
    expect(await wordsWith(Object.fromEntries(sparse))).toBe(await wordsWith(answers));
  });
}
