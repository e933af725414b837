/*
 * Renders the live tournament pages, the toasts and the clock against a fake connection. `tell`
 * plays the service by delivering events, the stores and pages react, and the checks read the
 * page's text, the route and the commands collected in `sent`. Most of the flow depends on order:
 * a page is opened as somebody, the connection is made, and only then is a state told. The stores
 * are shared by the whole file, so a test sets the player and connection it needs instead of
 * relying on the one before.
 */
import { act } from 'react';
import { createMemoryRouter, MemoryRouter, RouterProvider } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import { useProfileStore } from '../../core/profile/profile-store';
import { useAuthStore } from '../../core/session/auth-store';
import { beginSession } from '../../core/session/session';
import { fill, press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { render } from '../../core/testing/render';
import { useToastStore } from '../../core/toasts/toast-store';
import { useSafetyConsentStore } from '../../safety/consent/consent-store';
import { TournamentHostDashboard } from './host/tournament-host-dashboard';
import { useLiveTournamentStore } from './live-tournament-store';
import { TournamentLobbyPage } from './lobby/tournament-lobby-page';
import { RoundTimeNotice, TournamentClockChip } from './pieces/tournament-clock-chip';
import { TournamentPlayerPage } from './player/tournament-player-page';
import { TournamentCalls } from './tournament-calls';

// Vitest moves this call above the imports, so the factory can't use the imported names and loads
// the fake itself. It gets the same module as the import above, which is why the tests can steer
// the connection that the pages use.
vi.mock('../../core/realtime/service-connection', async () => {
  const { fakeServiceConnection } = await import('../../core/testing/fake-connection');
  return fakeServiceConnection;
});
vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));

const { sent, setConnected } = fakeConnection;
/**
 * Adds the common prefix, so `tell('state')` delivers `tournament:state`. Without `act`, React
 * might not have drawn the change when the next check runs.
 */
const tell = (event: string, value?: unknown) => act(() => fakeConnection.tell(`tournament:${event}`, value));

const participant = (playerId: string, displayName: string) => ({
  playerId,
  displayName,
  characterPool: ['monk', 'moon-elf', 'ninja'],
});
/**
 * Round 1 has two active matches, and the match of round 2 has no players yet. The second player
 * of `m2` isn't among the participants, which lets a test see how a missing name is shown. Tests
 * spread this object into changed copies and must not alter it, since all of them share it.
 */
const OPEN = {
  code: 'AB12CD',
  hostId: 'host',
  status: 'MATCH_ACTIVE',
  currentRound: 1,
  participants: [participant('ada', 'Ada'), participant('bea', 'Bea'), participant('cy', 'Cy')],
  bracket: [
    {
      id: 'm1',
      round: 1,
      matchIndex: 0,
      status: 'ACTIVE',
      player1Id: 'ada',
      player2Id: 'bea',
      roomCode: 'R1',
    },
    { id: 'm2', round: 1, matchIndex: 1, status: 'ACTIVE', player1Id: 'cy', player2Id: 'gone' },
    { id: 'm3', round: 2, matchIndex: 0 },
  ],
  activeMatchIds: ['m1', 'm2'],
};

const ROUTES = [
  { path: '/tournament/lobby', element: <TournamentLobbyPage /> },
  { path: '/tournament', element: <TournamentPlayerPage /> },
  { path: '/tournament/host', element: <TournamentHostDashboard /> },
  { path: '*', element: 'Elsewhere' },
];

/** Opens a page as one of the players or as the host. */
function open(path: string, playerId = 'ada') {
  // The session, the profile and the tournament store must agree on the id. With 'host' it equals
  // `OPEN.hostId` and the page is seen as the host, while the default 'ada' is the first player of
  // `m1`.
  beginSession({ token: 'token', playerId, remember: false });
  const profile = { id: playerId, displayName: playerId } as ReturnType<
    typeof useProfileStore.getState
  >['profile'];
  useProfileStore.setState({ profile });
  useLiveTournamentStore.setState({ myPlayerId: playerId });
  const router = createMemoryRouter(ROUTES, { initialEntries: [path] });
  const { host } = render(<RouterProvider router={router} />);
  return { host, path: () => router.state.location.pathname };
}

