/*
 * Mounts the lobby page in a memory router on a fake socket and a fake HTTP service, then checks
 * what the player sees and which events go out. Most tests start with `enter`, which opens the
 * page, delivers a lobby state as the service would, marks the store as connected and empties
 * `sent`, so that the expectations cover the test's own actions. Later states arrive through the
 * returned `update`. The stores are module-wide, so the setup before each test resets the lobby
 * and signs Ada in again. The last test opens the page itself, because it is about the join that
 * `enter` skips.
 */
import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { JoinLobbyAnswer, type LobbyState } from '#shared/api/lobbies';
import { PlayerRecord } from '#shared/api/players';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { read } from '#shared/lib/reading';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { showHeroes } from '../../content/heroes/testing/heroes';
import { useProfileStore } from '../../core/profile/profile-store';
import { setSafetyConsentProvider } from '../../core/session/safety-consent';
import { beginSession } from '../../core/session/session';
import { Address, address } from '../../core/testing/address';
import { fill, press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService } from '../../core/testing/fake-service';
import { loadParts } from '../../core/testing/parts';
import { render } from '../../core/testing/render';
import { useFriendsStore } from '../../players/friends-store';
import { LobbyRoomPage } from './lobby-room-page';
import { useLobbyStore } from './lobby-store';

// Vitest moves this call above the imports, so the factory can't use an imported binding and loads
// the fake with a dynamic import instead.
vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);

const { sent, tell } = fakeConnection;
const HEROES = Array.from({ length: 12 }, (_, number) => `hero-${number}`);

beforeAll(loadParts);
// The order of the last two calls matters: `reset` also sets the store's `playerId` to null, so
// Ada's id has to be set after it. Without the id she would not count as the host, and the
// controls for the host would not appear. With the profile in place, the page doesn't try to load
// it.
beforeEach(() => {
  beginSession({ token: 'ada', playerId: 'ada', remember: false });
  fakeService({});
  const { output } = read(PlayerRecord, { id: 'ada', displayName: 'Ada', collection: HEROES });
  useProfileStore.setState({ profile: output as PlayerRecord });
  showHeroes(HEROES.map((id) => ({ id, name: `The ${id}`, set: 'x' })));
  useLobbyStore.getState().reset();
  useLobbyStore.getState().setPlayerId('ada');
});

/**
 * By default the match could start: two ready players, two seats, Ada as host. `settings` is
 * merged over the casual defaults, but `fields` comes last and replaces whole fields, so a test
 * that passes `players` has to list all of them.
 */
const lobby = (settings: LobbySettings, fields: Partial<LobbyState> = {}): LobbyState => ({
  code: 'AB2Z',
  title: 'Tea',
  hostId: 'ada',
  visibility: 'private',
  players: ['ada', 'bea'].map((id) => ({ id, displayName: id, isHost: id === 'ada', isReady: true })),
  settings: { tier: 'casual', maxPlayers: 2, ...settings },
  ...fields,
});

/**
 * Writes to the store and leaves the fake socket alone. The socket's `connect` event would start a
 * join, which most tests don't want.
 */
const setConnected = (isConnected: boolean) =>
  act(async () => useLobbyStore.getState().setConnected(isConnected));

/**
 * The code in the path is in lower case on purpose, while the lobby has "AB2Z": the visit converts
 * it. `Address` stands outside the routes, so it stays mounted when a test navigates away to the
 * empty catch-all route.
 */
const openLobby = () =>
  render(
    <MemoryRouter initialEntries={['/lobby/ab2z']}>
      <Routes>
        <Route path="/lobby/:code" element={<LobbyRoomPage />} />
        <Route path="*" element={null} />
      </Routes>
      <Address />
    </MemoryRouter>,
  );

/**
 * The page has to be rendered before the state is sent, because its visit registers the listener
 * for `lobby_state_update`. An event told earlier would reach nobody.
 */
async function enter(state: LobbyState) {
  const { host } = await act(async () => openLobby());
  const update = (next: LobbyState) => act(async () => tell('lobby_state_update', next));
  await update(state);
  await setConnected(true);
  // Emptied in place, because `sent` at the top of the file refers to the array of the fake
  // connection.
  sent.length = 0;
  return { host, update };
}

/**
 * Compares the whole label, so "Ready!" doesn't match "Mark Ready". Returns undefined if there is
 * no such button, which one test uses to show that it is absent.
 */
const buttonOf = (host: HTMLElement, label: string) =>
  [...host.querySelectorAll('button')].find(({ textContent }) => textContent === label);

