/*
 * Plays through lobbies, drafts and the matchmaking queue with real socket clients against a
 * service started for each test. Clients act through HTTP calls and socket commands, while the
 * tests look into the service itself for rooms, presence and the clock. Time passes by advancing
 * that clock, so waits of minutes take no real time. Listeners from `next` are set up before the
 * command that triggers the event, because an event that arrives earlier would be missed.
 */
import type { Socket } from 'socket.io-client';
import { expect, test } from 'vitest';
import type { JoinLobbyAnswer, LobbyMessage, LobbySummary } from '#shared/api/lobbies';
import type { MatchFound, MatchmakingJoin, ProposedMatch } from '#shared/api/matchmaking';
import { MINUTE_MS, SECOND_MS } from '#shared/lib/dates';
import { defaultLobbyConfig } from '#shared/lobby/quick-match';
import { clock } from '../core/clock';
import { presence } from '../realtime/presence';
import { rootNamespace } from '../realtime/root-namespace';
import { gameRooms } from '../rooms/game-rooms';
import type { LocalService } from '../service';
import { connect, next, signInAs, startTestService } from '../testing/visitors';
import { quickMatch } from './quick-match';

/**
 * Signs in and opens one socket. Calling it twice with the same name gives the same player a
 * second window. `ask` waits for the server's answer, so the command has been handled when it
 * resolves; a plain `emit` on the socket gives no such guarantee.
 */
async function visitor(service: LocalService, name: string) {
  const { player, call, token } = signInAs(service, name);
  const socket: Socket = await connect(service, token);
  return { player, call, socket, ask: (event: string, value: object) => socket.emitWithAck(event, value) };
}

/**
 * `room` reads the open rooms directly from the service, so tests can check terms that the clients
 * aren't sent.
 */
async function atTheDoor() {
  const service = await startTestService();
  const host = await visitor(service, 'JuniperVale');
  const guest = await visitor(service, 'MarloTinderbox');
  const room = (code: string) => service.use(gameRooms).find(code);
  return { service, host, guest, room };
}

/**
 * Shared by the tests that need a lobby without a draft, where `start_game` or two ready players
 * lead straight to the table.
 */
const SETTINGS = defaultLobbyConfig('DICE_THRONE', 'select-hero');

test('two players get from a lobby to a table', async () => {
  const { host, guest, room } = await atTheDoor();
  const created = await host.call('POST /api/lobbies', { title: 'Tea', settings: SETTINGS });
  const { code } = created.body;
  // Four characters without I, O, 0 and 1, which are easily confused when read aloud or typed.
  expect(code).toMatch(/^[A-HJ-NP-Z2-9]{4}$/);
  // The name in the command is ignored: the list below shows the name of the signed-in player.
  const joined: JoinLobbyAnswer = await guest.ask('join_lobby', { code, playerName: 'Somebody else' });
  expect(joined.lobby?.players.map(({ displayName }) => displayName)).toEqual([
    'JuniperVale',
    'MarloTinderbox',
  ]);
  const isListed = async (query: string) =>
    (await host.call(`GET /api/lobbies${query}`)).body.some((lobby: LobbySummary) => lobby.code === code);
  // With both seats taken, the lobby stays in the full list but is no longer among the available
  // ones.
  expect([await isListed(''), await isListed('?available=true')]).toEqual([true, false]);

  const refused = next(guest.socket, 'lobby:error');
  guest.socket.emit('lobby_settings_update', { startingHealth: 1 });
  expect(await refused).toEqual({ message: 'Only the host can change the settings.' });
  const changed = next(guest.socket, 'lobby_state_update');
  // An overlong value is dropped from the settings, while the update itself still reaches the
  // members.
  host.socket.emit('lobby_settings_update', { characterSlug: 'x'.repeat(18_000) });
  expect(await changed).not.toHaveProperty('settings.characterSlug');

  host.socket.emit('player_ready', { ready: true });
  // Each ready command causes its own update, and the first may show only one player ready.
  // Starting before both are ready would be refused, so this waits for the update in which every
  // player is.
  const bothReady = new Promise<void>((resolve) => {
    host.socket.on('lobby_state_update', ({ players }) => {
      if (players.every(({ isReady }: { isReady: boolean }) => isReady)) resolve();
    });
  });
  guest.socket.emit('player_ready', { ready: true });
  await bothReady;
  const brought = next(guest.socket, 'game:ready');
  // The host names a hero for both players. The unusable one for the guest must be replaced by one
  // with a name of normal length, without disturbing the host's choice.
  host.socket.emit('start_game', {
    characterIds: { [host.player.id]: 'monk', [guest.player.id]: 'x'.repeat(18_000) },
  });
  expect(await brought).toEqual({ roomCode: code });
  expect(room(code)?.terms.heroes).toEqual({
    [host.player.id]: 'monk',
    [guest.player.id]: expect.stringMatching(/^.{2,20}$/),
  });
  expect(room(code)).toMatchObject({ hostId: host.player.id, playerIds: [host.player.id, guest.player.id] });
  expect(room(code)?.terms.heroes).toMatchObject({ [host.player.id]: 'monk' });

  // A player who missed the event is sent to the table when they rejoin the lobby.
  const again = next(guest.socket, 'game:ready');
  // The lobby can't be joined any more after the start, so the answer is an error, yet the event
  // that leads to the table still arrives.
  expect(await guest.ask('join_lobby', { code })).toHaveProperty('error');
  expect(await again).toEqual({ roomCode: code });
});