/** Connects. The service answers that the player is in no tournament. */
const connected = () => act(async () => setConnected(true));

/**
 * Keeps only the event and its message. An entry can also hold a callback for the answer, which
 * would spoil an exact comparison.
 */
const commands = () => sent.map(([event, message]) => [event, message]);

beforeEach(() => {
  setConnected(false);
  // Emptied in place, because `sent` is the very array that the fake fills. A new array here would
  // never receive a command.
  sent.length = 0;
});

test('without a tournament all pages redirect to the lobby, and from there to the right page', async () => {
  const { path, host } = open('/tournament');
  // Connecting may fail, so there must be a way out.
  expect(host.textContent?.trim()).toBe('Connecting to tournament...Back to Home');
  // No code is stored, so there is no tournament to wait for and the page gives up its place at
  // once.
  await connected();
  expect(path()).toBe('/tournament/lobby');
  tell('state', { ...OPEN, status: 'LOBBY' });
  // The 3 counts the participants of `OPEN`. It names no maximum, so the 6 isn't taken from the
  // told state.
  expect(host.textContent).toContain('3/6 players joined');
  // Ada isn't the host, so she must not be offered the start.
  expect(host.textContent).not.toContain('Start Tournament');
  tell('state', { ...OPEN, status: 'BRACKET_SHOW' });
  expect(path()).toBe('/tournament');
  tell('kicked');
  expect(path()).toBe('/tournament/lobby');
  expect(host.querySelector('[role="alert"]')?.textContent).toBe(
    'You have been removed from the tournament.',
  );
});

test("after a reload the host's dashboard waits for its tournament", async () => {
  const { path } = open('/tournament/host', 'host');
  // The stored code makes the difference from the test above, where connecting without one leads
  // to the lobby. It is in place before the connection is made, as it would be after a reload.
  localStorage.setItem('qlmr.tournament.code', 'AB12CD');
  await connected();
  expect(path()).toBe('/tournament/host');
  // Only this answer settles that the tournament is gone, so the redirect must not come any
  // earlier.
  tell('error', { code: 'NOT_FOUND', message: 'Gone' });
  expect(path()).toBe('/tournament/lobby');
});

test('each player sees what they are waiting for', async () => {
  const { host } = open('/tournament');
  await connected();
  // Gives undefined when the page has no such line, which is how the checks below express that
  // there is nothing to wait for.
  const tells = () => host.querySelector('.qlmr-tourney__facts [role="status"]')?.textContent;
  const bye = { id: 'm4', round: 1, matchIndex: 2, status: 'BYE', player1Id: 'ada' };
  const [own, other] = OPEN.bracket;
  tell('state', { ...OPEN, hostName: 'Hal', status: 'BRACKET_SHOW', activeMatchIds: [] });
  expect(tells()).toBe('Waiting for Hal to start the round');
  // No `match_ready` is told here. The pending match in the state is enough to bring up the
  // question, which is first put off, then asked again with "Get Ready" and accepted.
  tell('state', { ...OPEN, bracket: [{ ...own, status: 'PENDING' }] });
  await press('Not ready yet');
  expect(tells()).toBe('Your match waits for you');
  await press('Get Ready');
  await press('Ready! Enter Match');
  expect(tells()).toBe('Waiting for Bea to get ready');
  tell('state', OPEN);
  expect(tells()).toBeUndefined();
  // Ada's bye isn't among the active ids. Only `m2` is left there, hence "1 match".
  tell('state', { ...OPEN, bracket: [bye, other], activeMatchIds: ['m2'] });
  expect(tells()).toBe('You have a bye. Waiting for 1 match to end');
  tell('state', { ...OPEN, status: 'TOURNAMENT_END', activeMatchIds: [] });
  expect(tells()).toBeUndefined();
});