test('with random heroes the match can start after the host has chosen one, and a reroll clears the choice', async () => {
  const { host } = await enter(lobby({ selectionMode: 'random' }));
  // A function rather than a list, so that the tiles are looked up again after the reroll.
  const tiles = () => [...host.querySelectorAll<HTMLElement>('.qlmr-hero-choice')];
  expect(tiles()).toHaveLength(3);
  expect(host.textContent).toContain('Pick a hero first');
  await act(async () => tiles()[0]?.click());
  expect(buttonOf(host, 'Start Game')?.disabled).toBe(false);
  await press('Reroll');
  expect(buttonOf(host, 'Start Game')?.disabled).toBe(true);

  await act(async () => tiles()[1]?.click());
  // The heroes are drawn at random, so the id is derived from the tile: the setup names `hero-3`
  // "The hero-3", and without "The " the id is left. Bea's entry below is empty because Ada can't
  // choose for her, and the service draws that hero.
  const chosen = tiles()[1]?.querySelector('strong')?.textContent?.replace('The ', '');
  await press('Start Game');
  expect(sent).toEqual([['start_game', { characterIds: { ada: chosen, bea: '' } }]]);
});

test('a game unknown to this version isn’t treated like Dice Throne', async () => {
  // The type `object` lets a game through that the settings type doesn't list. `startHeroes` then
  // returns no heroes at all, not the fallback heroes by seat.
  const unknown: object = { selectionMode: 'draft', gameType: 'CHESS' };
  const { host } = await enter(lobby(unknown));
  expect(host.querySelector('header')?.textContent).not.toContain('Dice Throne');
  await press('Start Game');
  expect(sent).toEqual([['start_game', { characterIds: {} }]]);
});

// The state from the service can arrive between the two clicks of a double click. The button under
// the pointer then already says "Ready!", and the second click would take the readiness back.
test('a double click on "Mark Ready" doesn\'t undo it', async () => {
  const members = (isReady: boolean) => [{ id: 'ada', displayName: 'Ada', isHost: true, isReady }];
  const { host, update } = await enter(lobby({}, { players: members(false) }));
  // `detail` is the browser's click count, 2 for the second click of a double click.
  // `element.click()` can't set it, so the event is built by hand.
  const click = (label: string, detail: number) =>
    act(async () => buttonOf(host, label)?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail })));
  await click('Mark Ready', 1);
  await update(lobby({}, { players: members(true) }));
  await click('Ready!', 2);
  expect(sent).toEqual([['player_ready', { ready: true }]]);
});

test('only changed settings are sent, and the form shows the values of the service', async () => {
  const { host, update } = await enter(
    lobby({ selectionMode: 'draft', format: 'bring3ban1', timerEnabled: true }),
  );
  // The service doesn't answer these changes, so each one is compared with the original draft
  // settings and not with the change before it. That is why "random" is sent without a format
  // after "pick" was sent with one. `timerEnabled` never appears, because it hasn't changed.
  await fill('selectionMode', 'pick');
  await fill('selectionMode', 'random');
  await fill('gameType', 'MTG');
  expect(sent).toEqual([
    ['lobby_settings_update', { selectionMode: 'pick', format: 'select-hero' }],
    ['lobby_settings_update', { selectionMode: 'random' }],
    ['lobby_settings_update', { gameType: 'MTG', format: 'standard' }],
  ]);
  // MTG was requested but not confirmed, so the field still shows the game from the lobby state,
  // here the default.
  expect(host.querySelector<HTMLSelectElement>('[name="gameType"]')?.value).toBe('DICE_THRONE');
  await update(lobby({}, { hostId: 'bea' }));
  expect(host.textContent).not.toContain('Edit Settings');
  // Without a host everyone may edit, but both players are ready, so the editor is visible and
  // inert.
  await update(lobby({}, { hostId: null }));
  expect(host.querySelector('[inert]')?.textContent).toContain('Edit Settings');
});

test('decks are only sent when the player saves them', async () => {
  const decks = [{ id: 'd1', name: 'Goblins', gameType: 'MTG', formatId: null, identity: [] }];
  fakeService({ 'GET /api/decks?playerId=ada': { decks } });
  const players = [{ id: 'ada', displayName: 'Ada', isHost: true, isReady: false, decks: [] }];
  const { host } = await enter(lobby({ gameType: 'MTG', deckMode: 'select' }, { players }));
  await press('Choose decks');
  await act(async () => host.querySelectorAll<HTMLElement>('[name=deck]')[1]?.click());
  // Pressed between the choice and "Save", to show that marking oneself ready doesn't send the
  // unsaved choice along.
  await press('Mark Ready');
  await press('Save');
  expect(sent).toEqual([
    ['player_ready', { ready: true }],
    ['lobby:set_decks', { deckIds: ['d1'] }],
  ]);
});