test("two players who accept each other's invitations at the same time end up in one lobby", async () => {
  const { host, guest } = await atTheDoor();
  // Both players open and enter a lobby of their own, so that afterwards each can follow the
  // other's code.
  const [mine, theirs] = await Promise.all(
    [host, guest].map(async ({ call, ask }) => {
      const { code } = (await call('POST /api/lobbies', { settings: SETTINGS })).body;
      await ask('join_lobby', { code });
      return code;
    }),
  );
  // Neither waits for an answer here. The host then moves to the guest's lobby before the guest
  // tries the host's.
  for (const { socket } of [host, guest]) socket.emit('leave_lobby');
  const { lobby }: JoinLobbyAnswer = await host.ask('join_lobby', { code: theirs });
  expect(lobby?.code).toBe(theirs);
  // The guest isn't let into the lobby that the host has just left. The error names the code of
  // the lobby where the host is now, and following it brings the two together.
  expect(await guest.ask('join_lobby', { code: mine })).toEqual({ error: expect.stringContaining(theirs) });
  const joined: JoinLobbyAnswer = await guest.ask('join_lobby', { code: theirs });
  // The order is that of joining: the host comes first, although the guest created this lobby.
  expect(joined.lobby?.players.map(({ id }) => id)).toEqual([host.player.id, guest.player.id]);
});

test('a ranked match can only start with a draft', async () => {
  const { host, guest, room } = await atTheDoor();
  const settings = { ...defaultLobbyConfig('DICE_THRONE', 'bring3ban1'), tier: 'ranked' };
  const { code } = (await host.call('POST /api/lobbies', { settings })).body;
  for (const { ask, socket } of [host, guest]) {
    await ask('join_lobby', { code });
    socket.emit('player_ready', { ready: true });
  }
  // The ready commands were sent without waiting for an answer, so the state is polled. Joining
  // again returns the current state and leaves the ready states as they are.
  await expect
    .poll(async () => (await host.ask('join_lobby', { code })).lobby?.players)
    .toMatchObject([{ isReady: true }, { isReady: true }]);
  const refused = next(host.socket, 'lobby:error');
  // Both are ready and the lobby is full, so the tier is the only reason left for the refusal.
  host.socket.emit('start_game', { characterIds: { [guest.player.id]: 'monk' } });
  expect(await refused).toEqual({ message: 'A ranked match begins with its draft.' });
  expect(room(code)).toBeNull();
  const drafting = next(guest.socket, 'draft:starting');
  host.socket.emit('draft:start', { lobbyCode: code });
  await drafting;
});