test('a player is asked once for the consent, sent once to the table, and can report the result', async () => {
  const { path, host } = open('/tournament');
  await connected();
  tell('state', OPEN);
  tell('match_ready', { matchId: 'm1', round: 1, opponentName: 'Bea' });
  expect(host.querySelector('h1')?.textContent).toBe('Your Match is Ready!');
  await press('moon elf');
  await press('Ready! Enter Match');
  expect(commands().at(-1)).toEqual([
    'tournament:approve_match',
    { code: 'AB12CD', playerId: 'ada', matchId: 'm1', characterId: 'moon-elf' },
  ]);

  // The start is told twice for the same match. The first opens the consent and the second must
  // not, or a player who declined would be asked again and again. Declining also leaves them on
  // the tournament page.
  tell('match_started', { matchId: 'm1', roomCode: 'TAB12CDR1M1' });
  expect(useSafetyConsentStore.getState().open).toBe(true);
  await act(() => useSafetyConsentStore.getState().decline());
  tell('match_started', { matchId: 'm1', roomCode: 'TAB12CDR1M1' });
  expect(useSafetyConsentStore.getState().open).toBe(false);
  expect(path()).toBe('/tournament');

  // The player reports from their own view, but the command names the winner. Ada's loss therefore
  // arrives as a win for `bea`, with Ada as the one who reported it.
  await press('I Lost');
  expect(commands().at(-1)).toEqual([
    'tournament:match_result',
    { code: 'AB12CD', matchId: 'm1', winnerId: 'bea', reportedBy: 'ada' },
  ]);
  const [own, ...others] = OPEN.bracket;
  // The same pending result looks different to each side. Whoever reported it waits, and the
  // opponent can accept or dispute it.
  const reported = (reportedBy: string) =>
    tell('state', {
      ...OPEN,
      bracket: [{ ...own, pendingResult: { reportedBy, winnerId: 'bea' } }, ...others],
    });
  reported('ada');
  expect(host.textContent).toContain('Waiting for Bea to confirm');
  reported('bea');
  expect(host.textContent).toContain('Bea reported Bea won');
  await press('Dispute');
  expect(commands().at(-1)).toEqual([
    'tournament:confirm_result',
    { code: 'AB12CD', matchId: 'm1', accept: false },
  ]);
});

test('players on other pages get toasts from their tournament that lead back to it', async () => {
  open('/elsewhere');
  localStorage.setItem('qlmr.tournament.code', 'AB12CD');
  act(() => useAuthStore.setState({ isAuthenticated: true }));
  // A memory router reads its first entries only when it is mounted. The key changes with the
  // path, so `redraw` mounts a new router and the player appears to have moved to another page.
  const at = (path: string) => (
    <MemoryRouter key={path} initialEntries={[path]}>
      <TournamentCalls />
    </MemoryRouter>
  );
  const { redraw } = render(at('/'));
  const titles = () => useToastStore.getState().toasts.map(({ title }) => title);
  await connected();
  // Rejoining is sent although no tournament page is open. Without it the service would have no
  // reason to tell this window about the tournament.
  expect(commands()).toEqual([['tournament:rejoin', { code: 'AB12CD' }]]);
  const [own, ...others] = OPEN.bracket;
  tell('state', { ...OPEN, status: 'BRACKET_SHOW', activeMatchIds: [] });
  expect(titles()).toEqual(['Your tournament goes on']);
  // The new call replaces the one before, so the list has a single title again. The same holds
  // further down, until the host's reactions and the notices of the end pile up.
  tell('state', { ...OPEN, bracket: [{ ...own, status: 'PENDING', roomCode: undefined }, ...others] });
  expect(titles()).toEqual(['Your tournament match is ready!']);
  // Once the player has answered, the call is pointless and disappears without a click.
  act(() => useLiveTournamentStore.getState().approveMatch('ada', 'm1', 'monk'));
  expect(titles()).toEqual([]);
  tell('match_started', { matchId: 'm1', roomCode: 'R1' });
  expect(titles()).toEqual(['Your tournament match begins!']);
  // On the tournament's own page the toast would only lead to where the player already is.
  redraw(at('/tournament'));
  expect(titles()).toEqual([]);
  redraw(at('/game/R1'));
  const pendingResult = { reportedBy: 'bea', winnerId: 'bea' };
  tell('state', { ...OPEN, bracket: [{ ...own, pendingResult }, ...others] });
  expect(titles()).toEqual(['Bea reported Bea won']);
  useToastStore.getState().toasts[0]?.onClick?.();
  expect(location.hash).toBe('#/tournament/lobby');
  // The reaction comes once without a value and once with a word, and the title has to work for
  // both. `cancelled` has no value either, so its reason becomes "Unknown".
  for (const word of [undefined, { word: 'GG' }]) tell('vfx', word);
  tell('kicked');
  tell('cancelled');
  expect(titles()).toEqual([
    'Host triggered',
    'Host triggered GG',
    'You have been removed from the tournament.',
    'Tournament cancelled: Unknown',
  ]);
});

