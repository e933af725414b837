/*
 * Plays the human side against a running test service whose companions are awake, using sockets
 * and API calls for matchmaking, lobbies, tournaments and chats. Companions act on timers, so one
 * helper pushes the service's clock forward and the other gives only the companions a faster pace.
 * A test sends a command and then waits for an event, or polls until the service shows what the
 * companions did. Each test starts its own service through one of these two helpers.
 */
import type { Socket } from 'socket.io-client';
import { expect, onTestFinished, test } from 'vitest';
import type { ConversationMessage } from '#shared/api/conversation-messages';
import type { DraftState } from '#shared/api/drafts';
import type { GameState } from '#shared/api/game-state';
import type { LiveTournament } from '#shared/api/live-tournament-events';
import type { LobbySummary } from '#shared/api/lobbies';
import type { MatchFound, ProposedMatch } from '#shared/api/matchmaking';
import { SECOND_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import type { LocalService } from '../service';
import {
  connect,
  connectToGames,
  connectToTournaments,
  next,
  signInAs,
  startTestService,
} from '../testing/visitors';
import { draftMove } from './draft-moves';

/**
 * The clock gains 200 ms every 10 ms, so the 6 seconds for which a companion lets a search wait
 * pass in 30 ticks, about 0.3 seconds. Everything else that runs on this clock speeds up too,
 * unlike in `wakeInAHurry`.
 */
async function aloneOnTheMachine() {
  const service = await startTestService();
  // The companions start with this call. Its result is the function that stops them, which runs
  // when the test is over.
  onTestFinished(service.wakeCompanions());
  // Moves the clock forward quickly, as companions take a person's time for everything.
  const faster = setInterval(() => service.use(clock).advance(SECOND_MS / 5), 10);
  onTestFinished(() => clearInterval(faster));
  const { player, token, call } = signInAs(service, 'JuniperVale');
  const socket: Socket = await connect(service, token);
  return { service, player, token, call, socket };
}

test.each([
  ['bring3ban1', 'draft', 'draft'],
  ['bring3ban1', 'random', 'random'],
  // The format that the client sends for "Select a Hero".
  ['select-hero', 'draft', 'pick'],
])(
  'a search for %s (%s) that finds no real player gets a companion, who plays the draft to its end',
  async (...style) => {
    const [format, selectionMode, resolvedSelectionMode] = style;
    const { player, socket } = await aloneOnTheMachine();
    // Both waits begin before the search is sent, because a socket event that arrives while nobody
    // listens is lost.
    const proposed = next(socket, 'matchmaking:pending') as Promise<ProposedMatch>;
    const found = next(socket, 'matchmaking:matched') as Promise<MatchFound>;
    const wish = { gameType: 'DICE_THRONE', format, queueType: 'CASUAL', selectionMode };
    await socket.emitWithAck('matchmaking:join', wish);
    // The companion accepts only for itself, so the match needs this answer as well.
    socket.emit('matchmaking:accept', { matchId: (await proposed).matchId });
    const { lobbyCode, ...match } = await found;
    expect(match).toMatchObject({ resolvedSelectionMode });

    const table = next(socket, 'game:ready');
    // The player's moves come from the same function as the companion's. It returns null when it
    // isn't the player's turn, and the empty array then leaves `event` undefined, so nothing is
    // sent.
    socket.on('draft_state_update', (draft: DraftState) => {
      const [event, choice] = draftMove(draft, player.id) ?? [];
      if (event) socket.emit(event, { lobbyCode, ...choice });
    });
    // The companion sends this too, two seconds after the match, so the draft can be started from
    // either side.
    socket.emit('draft:start', { lobbyCode });
    expect(await table).toEqual({ roomCode: lobbyCode });
  },
);

// The wishes differ only in format. A companion sent into one search no longer counts as free for
// the other, so two different names must appear; one companion serving both would leave a set of
// size 1.
test('two players who search for different things each get a companion', async () => {
  const { service, socket } = await aloneOnTheMachine();
  const other: Socket = await connect(service, signInAs(service, 'MarloTinderbox').token);
  const answered = [socket, other].map((one) => next(one, 'matchmaking:pending'));
  const wish = { gameType: 'DICE_THRONE', queueType: 'CASUAL', selectionMode: 'draft' };
  await socket.emitWithAck('matchmaking:join', { ...wish, format: 'bring3ban1' });
  await other.emitWithAck('matchmaking:join', { ...wish, format: 'select-hero' });
  const opponents = (await Promise.all(answered)).map(
    (match) => (match as ProposedMatch).opponent.displayName,
  );
  expect(new Set(opponents).size).toBe(2);
});

// The guest only joins and gets ready. Companions fill the remaining seats one per look-around,
// and the companion who hosts starts the game once the lobby is full and everybody is ready.
test.each([
  ['MTG', '1v1'],
  ['DICE_THRONE', '2v2'],
])("a player who joins a companion's lobby for %s (%s) gets a match", async (wantedGame, wantedMode) => {
  const { service, player, token, call, socket } = await aloneOnTheMachine();
  const lobbies: LobbySummary[] = (await call('GET /api/lobbies')).body;
  const code = lobbies.find(({ gameType, mode }) => gameType === wantedGame && mode === wantedMode)?.code;
  await socket.emitWithAck('join_lobby', { code, playerName: '' });
  const table = next(socket, 'game:ready');
  socket.emit('player_ready', { ready: true });
  expect(await table).toEqual({ roomCode: code });

  // Reads the totals afresh on each call, so the match is judged by the difference: one more game,
  // one more win and the same losses, whatever the player's record was before.
  const gamesPlayed = async () => (await call(`GET /api/stats/${player.id}`)).body.combined;
  const before = await gamesPlayed();
  // Play a whole match, in which the companion does its part to the end.
  const game: Socket = await connectToGames(service, token);
  const say = (event: string, details = {}) => void game.emit(event, { roomCode: code, ...details });
  // The check for the end comes first, so a final state settles the promise whatever its pregame
  // phase says. In phases not named here the guest sends nothing.
  const isFinished = new Promise((resolve) => {
    game.on('game:state', (state: GameState) => {
      if (state.isFinished) resolve(state.winnerId);
      else if (state.pregame?.phase === 'announcement') say('game:pregame_begin');
      else if (state.pregame?.phase === 'complete') say('game:declare_result', { result: 'win' });
    });
  });
  say('game:join');
  expect(await isFinished).toBe(player.id);
  const { gamesPlayed: games, wins, losses } = before;
  expect(await gamesPlayed()).toEqual({ gamesPlayed: games + 1, wins: wins + 1, losses });
});

/** A client in a live tournament; `news.state` is the latest state that it received. */
async function atTournament(service: LocalService, username: string) {
  const { token } = signInAs(service, username);
  const socket: Socket = await connectToTournaments(service, token);
  // The listener replaces `state` inside this one object, so callers must read `news.state` again
  // each time; a copy taken earlier would go stale.
  const news: { state?: LiveTournament } = {};
  socket.on('tournament:state', (state: LiveTournament) => {
    news.state = state;
  });
  return { socket, news };
}

/** Companions fast enough to play an evening's matches within seconds. */
async function wakeInAHurry() {
  const service = await startTestService();
  // Speed up only the companions: the service's own time limits stay as they are.
  onTestFinished(service.wakeCompanions(200));
  return service;
}

test('a host without guests gets six companions, who give up their seats to friends and play every match to its end', async () => {
  const service = await wakeInAHurry();
  const { socket, news } = await atTournament(service, 'JuniperVale');
  socket.emit('tournament:create', { settings: { gameType: 'DICE_THRONE' } });
  await expect.poll(() => news.state?.participants.length, { timeout: 15_000 }).toBe(6);
  const code = news.state?.code;
  const friend = await atTournament(service, 'MarloTinderbox');
  friend.socket.emit('tournament:join', { code, characterPool: ['monk', 'ninja', 'paladin'] });
  // A function rather than a list, so that each poll sees the latest state.
  const names = () => news.state?.participants.map(({ displayName }) => displayName);
  await expect.poll(() => names()?.at(-1)).toBe('MarloTinderbox');
  // Still six with the friend among them, so a companion has given up its seat.
  expect(names()).toHaveLength(6);
  friend.socket.emit('tournament:leave', { code });
  // Wait until the friend is gone before counting, or the old state with six names would satisfy
  // the next check at once.
  await expect.poll(names).not.toContain('MarloTinderbox');
  // Five companions without a guest want 5 + 1 players once the last seat has stayed free long
  // enough, so one more joins.
  await expect.poll(() => names()?.length, { timeout: 15_000 }).toBe(6);
  socket.emit('tournament:start', { code });
  // Every round waits at the bracket until the host starts it. Matching `currentRound` as well
  // keeps the previous round's bracket from passing for the new one.
  for (const round of [1, 2, 3]) {
    await expect
      .poll(() => news.state, { timeout: 30_000 })
      .toMatchObject({ status: 'BRACKET_SHOW', currentRound: round });
    socket.emit('tournament:start_round', { code });
  }
  await expect.poll(() => news.state?.status, { timeout: 30_000 }).toBe('TOURNAMENT_END');
}, 120_000);

test("a player can join the companions' own tournament, which starts by itself", async () => {
  const service = await wakeInAHurry();
  const { socket, news } = await atTournament(service, 'JuniperVale');
  // Takes the tournament's code from the greeting: six capitals at the end of a line, which fits
  // `TAVERN`.
  const [code] = /[A-Z]{6}$/m.exec(service.greeting) ?? [];
  socket.emit('tournament:join', { code, characterPool: ['monk', 'ninja', 'paladin'] });
  // Nothing is awaited between joining and this wait, so the notice can't slip by unheard.
  await next(socket, 'tournament:match_ready');
  expect(news.state).toMatchObject({ status: 'MATCH_ACTIVE', code });
});

test('companions accept friend requests and House invitations, and answer a first message', async () => {
  const { service } = await aloneOnTheMachine();
  const hollis = signInAs(service, 'WardenHollis');
  const thistle = signInAs(service, 'ThistleAndToast').player;
  const socket: Socket = await connect(service, hollis.token);

  const { id } = (await hollis.call('POST /api/conversations', { memberIds: [thistle.id] })).body;
  await socket.emitWithAck('chat:group:send', { conversationId: id, text: 'Hello?' });
  // Asks for the history again on every poll, since the companion answers only at a later
  // look-around.
  const authors = async () => {
    const history = next(socket, 'chat:group:history') as Promise<{ messages: ConversationMessage[] }>;
    socket.emit('chat:group:join', { conversationId: id });
    return (await history).messages.map(({ sender }) => sender);
  };
  await expect.poll(authors).toEqual(['WardenHollis', 'ThistleAndToast']);

  await hollis.call('POST /api/friends/request', { receiverId: thistle.id });
  await expect
    .poll(async () => (await hollis.call('GET /api/friends')).body)
    .toMatchObject([{ player: { displayName: 'ThistleAndToast' } }]);

  await hollis.call('POST /api/groups/double-sleeved/join');
  await expect
    .poll(async () => (await hollis.call('GET /api/groups/mine')).body)
    .toMatchObject([{ id: 'double-sleeved', myStatus: 'ACTIVE' }]);
});