test('no combination of settings makes a match ranked without a draft', async () => {
  const { host } = await atTheDoor();
  // Reads the settings back after creation, because the service may correct what was asked for.
  const made = async (settings: object) => {
    const { code } = (await host.call('POST /api/lobbies', { settings, hostless: true })).body;
    return (await host.call(`GET /api/lobbies/${code}`)).body.settings;
  };
  const ranked = { tier: 'ranked', gameType: 'DICE_THRONE', format: 'select-hero', selectionMode: 'pick' };
  // The requested `pick` is turned into `draft`. For a game that has no ranked matches the
  // correction goes the other way: the tier falls back to unranked.
  expect(await made(ranked)).toMatchObject({ tier: 'ranked', selectionMode: 'draft', mode: '1v1' });
  expect(await made({ ...ranked, gameType: 'OTHER' })).toMatchObject({ tier: 'unranked', ranked: false });
});

test('members must confirm again that they are ready when the game or the tier changes', async () => {
  const { host, guest } = await atTheDoor();
  // A health of 61 is recognisable as a custom value. After the change of game it must be back at
  // the default of 20, while the tier stays casual.
  const settings = { ...SETTINGS, tier: 'casual', startingHealth: 61 };
  const { code } = (await host.call('POST /api/lobbies', { settings })).body;
  await host.ask('join_lobby', { code });
  await guest.ask('join_lobby', { code });
  // Makes the guest ready, waits until that is visible, and returns the update that follows the
  // host's change. The second listener is only set up after the first update has arrived;
  // otherwise it would catch that one instead.
  async function changeOnceReady(changes: object): Promise<unknown> {
    const ready = next(guest.socket, 'lobby_state_update');
    guest.socket.emit('player_ready', { ready: true });
    expect(await ready).toMatchObject({ players: [{}, { isReady: true }] });
    const changed = next(guest.socket, 'lobby_state_update');
    host.socket.emit('lobby_settings_update', changes);
    return changed;
  }
  expect(await changeOnceReady({ gameType: 'MTG', format: 'standard' })).toMatchObject({
    players: [{}, { isReady: false }],
    settings: { tier: 'casual', format: 'standard', startingHealth: 20 },
  });
  // Here the game stays the same, so the tier alone must reset the guest's ready state.
  expect(await changeOnceReady({ tier: 'ranked' })).toMatchObject({ players: [{}, { isReady: false }] });
});

test('a seat is kept during a short outage, but not during a long one', async () => {
  const { service, host, guest } = await atTheDoor();
  const { code } = (await host.call('POST /api/lobbies', { settings: SETTINGS })).body;
  await guest.ask('join_lobby', { code });
  const seats = async () => (await host.call(`GET /api/lobbies/${code}`)).body.playerCount;
  await host.ask('join_lobby', { code });

  await guest.ask('player_ready', { ready: true });
  const isAround = () => service.use(presence).isOnline(guest.player);
  // Three outages of a minute and a half add up to four and a half minutes. The seat survives
  // because each outage is measured by itself, and a timer from an earlier one must not run on
  // after the player has returned.
  for (let outage = 1; outage <= 3; outage++) {
    const told = next(host.socket, 'lobby_state_update');
    guest.socket.disconnect();
    // While the guest is away the others see them as not ready, so no match can start without
    // them.
    expect(await told).toMatchObject({ players: [{}, { isReady: false }] });
    service.use(clock).advance(1.5 * MINUTE_MS);
    expect(await seats()).toBe(2);
    guest.socket.connect();
    // Rejoining restores the ready state without another `player_ready`.
    const { lobby }: JoinLobbyAnswer = await guest.ask('join_lobby', { code });
    expect(lobby?.players[1]?.isReady).toBe(true);
  }

  // A player who restarts the client is online again, but isn't in the lobby any more.
  guest.socket.disconnect();
  // The service learns of the disconnect a little later. Reconnecting before that would blur the
  // end of the old connection and the start of the new one.
  await expect.poll(isAround).toBe(false);
  guest.socket.connect();
  await next(guest.socket, 'connect');
  // The guest is connected but never sends `join_lobby`, so being online doesn't keep the seat and
  // it is free after three minutes.
  service.use(clock).advance(3 * MINUTE_MS);
  expect(await seats()).toBe(1);
});