test('the host sees calls for help, and must confirm before a player is removed', async () => {
  const { host } = open('/tournament/host', 'host');
  await connected();
  tell('state', OPEN);
  // The number is the match's index plus one, so `m2` with index 1 becomes "Match 2". `m9` isn't
  // in the bracket and gets a question mark, and a call without any match is still listed.
  for (const matchId of ['m2', 'm9', undefined]) tell('host_pinged', { playerName: 'Cy', matchId });
  const pings = [...host.querySelectorAll('.qlmr-host-pings li > span')].map(
    ({ textContent }) => textContent,
  );
  expect(pings).toEqual(['Cy Match 2', 'Cy Match ?', 'Cy Unknown match']);
  expect(host.textContent).toContain('Match 1 — Round 1');
  await press('View');
  expect(host.textContent).toContain('Match 2 — Round 1');
  // The second player of `m2` has left no entry among the participants, so the button for their
  // win falls back to "Unknown".
  expect(host.textContent).toContain('Unknown wins');

  await press('Kick Ada');
  await press('Cancel');
  // Looks through all commands and not just the last, because other ones may have been sent while
  // connecting.
  expect(commands().filter(([event]) => event === 'tournament:kick_player')).toEqual([]);
  await press('Kick Ada');
  await press('Remove');
  expect(commands().at(-1)).toEqual([
    'tournament:kick_player',
    { code: 'AB12CD', hostId: 'host', targetId: 'ada' },
  ]);
});

// The last column is the button that confirms. Null means that nobody is asked, because a beaten
// player's leaving changes nothing for the others.
test.each([
  ['a beaten player', '/tournament', 'bea', null],
  ['a player who still plays', '/tournament', 'ada', 'Leave Tournament'],
  ['the host', '/tournament/host', 'host', 'Cancel Tournament'],
])('%s can leave a running tournament, and must confirm if that affects it', async (_, page, id, yes) => {
  const { path } = open(page, id);
  await connected();
  const participants = OPEN.participants.map((one) => ({ ...one, isEliminated: one.playerId === 'bea' }));
  tell('state', { ...OPEN, participants });
  // Forgets the commands sent while connecting, so the check before the confirmation can demand an
  // empty list.
  sent.length = 0;
  await press('Leave');
  if (yes) {
    expect(sent).toEqual([]);
    await press(yes);
  }
  // The host's "Cancel Tournament" sends the same command as a player who leaves. Only the id
  // differs.
  expect(commands()).toEqual([['tournament:leave', { code: 'AB12CD', playerId: id }]]);
  expect(path()).toBe('/tournament/lobby');
});

test('a new tournament is created with defaults that match its size', async () => {
  open('/tournament/lobby');
  await connected();
  await press('Host a Tournament');
  await press('Swiss + Top CutPaired by record, then a bracket.');
  await press('Create Tournament');
  const created = commands().filter(([event]) => event === 'tournament:create');
  // Nobody typed these numbers. Choosing the format fills them in for the default size of 8: three
  // Swiss rounds and a top cut of 4.
  expect(created).toMatchObject([
    [
      'tournament:create',
      { hostId: 'ada', settings: { format: 'SWISS_TOPCUT', maxPlayers: 8, swissRounds: 3, topCutSize: 4 } },
    ],
  ]);
});

