/*
 * Checks against a running test service that mutes silence a player, that ended sessions close the
 * player's sockets, and that a new mute can't shorten an existing one. The two broad tests take
 * their calls from the service's own routes and command tables, so a new one with text is tried
 * without a change here. Each test starts its own service, and time passes by advancing that
 * service's clock.
 */
import { io, type Socket } from 'socket.io-client';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ConversationCommands } from '#shared/api/conversation-messages';
import { DraftCommands } from '#shared/api/drafts';
import type { EventTable } from '#shared/api/events';
import { GameCommands } from '#shared/api/game-events';
import { LiveTournamentCommands } from '#shared/api/live-tournament-events';
import { LobbyCommands } from '#shared/api/lobbies';
import { LfgCommands } from '#shared/api/looking-for-group';
import { MatchmakingCommands } from '#shared/api/matchmaking';
import { DAY_MS, HOUR_MS } from '#shared/lib/dates';
import { read } from '#shared/lib/reading';
import { clock } from '../core/clock';
import { ownerOf } from '../houses/house';
import { houseBook } from '../houses/house-book';
import { liveTournaments } from '../live-tournaments/live-tournaments';
import { matchBook } from '../matches/match-book';
import { playedMatch } from '../matches/testing/played-matches';
import { players } from '../players/players';
import { gameRooms } from '../rooms/game-rooms';
import { lookingForGroup } from '../social/looking-for-group';
import {
  connect,
  connectToGames,
  connectToTournaments,
  next,
  signInAs,
  startTestService,
} from '../testing/visitors';
import { tournamentBook } from '../tournaments/tournament-book';
import { bans } from './bans';
import { sessions } from './sessions';

/**
 * Calls that carry no text for others to read, and changes to what players organize, which muted players may still
 * make.
 */
const WORDLESS = [
  'PATCH /api/comments/:id',
  'POST /api/conversations/:id/invite',
  'POST /api/conversations/:id/read',
  'POST /api/conversations/:id/requests/:answer{accept|reject}',
  'POST /api/events/:id/reactions',
  'PATCH /api/friends/:id/accept',
  'PATCH /api/friends/:id/decline',
  'PATCH /api/friends/:id/favorite',
  'POST /api/friends/request',
  'POST /api/groups',
  'PATCH /api/groups/:id',
  'POST /api/groups/:id/code/rotate',
  'POST /api/groups/:id/events',
  'PATCH /api/groups/:id/events/:eventId',
  'POST /api/groups/:id/events/:eventId/register',
  'POST /api/groups/:id/join',
  'PATCH /api/groups/:id/members/:playerId',
  'POST /api/groups/:id/transfer',
  'POST /api/groups/:id/upload',
  'PATCH /api/posts/:id',
  'PUT /api/posts/:id/reaction',
];

/**
 * Calls whose text other players read. Elsewhere players write to the staff, or about themselves and what they
 * organize.
 */
const AMONG_PLAYERS =
  /^\/api\/(comments|conversations|events|feeds|friends|groups|lobbies|posts|reviews|tournament\/.*\/(announcements|view-settings))\b/;