test('a player stays in the lobby while at least one of their windows shows it', async () => {
  const { service, host, guest } = await atTheDoor();
  const { code } = (await host.call('POST /api/lobbies', { settings: SETTINGS })).body;
  // Both are further windows of the guest, so four sockets belong to only two players.
  const second = await visitor(service, 'MarloTinderbox');
  const third = await visitor(service, 'MarloTinderbox');
  for (const { ask } of [host, guest, second, third]) await ask('join_lobby', { code });
  const seats = async () => ((await host.ask('join_lobby', { code })) as JoinLobbyAnswer).lobby?.players;

  await second.ask('leave_lobby', {});
  third.socket.disconnect();
  // Four sockets minus the disconnected one. The second window has left the lobby but stays
  // connected, so it still counts.
  await expect.poll(() => service.use(rootNamespace).io.sockets.sockets.size).toBe(3);
  expect(await seats()).toMatchObject([{}, { id: guest.player.id }]);
  // This was the last window that showed the lobby, so now the seat is given up.
  await guest.ask('leave_lobby', {});
  expect(await seats()).toHaveLength(1);
});

test('a host who leaves to set up the camera can return to the unchanged lobby', async () => {
  const { service, host, guest } = await atTheDoor();
  const { code } = (await host.call('POST /api/lobbies', { settings: SETTINGS })).body;
  const join = async ({ ask }: typeof host) => ((await ask('join_lobby', { code })) as JoinLobbyAnswer).lobby;
  const isListed = async () =>
    (await host.call('GET /api/lobbies')).body.some((lobby: LobbySummary) => lobby.code === code);
  await join(host);
  await host.ask('leave_lobby', {});
  // An empty lobby is hidden from the list but can still be joined with its code.
  expect(await isListed()).toBe(false);
  // Nine minutes are within the time that an empty lobby is kept; the eleven minutes further down
  // are beyond it.
  service.use(clock).advance(9 * MINUTE_MS);
  expect(await join(host)).toMatchObject({ hostId: host.player.id, players: [{ isHost: true }] });

  await host.ask('leave_lobby', {});
  // Whoever enters the empty lobby becomes its host for the time being, and the role goes back to
  // the creator on their return.
  expect(await join(guest)).toMatchObject({ hostId: guest.player.id });
  expect(await join(host)).toMatchObject({ hostId: host.player.id });

  for (const { ask } of [host, guest]) await ask('leave_lobby', {});
  service.use(clock).advance(11 * MINUTE_MS);
  expect(await guest.ask('join_lobby', { code })).toEqual({ error: 'This lobby is closed.' });
});

// In the first row each player gets a hero from their own collection. In the second both get the
// hero from the settings, although neither has it in their collection.
test.each([
  ['heroes that are drawn', { selectionMode: 'random' }, ['monk', 'ninja']],
  ['one hero for all', { selectionMode: 'pick', characterSlug: 'treant' }, ['treant', 'treant']],
])('a lobby without a host starts by itself, with %s', async (_, choice, heroes) => {
  const { host, guest, room } = await atTheDoor();
  const settings = { ...SETTINGS, tier: 'casual', ...choice };
  const { code } = (await host.call('POST /api/lobbies', { settings, hostless: true })).body;
  for (const { ask } of [host, guest]) await ask('join_lobby', { code });
  const brought = next(guest.socket, 'game:ready');
  for (const [{ socket, player }, characterId] of [
    [host, 'monk'],
    [guest, 'ninja'],
  ] as const) {
    // With a single hero in the collection the random draw has only one possible result. This has
    // to be set before the ready command, since the second one starts the match.
    player.collection = [characterId];
    socket.emit('player_ready', { ready: true });
  }
  await brought;
  expect(room(code)?.terms.heroes).toEqual({ [host.player.id]: heroes[0], [guest.player.id]: heroes[1] });
});