test('the clock at a table keeps running without a connection, and is only shown for its own tournament', async () => {
  vi.useFakeTimers({ now: 100_000 });
  const clock = {
    mode: 'builtin',
    durationSec: 600,
    startedAt: 50_000,
    pausedRemainingSec: null,
    extraTurns: 0,
  };
  const extraTurnsRule = { kind: 'equal_turns' } as const;
  open('/elsewhere');
  // No tournament page is mounted at this address, so the test has to connect the store itself.
  act(() => useLiveTournamentStore.getState().connect());
  const atTable = (roomCode: string) => (
    <>
      <TournamentClockChip roomCode={roomCode} />
      <RoundTimeNotice roomCode={roomCode} />
    </>
  );
  const { host, redraw } = render(atTable('TAB12CDR1M1'));
  await connected();
  expect(sent.map(([event]) => event)).toContain('tournament:clock_get');
  // The service is 10 seconds ahead of this device. By its time 110 - 50 = 60 of the 600 seconds
  // have passed, which leaves 9:00. Going by the device's own time would show 9:10.
  tell('clock_state', { code: 'AB12CD', clock, extraTurnsRule, serverNow: 110_000 });
  expect(host.textContent).toBe('9:00');
  // From here on nothing is told. A minute later the clock shows 8:00, and after another 480
  // seconds it has run out, both worked out from the stored start and offset.
  act(() => setConnected(false));
  act(() => void vi.advanceTimersByTime(60_000));
  expect(host.textContent).toBe('8:00');
  act(() => void vi.advanceTimersByTime(480_000));
  expect(host.textContent).toMatch(/^TIME Finish the current turn/);
  // This room code contains the code of another tournament, so neither the time nor the notice may
  // appear at that table.
  redraw(atTable('TZZ99ZZR1M1'));
  expect(host.textContent).toBe('');
  vi.useRealTimers();
});

test('a refused message is put back into the field, but not one that was delivered', async () => {
  open('/tournament');
  await connected();
  tell('state', OPEN);
  const box = () => document.querySelector<HTMLInputElement>('[aria-label="Message"]');
  await fill('Message', 'Hello');
  await press('Send');
  // The field is emptied on sending, before the service has answered. A refusal must therefore
  // bring the text back, or the player would have to type it again.
  expect(box()?.value).toBe('');
  tell('error', { code: 'REFUSED', message: 'The host has muted you.' });
  expect(box()?.value).toBe('Hello');

  // Only `Date` is faked, so real timers keep running and the awaited steps can finish. The second
  // message counts as sent ten seconds later.
  vi.useFakeTimers({ now: Date.now() + 10_000, toFake: ['Date'] });
  await press('Send');
  // The player's own message coming back proves the delivery. The refusal after it must concern
  // something else and may not refill the field.
  tell('chat', { id: 'c1', type: 'chat', senderId: 'ada', senderName: 'Ada', text: 'Hello' });
  tell('error', { code: 'REFUSED', message: 'This match is over.' });
  expect(box()?.value).toBe('');
});

// In the first row the text names another host than the link. In the second both are equal, but
// what stands before the @ is only user information, so the real host is the part after it.
test.each([
  ['https://prizes.example', 'https://trap.example/x'],
  ['https://prizes.example@trap.example/', 'https://prizes.example@trap.example/'],
])('the link "%s" shows its real host, whatever its text says', async (text, contentUrl) => {
  const { host } = open('/tournament');
  await connected();
  tell('state', OPEN);
  const said = { id: 'c1', type: 'shared_content', senderId: 'bea', senderName: 'Bea' };
  tell('chat', { ...said, text, contentUrl });
  expect(host.querySelector('[role=log] article p')?.textContent).toBe(`${text} (trap.example)`);
});