test("in a card game, each player's row shows how many decks they have chosen", async () => {
  // The two rows cover both sources of the count: Ada has a list of decks, here empty, and Bea
  // just a number.
  const players = [
    { id: 'ada', displayName: 'Ada', isHost: true, isReady: false, decks: [] },
    { id: 'bea', displayName: 'Bea', isHost: false, isReady: false, deckCount: 4 },
  ];
  const { host } = await enter(lobby({ gameType: 'MTG', deckMode: 'bring3ban1' }, { players }));
  expect(host.textContent).toContain('4 decks in the pool');
  expect(host.textContent).toContain('Choose 3 decks for Bring 3 Ban 1');
  expect(buttonOf(host, 'Mark Ready')?.disabled).toBe(true);
  // In this mode `lobbyRules` sets `needsDraft`, so a direct start isn't offered.
  expect(buttonOf(host, 'Start Game')).toBeUndefined();
});

test('a friend can be invited again after 30 seconds', async () => {
  await enter(lobby({}));
  // Switched on after `enter` and before the invitation, so that the 30 seconds run on the fake
  // clock.
  vi.useFakeTimers();
  const player = { id: 'cy', displayName: 'Cy', avatarUrl: null, skillRating: 0 };
  useFriendsStore.setState({ friends: [{ friendshipId: 'f', favorite: false, player }] });
  act(() => fakeConnection.setConnected(true));
  // Connecting may itself send events, for example from the visit's `connect` handler. They are
  // dropped here, so that the invitation is the first entry.
  sent.length = 0;
  await press('Invite Players');
  await press('Friends');
  await press('Invite');
  expect(sent).toEqual([['friend:invite', { targetPlayerId: 'cy', lobbyCode: 'AB2Z' }]]);
  const button = () => document.querySelector('.qlmr-invite__friends button')?.textContent;
  expect(button()).toBe('Invited');
  await act(async () => vi.advanceTimersByTimeAsync(30_000));
  expect(button()).toBe('Resend');
  vi.useRealTimers();
  act(() => fakeConnection.setConnected(false));
});

test('a lobby that can’t be joined shows the reason', async () => {
  const { host } = await enter(lobby({}));
  act(() => useLobbyStore.getState().setError('This lobby is full.'));
  expect(host.querySelector('h1')?.textContent).toBe('This lobby is full.');
  // Leaving the page ends the visit, which emits `leave_lobby` and resets the store. The reset
  // also clears the error, which would otherwise greet the player in the next lobby.
  await press('Back to Home');
  expect(address()).toBe('/');
  expect(sent.at(-1)).toEqual(['leave_lobby']);
  expect(useLobbyStore.getState().error).toBeNull();
});

/**
 * Without this consent the visit would ask for it after connecting and would not send
 * `join_lobby`.
 */
function agreeToCaptures(): void {
  setSafetyConsentProvider({
    consentVersion: () => SAFETY_CAPTURE_CONSENT_VERSION,
    isAuthenticated: () => true,
    setConsentVersion() {},
    refreshConsent: async () => true,
  });
}

test('the request to join is sent once, and the lobby opens even if the answer takes long', async () => {
  vi.useFakeTimers();
  // Registered before anything can fail, so that the clock, the slow answer and the connection are
  // restored even after a failed expectation.
  onTestFinished(() => {
    vi.useRealTimers();
    delete fakeConnection.answers.join_lobby;
    fakeConnection.setConnected(false);
  });
  agreeToCaptures();
  const { output } = read(JoinLobbyAnswer, { playerId: 'ada', lobby: lobby({}) });
  // The fake clock must already be running here, because the timer of the answer is created at
  // once. It resolves when the test advances the clock by 60 seconds.
  fakeConnection.answers.join_lobby = new Promise((resolve) => setTimeout(() => resolve(output), 60_000));
  // Removes the lobby and the player id that the setup left. The visit then takes the id from
  // Ada's profile.
  useLobbyStore.getState().reset();
  fakeConnection.sent.length = 0;
  // Opened while disconnected, so the visit waits for the `connect` event on the next line to send
  // its request.
  const { host } = openLobby();
  await act(async () => fakeConnection.setConnected(true));
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(host.textContent).toContain('Players (2/2)');
  // A repeated request during the long wait would show up as a second entry.
  expect(fakeConnection.sent.filter(([event]) => event === 'join_lobby')).toHaveLength(1);
});