test('a lobby without a host starts its draft, whatever the case of the code in the commands', async () => {
  const { service, host, guest } = await atTheDoor();
  const settings = defaultLobbyConfig('DICE_THRONE', 'bring3ban1');
  const { code } = (await host.call('POST /api/lobbies', { settings, hostless: true })).body;
  // Joins with the code in lower case, while the event below must carry it as it was created.
  for (const { ask } of [host, guest]) await ask('join_lobby', { code: code.toLowerCase() });
  const drafting = next(guest.socket, 'draft:starting');
  for (const { socket } of [host, guest]) socket.emit('player_ready', { ready: true });
  expect(await drafting).toEqual({ lobbyCode: code });
  const changed = next(host.socket, 'draft_state_update');
  // The draft commands must find the draft by the lower-case code as well.
  host.socket.emit('draft:roster_select', { lobbyCode: code.toLowerCase(), characterId: 'monk' });
  expect(await changed).toMatchObject({ players: [{ roster: ['monk'] }, {}] });

  // Heroes added to the collection in another window can be chosen in the draft at once.
  const restocked = next(host.socket, 'draft_state_update');
  const characterIds = ['monk', 'ninja', 'paladin', 'treant'];
  await host.call(`PUT /api/players/${host.player.id}/collection`, { characterIds });
  expect(await restocked).toMatchObject({ players: [{ collection: characterIds }, {}] });

  // Joining again during the draft sends the player back to it, as after a reload of the page.
  const ledBack = next(host.socket, 'draft:starting');
  await host.ask('join_lobby', { code });
  await ledBack;

  // Both players may skip the reveal, and the second one must still be sent to the table.
  const isReady = next(guest.socket, 'game:ready');
  // Nobody makes any more choices. The time limits of the draft must carry it to its end and open
  // the room.
  service.use(clock).advance(10 * MINUTE_MS);
  await isReady;
  const toldAgain = next(guest.socket, 'game:ready');
  // The room is already open by now, so the answer is the way to the table once more instead of
  // silence.
  guest.socket.emit('draft:skip_reveal', { lobbyCode: code });
  expect(await toldAgain).toEqual({ roomCode: code });
});

test('messages in a lobby can be reported by its members', async () => {
  const { service, host, guest } = await atTheDoor();
  const { code } = (await host.call('POST /api/lobbies', { settings: SETTINGS })).body;
  for (const { ask } of [guest, host]) await ask('join_lobby', { code });
  guest.socket.emit('chat_message', { text: 'You will lose.' });
  const message = (await next(host.socket, 'chat_message')) as LobbyMessage;
  const report = { source: 'chat', messageId: message.id, reason: 'harassment' };
  // Signed in, but not a member of the lobby. The answer is 404, as if the message didn't exist,
  // while the same report from the host is accepted.
  const outsider = await visitor(service, 'WardenHollis');
  expect((await outsider.call('POST /api/chat/reports', report)).status).toBe(404);
  expect((await host.call('POST /api/chat/reports', report)).status).toBe(201);

  const slowedDown = next(guest.socket, 'chat_error');
  // More than the 20 messages that are allowed in ten seconds, so some of them must be refused.
  for (let line = 0; line < 30; line++) guest.socket.emit('chat_message', { text: 'Lose!' });
  expect(await slowedDown).toHaveProperty('error');
});

test("players who may not use webcam play can't join a lobby", async () => {
  const { service, host } = await atTheDoor();
  const { code } = (await host.call('POST /api/lobbies', { settings: SETTINGS })).body;
  // This account hasn't confirmed its email address. Both ways into a lobby have to be closed to
  // it, joining over the socket and creating one over HTTP.
  const newcomer = await visitor(service, 'NewtAtDawn');
  expect(await newcomer.ask('join_lobby', { code })).toMatchObject({ code: 'EMAIL_UNVERIFIED' });
  expect((await newcomer.call('POST /api/lobbies', { settings: SETTINGS })).status).toBe(403);
});

/**
 * The id, the name and the rating are made up on purpose. The service must take them from the
 * signed-in account, so the opponent is later shown a real name and a rating of 1200 instead of
 * 9999.
 */