// What the routes need is created first, while the player may still speak. After the mute, each
// matching route gets a body with text and must answer MUTED, whatever else it would check.
test("a muted player can't send text to others by any HTTP call", async () => {
  const service = await startTestService();
  const { player, call } = signInAs(service, 'JuniperVale');
  const otto = service.use(players).cast.otto;
  service.use(matchBook).add(playedMatch('played', [player, otto]));
  const house = service
    .use(houseBook)
    .all()
    .find((one) => ownerOf(one) === player);
  // Otto leaves the house, so that he is someone to invite again and the check for invites after
  // the loop means something.
  house?.members.delete(otto);
  await call(`POST /api/groups/${house?.id}/announcements`, { text: 'Bring snacks' });
  const hosted = service
    .use(tournamentBook)
    .all()
    .find(({ staff }) => staff.some((one) => one.isPrimary && one.player === player));
  const post = { title: 'Tonight', body: 'Who brings the dice?' };
  const { id: postId } = (await call('POST /api/feeds/topic/general/posts', post)).body.post;
  const [talk] = (await call('GET /api/conversations')).body;
  // Real ids for the route parameters. Most keys include the segment before the parameter, since
  // :id alone is ambiguous: in groups/:id it is the house, in posts/:id the new post.
  const ids: Readonly<Record<string, string>> = {
    'conversations/:id': `conversations/${talk.id}`,
    'feeds/:kind/:key': 'feeds/topic/general',
    'groups/:id': `groups/${house?.id}`,
    'posts/:id': `posts/${postId}`,
    'tournaments/:id': `tournaments/${hosted?.id}`,
    ':announcementId': house?.announcements.at(-1)?.id ?? '',
  };

  service.use(bans).add(player, { scope: 'CHAT', reason: 'Rude', expiresAt: null });
  const words = {
    title: 'Psst',
    body: 'Psst',
    text: 'Psst',
    comment: 'Psst',
    message: 'Psst',
    pinnedAnnouncement: 'Psst',
  };
  const scores = { sportsmanship: 5, attitude: 5, knowledge: 5, reliability: 5 };
  const others = { memberIds: [otto.id], playerId: otto.id, reviewedId: otto.id, gameId: 'played' };
  // The pattern ^P admits POST, PUT and PATCH but not GET or DELETE. The set reduces a route that
  // is listed repeatedly to one call.
  const routes = new Set(
    service
      .use(({ http }) => http.routes)
      .filter(({ method, path }) => /^P/.test(method) && AMONG_PLAYERS.test(path))
      .map(({ method, path }) => `${method} ${path}` as `POST /${string}`),
  );
  // Fails when an exception no longer names an existing route, so a renamed route can't leave a
  // dead entry behind.
  expect([...routes]).toEqual(expect.arrayContaining(WORDLESS));
  for (const route of routes) {
    if (WORDLESS.includes(route)) continue;
    const request = Object.entries(ids).reduce((path, [name, id]) => path.replace(name, id), route as string);
    const answer = await call(request as typeof route, { ...words, ...scores, ...others, settings: {} });
    expect(answer, route).toMatchObject({ status: 403, body: { code: 'MUTED' } });
  }
  // A refusal must also leave nothing changed. Without a house this compares undefined with false,
  // so it fails then too.
  expect(house?.invites.some((invite) => invite.player === otto)).toBe(false);
  // Display names are visible to others, as in a lobby, so a muted player can't change theirs.
  const profile = `/api/players/${player.id}` as const;
  expect((await call(`PATCH ${profile}`, { displayName: 'Psst' })).body).toMatchObject({ code: 'MUTED' });
  // Sending the current name along is no change of name, so a muted player can still edit the bio.
  expect((await call(`PATCH ${profile}`, { displayName: player.displayName, bio: 'Sorry' })).status).toBe(
    200,
  );
});

/** Every command of the table whose schema keeps one of the text fields, with its data. */
function commandsWith(words: string, table: EventTable, given: object): [string, unknown][] {
  const said = { ...given, text: words, message: words, title: words };
  return Object.entries(table).flatMap(([command, schema]) => {
    const { success, output } = read(schema, said);
    // A schema that drops the text fields leaves no trace of the words in its output, so its
    // command is left out. JSON.stringify(undefined) isn't a string, hence the fallback.
    return success && JSON.stringify(output ?? '').includes(words) ? [[command, output]] : [];
  });
}