const WISH: MatchmakingJoin = {
  playerId: 'whoever',
  displayName: 'Whoever',
  skillRating: 9999,
  gameType: 'DICE_THRONE',
  format: 'bring3ban1',
  queueType: 'CASUAL',
  selectionMode: 'draft',
  roster: [],
  confirmMatch: true,
};

test('the queue brings two players together when both accept', async () => {
  const { service, host, guest, room } = await atTheDoor();
  const proposals = [host, guest].map(({ socket }) => next(socket, 'matchmaking:pending'));
  await host.ask('matchmaking:join', WISH);
  await guest.ask('matchmaking:join', WISH);
  // The ratings differ, so the two are only matched after a while.
  service.use(clock).advance(22 * SECOND_MS);
  // The proposals are in the order of the players, so the first is the host's and names the guest
  // as opponent.
  const [proposal] = (await Promise.all(proposals)) as [ProposedMatch];
  expect(proposal.opponent).toEqual({ displayName: 'MarloTinderbox', skillRating: 1200 });

  // Declining affects the two differently: the guest goes on searching with a notice, while the
  // host is out of the queue and has to join again below.
  const back = next(guest.socket, 'matchmaking:status');
  host.socket.emit('matchmaking:decline', { matchId: proposal.matchId });
  expect(await back).toMatchObject({ status: 'searching', notice: expect.stringContaining('declined') });

  const secondProposal = next(guest.socket, 'matchmaking:pending') as Promise<ProposedMatch>;
  await host.ask('matchmaking:join', WISH);
  const { matchId } = await secondProposal;
  const found = next(host.socket, 'matchmaking:matched') as Promise<MatchFound>;
  for (const { socket } of [host, guest]) socket.emit('matchmaking:accept', { matchId });
  const { lobbyCode } = await found;

  const drafting = next(guest.socket, 'draft_state_update');
  // Both clients ask for the draft, as either may be the first to arrive, and this must lead to
  // one draft.
  for (const { socket } of [host, guest]) socket.emit('draft:start', { lobbyCode });
  expect(await drafting).toMatchObject({ phase: 'ROSTER_SELECT', selectionMode: 'draft' });

  // A player who was disconnected when the match was made is told of it after reconnecting.
  const toldAgain = next(guest.socket, 'matchmaking:matched');
  // The guest isn't in the queue any more, so `resumed` is true here because of the match that was
  // found.
  expect(await guest.ask('matchmaking:resume', {})).toEqual({ resumed: true });
  expect(await toldAgain).toMatchObject({ lobbyCode, opponent: { displayName: 'JuniperVale' } });

  // A new search ends the draft, and nobody is sent to a table without an opponent.
  const over = next(guest.socket, 'draft:error');
  await host.ask('matchmaking:join', WISH);
  expect(await over).toEqual({ message: 'JuniperVale left. This draft is over.' });
  // Long enough for a draft to run through to its end, so a draft that wasn't really stopped would
  // have opened a room by now.
  service.use(clock).advance(10 * MINUTE_MS);
  expect(room(lobbyCode)).toBeFalsy();
  expect((await guest.call(`GET /api/lobbies/${lobbyCode}`)).status).toBe(404);
});

test('whatever a player brings from the queue, they have a hero left after the draft', async () => {
  const { service, host, guest, room } = await atTheDoor();
  const decks = { ...WISH, gameType: 'MTG', format: 'standard', deckMode: 'bring3ban1' };
  // These deck ids don't belong to the player, so they count as no decks at all.
  const nobodys = { ...decks, deckIds: ['one', 'two', 'three'] };
  expect(await host.ask('matchmaking:join', nobodys)).toEqual({ error: 'Choose your decks first.' });

  const proposed = next(host.socket, 'matchmaking:pending') as Promise<ProposedMatch>;
  const found = next(host.socket, 'matchmaking:matched') as Promise<MatchFound>;
  // Three times the same hero: a ban could otherwise remove everything the host brought.
  await host.ask('matchmaking:join', { ...WISH, roster: ['monk', 'monk', 'monk'] });
  await guest.ask('matchmaking:join', WISH);
  service.use(clock).advance(22 * SECOND_MS);
  const { matchId } = await proposed;
  for (const { socket } of [host, guest]) socket.emit('matchmaking:accept', { matchId });
  const { lobbyCode } = await found;
  for (const { ask } of [host, guest]) await ask('join_lobby', { code: lobbyCode });
  const drafting = next(guest.socket, 'draft_state_update');
  host.socket.emit('draft:start', { lobbyCode });
  await drafting;
  // The host chooses nothing during the draft, and must still have a hero when it has run out of
  // time.
  service.use(clock).advance(10 * MINUTE_MS);
  expect(room(lobbyCode)?.terms.heroes[host.player.id]).toBeTruthy();
});

test("players whose connection is lost aren't matched", async () => {
  const { service, host, guest } = await atTheDoor();
  const searching = () =>
    service
      .use(quickMatch)
      .searching()
      .map(({ player }) => player);
  // Only the host is in the queue when the connection is lost. The entry is kept for a while, but
  // `searching` no longer shows it.
  await host.ask('matchmaking:join', WISH);
  host.socket.disconnect();
  await expect.poll(searching).toEqual([]);
  await guest.ask('matchmaking:join', WISH);
  // Thirty seconds are within the minute for which the host's place is kept, so the guest really
  // meets an entry that must not be matched.
  service.use(clock).advance(30 * SECOND_MS);
  expect(searching()).toEqual([guest.player]);

  const proposals = [host, guest].map(({ socket }) => next(socket, 'matchmaking:pending'));
  // A restarted client is connected again, but only searches after `matchmaking:resume`.
  host.socket.connect();
  await next(host.socket, 'connect');
  service.use(clock).advance(3 * SECOND_MS);
  expect(searching()).toEqual([guest.player]);
  expect(await host.ask('matchmaking:resume', {})).toEqual({ resumed: true });
  // The queue looks for pairs every three seconds, so one such step is enough. The host's waiting
  // time has kept growing and with it the permitted distance between ratings.
  service.use(clock).advance(3 * SECOND_MS);
  await Promise.all(proposals);
});

test('a new search in another window replaces the old one, and never leads to an earlier match', async () => {
  const { service, host, guest, room } = await atTheDoor();
  // Names no `deckMode`, so no decks are needed, and the room is open as soon as both have
  // accepted.
  const wish = { ...WISH, gameType: 'MTG', format: 'standard' };
  const found = next(host.socket, 'matchmaking:matched') as Promise<MatchFound>;
  const proposed = next(host.socket, 'matchmaking:pending') as Promise<ProposedMatch>;
  for (const { ask } of [host, guest]) await ask('matchmaking:join', wish);
  service.use(clock).advance(22 * SECOND_MS);
  const { matchId } = await proposed;
  for (const { socket } of [host, guest]) socket.emit('matchmaking:accept', { matchId });
  expect(room((await found).lobbyCode)).toBeTruthy();

  // The room stays open after the match, but must not be offered again.
  await host.ask('matchmaking:join', wish);
  await host.ask('matchmaking:leave', {});
  // Joining the queue gave up the earlier match, so after leaving there is neither a search nor a
  // match to return to.
  expect(await host.ask('matchmaking:resume', {})).toEqual({ resumed: false });

  await host.ask('matchmaking:join', wish);
  // A second window of the host. Its search takes the place of the one in the first window, which
  // is told why it ended.
  const second = await visitor(service, 'JuniperVale');
  const isOver = next(host.socket, 'matchmaking:status');
  await second.ask('matchmaking:join', WISH);
  expect(await isOver).toMatchObject({ status: 'cancelled', notice: expect.stringContaining('window') });
  const told: string[] = [];
  host.socket.onAny((event) => told.push(event));
  // The first window no longer owns the search, so leaving there must neither end the search of
  // the second window nor send anything back.
  await host.ask('matchmaking:leave', {});
  const proposal = next(second.socket, 'matchmaking:pending');
  await guest.ask('matchmaking:join', WISH);
  service.use(clock).advance(22 * SECOND_MS);
  await proposal;
  // The same once more while a proposal is open, which the old window must not be able to
  // withdraw.
  await host.ask('matchmaking:leave', {});
  expect(told).toEqual([]);
});