// Juniper sends each command with text twice: while muted, when Marlo must hear none of it, and
// after the mute has run out, when all of it must reach him. The second round shows that the first
// was refused for the mute and not for faulty data.
test("a muted player can't send text to others by any socket command", async () => {
  const service = await startTestService();
  const [juniper, marlo] = await Promise.all(
    ['JuniperVale', 'MarloTinderbox'].map(async (name) => {
      const { player, token, call } = signInAs(service, name);
      const heard: string[] = [];
      // The order must match that of tables below, since say sends the commands of the table at an
      // index through the socket at the same index.
      const sockets: Socket[] = await Promise.all([
        connect(service, token),
        connectToGames(service, token),
        connectToTournaments(service, token),
      ]);
      // Keeps each incoming event as the JSON text of an array with the event's name first.
      // Acknowledgements don't pass through onAny.
      for (const socket of sockets) socket.onAny((...event) => heard.push(JSON.stringify(event)));
      return { player, call, heard, sockets };
    }),
  );
  if (!juniper || !marlo) throw new Error('Both players must be connected');
  const [page, , atTournament] = juniper.sockets;

  // Both players join a room, a conversation, a lobby and a tournament, so that every command with text has a place to
  // go.
  const roomCode = 'HEARTH';
  service.use(gameRooms).open({ code: roomCode, players: [juniper.player, marlo.player] });
  const talk = await marlo.call('POST /api/conversations', { memberIds: [juniper.player.id] });
  const conversationId = talk.body.id;
  const lobby = (await marlo.call('POST /api/lobbies', { settings: {} })).body.code;
  atTournament?.emit('tournament:create', { settings: { gameType: 'MTG', format: 'SWISS' } });
  // The emit above asks for no acknowledgement, so the tournament can be looked up only once its
  // state has arrived.
  await vi.waitFor(() => expect(juniper.heard.join()).toContain('tournament:state'));
  const [run] = service.use(liveTournaments).all();
  const code = run?.code;
  for (const { sockets } of [marlo, juniper]) {
    const [page, table, tournament] = sockets;
    await page?.emitWithAck('join_lobby', { code: lobby });
    page?.emit('lfg:subscribe', {});
    page?.emit('chat:group:join', { conversationId });
    table?.emit('game:join', { roomCode });
    tournament?.emit('tournament:join', { code, characterPool: [] });
  }
  const places = [
    'lobby_state_update',
    'lfg:listings',
    'chat:group:history',
    'game:state',
    'tournament:state',
  ];
  // Marlo must have joined everywhere before Juniper speaks, otherwise he could miss messages and
  // the count of "Hello" would fall short.
  await vi.waitFor(() => {
    for (const place of places) expect(marlo.heard.join()).toContain(`"${place}"`);
  });

  const given = { code, roomCode, conversationId, contentUrl: 'https://example.com', mode: 'any' };
  const tables: EventTable[] = [
    { ...LobbyCommands, ...LfgCommands, ...ConversationCommands, ...DraftCommands, ...MatchmakingCommands },
    GameCommands,
    LiveTournamentCommands,
  ];
  const say = (words: string) =>
    tables.flatMap((table, index) =>
      commandsWith(words, table, given).map(([command, message]) => {
        juniper.sockets[index]?.emit(command, message);
        return command;
      }),
    );

  const until = new Date(service.use(clock).now().getTime() + DAY_MS);
  service.use(bans).add(juniper.player, { scope: 'CHAT', reason: 'Rude', expiresAt: until });
  const commands = say('Psst');
  await page?.emitWithAck('join_lobby', { code: lobby });
  await vi.waitFor(() => {
    // A day reads as "24 hours" because stateOf takes a unit only from two of it upwards: 1440
    // minutes are fewer than 2 × 1440 but more than 2 × 60, and 1440 / 60 = 24.
    const refusals = juniper.heard.filter((event) => event.includes('You are muted for another 24 hours.'));
    // The group finder refuses with an event of its own, and conversations in the acknowledgement of the message.
    expect(refusals).toHaveLength(commands.length - 2);
    expect(juniper.heard).toContain(JSON.stringify(['lfg:chat:muted', { until: until.toISOString() }]));
  });
  // This reaches the end of the mute exactly, which is enough: a ban counts only while expiresAt
  // is later than now.
  service.use(clock).advance(DAY_MS);
  say('Hello');
  await vi.waitFor(() =>
    expect(marlo.heard.filter((event) => event.includes('Hello'))).toHaveLength(commands.length),
  );
  // Checked last, because a socket delivers events in order: a "Psst" that got through would have
  // arrived before the "Hello" from the same place.
  expect(marlo.heard.filter((event) => event.includes('Psst'))).toEqual([]);
});

test('ending all sessions of a player closes their sockets and removes their listing from the group finder', async () => {
  const service = await startTestService();
  const { player, token } = signInAs(service, 'JuniperVale');
  const page: Socket = await connect(service, token);
  await page.emitWithAck('lfg:create', { message: 'Anybody?', mode: 'any', characters: [] });
  expect(service.use(lookingForGroup).isLookingFor(player)).toBe(true);
  // Reads the namespaces from the server itself, so that a namespace added later is tested too.
  const namespaces = service.use((ground) => [...ground.io._nsps.keys()]);
  // With forceNew each socket has its own connection, so closing one connection can't end the
  // others along with it.
  const sockets = namespaces.map((name) =>
    io(`${service.origin}${name}`, { auth: { token }, forceNew: true }),
  );
  onTestFinished(() => sockets.forEach((socket) => void socket.disconnect()));
  await Promise.all(sockets.map((socket) => next(socket, 'connect')));
  // Listen before closing the sessions, or a disconnect could happen before anyone waits for it.
  const ends = sockets.map((socket) => next(socket, 'disconnect'));
  service.use(sessions).closeAll(player);
  // Clients report this reason when the server disconnects them on purpose; a lost connection
  // would give another.
  expect(await Promise.all(ends)).toEqual(namespaces.map(() => 'io server disconnect'));
  expect(service.use(lookingForGroup).isLookingFor(player)).toBe(false);
});

test('a shorter mute never replaces a longer one, and the error says how long that lasts', async () => {
  const service = await startTestService();
  const { add, find, lift } = service.use(bans);
  const { pim } = service.use(players).cast;
  const inHours = (hours: number) => new Date(service.use(clock).now().getTime() + hours * HOUR_MS);
  // Returns a function, so that toThrow can call it; the steps that must succeed call it at once.
  const mute = (expiresAt: Date | null) => () => add(pim, { scope: 'CHAT', reason: 'Sighs', expiresAt });

  mute(inHours(3))();
  // The message gives the time left of the standing mute, not the refused hour: 180 minutes make 3
  // hours.
  expect(mute(inHours(1))).toThrow('This player is already muted for another 3 hours.');
  mute(null)();
  // A permanent mute counts as ending at Infinity, so no date outlasts it, and its message has no
  // duration.
  expect(mute(inHours(100))).toThrow('This player is already muted.');
  expect(find(pim, 'CHAT')?.expiresAt).toBeNull();
  lift(pim, 'CHAT');
  mute(inHours(1))();
});
