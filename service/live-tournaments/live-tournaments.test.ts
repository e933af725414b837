/*
 * Plays whole tournaments against a test service: clients send commands over sockets, and the
 * tests wait until the events that come back show the outcome. visitor signs a client in and
 * records what it hears, openTournament adds a host and players, and matchOf looks up a player's
 * current match in the latest state. Waiting that belongs to the rules is skipped by advancing the
 * service's clock, while until covers the real delay of sockets. Commands are sent without
 * awaiting an answer, so a step that relies on an earlier one first waits for its effect.
 */
import type { Socket } from 'socket.io-client';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { LiveTournament, MatchReadyNotice } from '#shared/api/live-tournament-events';
import type { PlayerTournamentEntry } from '#shared/api/stats';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { MINUTE_MS, SECOND_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import { matches } from '../rooms/matches';
import type { LocalService } from '../service';
import { connectToGames, connectToTournaments, next, signInAs, startTestService } from '../testing/visitors';
import { liveTournaments } from './live-tournaments';

/**
 * A pool of exactly the size that joining demands. The test of tournament records expects the
 * first hero for a player who approves a match without choosing one.
 */
const HEROES = ['monk', 'ninja', 'paladin'];

/** A longer timeout than usual, for busy machines. */
const until = (check: () => void) => vi.waitFor(check, 15_000);

/** A client in the tournament namespace, with all events that it has received. */
async function visitor(service: LocalService, username: string) {
  const { account, player, token } = signInAs(service, username);
  // The new player's account doesn't meet the requirements for playing yet.
  const safetyCaptureConsentVersion = SAFETY_CAPTURE_CONSENT_VERSION;
  // Changes the account object in place, so that the service, which holds the same object, sees
  // the new values.
  Object.assign(account, { emailVerified: true, birthDate: '1984-02-29', safetyCaptureConsentVersion });
  const socket: Socket = await connectToTournaments(service, token);
  const heard: Record<string, unknown[]> = {};
  socket.onAny((event, value) => {
    // Builds a new array each time, so a list taken from told earlier doesn't grow afterwards.
    heard[event] = [...(heard[event] ?? []), value];
  });
  return {
    ...player,
    token,
    socket,
    /** The data of every event with this name. */
    told: (event: string) => heard[`tournament:${event}`] ?? [],
    // Each state replaces the one before, so the last one counts. Undefined until the first
    // arrives.
    state: () => heard['tournament:state']?.at(-1) as LiveTournament | undefined,
    say: (command: string, details: object = {}) => void socket.emit(`tournament:${command}`, details),
  };
}
type Visitor = Awaited<ReturnType<typeof visitor>>;

async function openTournament(settings: object = {}, names = ['JuniperVale', 'MarloTinderbox']) {
  const service = await startTestService();
  const host = await visitor(service, 'WardenHollis');
  host.say('create', { settings: { gameType: 'DICE_THRONE', format: 'SINGLE_ELIM', ...settings } });
  await until(() => expect(host.state()).toBeDefined());
  // The wait above has already seen a state, so the empty defaults are there for the types alone.
  const { code = '' } = host.state() ?? {};
  const players: Visitor[] = [];
  for (const name of names) {
    // Players join one at a time, which keeps the entrants in the order of names. Tests with four
    // names rely on it: the first is paired with the last.
    const player = await visitor(service, name);
    player.say('join', { code, characterPool: HEROES });
    await until(() => expect(player.state()).toBeDefined());
    players.push(player);
  }
  // The cast hides missing players: with fewer than two names, marlo or both are undefined, so
  // such tests must not use them.
  const [juniper, marlo] = players as [Visitor, Visitor];
  return { service, code, host, juniper, marlo };
}

/**
 * Looks only among the active matches, since the bracket also holds finished and future ones with
 * the same player. Undefined while the player has no match to play.
 */
const matchOf = ({ state, id }: Visitor) =>
  state()?.bracket.find(
    (match) => state()?.activeMatchIds.includes(match.id) && [match.player1Id, match.player2Id].includes(id),
  );

test('two players and two companions play a tournament of two rounds, one of them with a disputed result', async () => {
  const { service, code, host, juniper, marlo } = await openTournament();
  // wakeCompanions returns the function that stops them, which is handed on to run at the end of
  // the test.
  onTestFinished(service.wakeCompanions());
  // Adds half a second to the service's clock every 10 ms, so about 50 seconds pass in each real
  // one and timed steps needn't be waited out.
  const faster = setInterval(() => service.use(clock).advance(SECOND_MS / 2), 10);
  onTestFinished(() => clearInterval(faster));
  await until(() => expect(host.state()?.participants).toHaveLength(4));

  // Only the host may start the tournament, even if another player sends the host's id.
  juniper.say('start', { code, hostId: host.id });
  await until(() => expect(juniper.told('error')).toMatchObject([{ code: 'REFUSED' }]));
  host.say('start', { code });
  await until(() => expect(marlo.state()).toMatchObject({ status: 'BRACKET_SHOW', currentRound: 1 }));
  // Four participants make two matches in round 1 and a final, which is in the bracket before its
  // players are known.
  expect(host.state()?.bracket.map(({ round }) => round)).toEqual([1, 1, 2]);

  // Approves the latest match that the player was called to, so it works in either round. It waits
  // for ACTIVE, which also takes the opponent's approval.
  async function enterMatch(player: Visitor): Promise<string> {
    const { matchId } = player.told('match_ready').at(-1) as MatchReadyNotice;
    player.say('approve_match', { code, matchId, characterId: 'ninja' });
    await until(() => expect(matchOf(player)?.status).toBe('ACTIVE'));
    return matchId;
  }
  host.say('start_round', { code });
  await until(() => expect([juniper, marlo].map((one) => one.told('match_ready').length)).toEqual([1, 1]));
  // Juniper and Marlo are in different matches of round 1, each against a companion that approves
  // by itself.
  const [first, second] = [await enterMatch(juniper), await enterMatch(marlo)];
  expect(matchOf(juniper)?.roomCode).toBe(`T${code}${first}`);
  // A player isn't told the room of somebody else's match, while the host's state has it.
  expect(juniper.state()?.bracket.find(({ id }) => id === second)?.roomCode).toBeUndefined();
  expect(host.state()?.bracket.map(({ roomCode }) => roomCode)).toContain(`T${code}${second}`);

  // One player reports the result at the table, the other one in the tournament.
  const table: Socket = await connectToGames(service, juniper.token);
  const roomCode = `T${code}${first}`;
  table.emit('game:join', { roomCode });
  await next(table, 'game:state');
  // The handler stays attached because the pregame advances over several states: Juniper begins it
  // at the announcement and claims the win once it is complete.
  table.on('game:state', ({ pregame }) => {
    if (pregame.phase === 'announcement') table.emit('game:pregame_begin', { roomCode });
    if (pregame.phase === 'complete') table.emit('game:declare_result', { roomCode, result: 'win' });
  });
  marlo.say('match_result', { code, matchId: second, winnerId: marlo.id });
  // Round 2 comes up only when both results stand, the one declared at the table and the one
  // reported in the tournament.
  await until(() => expect(host.state()).toMatchObject({ status: 'BRACKET_SHOW', currentRound: 2 }));
  expect(juniper.told('match_ended')).toContainEqual({ matchId: first });
  // The host hears how a table is doing without having joined it.
  expect(host.told('match_live_update')).toContainEqual(
    expect.objectContaining({ player1Hp: 50, turnNumber: 1 }),
  );

  host.say('start_round', { code });
  await until(() => expect([juniper, marlo].map((one) => one.told('match_ready').length)).toEqual([2, 2]));
  const { matchId } = marlo.told('match_ready').at(-1) as MatchReadyNotice;
  // Marlo approves before enterMatch is called for Juniper. The other way round, it would wait for
  // a match that can't become active.
  marlo.say('approve_match', { code, matchId });
  await enterMatch(juniper);
  juniper.say('match_result', { code, matchId, winnerId: juniper.id });
  await until(() => expect(matchOf(marlo)?.pendingResult?.reportedBy).toBe(juniper.id));
  // The player who reported a result can't confirm it.
  juniper.say('confirm_result', { code, matchId, accept: true });
  marlo.say('confirm_result', { code, matchId, accept: false });
  // Disputing removes the reported result but leaves the match open, so it is up to the host to
  // decide.
  await until(() => expect(matchOf(juniper)?.pendingResult).toBeUndefined());
  host.say('override_result', { code, matchId, winnerId: marlo.id });
  await until(() => expect(juniper.state()?.status).toBe('TOURNAMENT_END'));
  // Marlo as the winner also shows that Juniper's attempt to confirm their own report had no
  // effect.
  expect(juniper.state()?.bracket.at(-1)).toMatchObject({ status: 'COMPLETED', winnerId: marlo.id });
});

test("players who aren't ready are asked again, and a returning player is sent back to their match", async () => {
  const names = ['JuniperVale', 'MarloTinderbox', 'LastCallLou', 'NewtAtDawn'];
  const { service, code, host, juniper } = await openTournament({}, names);
  host.say('start', { code });
  host.say('start_round', { code });
  await until(() => expect(juniper.told('match_ready')).toHaveLength(1));
  // After half a minute without approval the players are called a second time.
  service.use(clock).advance(MINUTE_MS / 2);
  await until(() => expect(juniper.told('match_ready')).toHaveLength(2));

  const { matchId } = juniper.told('match_ready')[0] as MatchReadyNotice;
  const newt = await visitor(service, 'NewtAtDawn');
  // As after a reload of the page, without the list of heroes.
  newt.say('join', { code: code.toLowerCase() });
  // The new client gets the call for the match that Newt was already in, the same one as
  // Juniper's.
  await until(() => expect(newt.told('match_ready')).toMatchObject([{ matchId }]));
  for (const player of [juniper, newt]) player.say('approve_match', { code, matchId });
  await until(() => expect(newt.told('match_started')).toHaveLength(1));

  host.say('cut_feed', { code, targetId: juniper.id });
  await until(() => expect(juniper.told('feed_cut')).toHaveLength(1));
  // A second client of the same player, which has heard nothing so far. What it knows afterwards
  // comes from rejoining.
  const again = await visitor(service, 'JuniperVale');
  again.say('rejoin', { code });
  await until(() => expect(again.told('match_started')).toEqual(newt.told('match_started')));
  // A cut feed is part of the state, so a reload doesn't bring the picture back.
  expect(again.state()?.cutPlayers).toEqual([juniper.id]);

  const { roomCode } = newt.told('match_started')[0] as { roomCode: string };
  const table: Socket = await connectToGames(service, juniper.token);
  table.emit('game:join', { roomCode });
  await next(table, 'game:state');
  table.emit('game:chat', { roomCode, text: 'Where is everybody?' });
  await until(() => expect(host.told('match_chat')).toMatchObject([{ text: 'Where is everybody?' }]));
  juniper.say('ping_host', { code });
  await until(() => expect(host.told('host_pinged')).toMatchObject([{ playerName: 'JuniperVale' }]));
  // The host's new client must receive the chat lines and pings from before it connected, equal to
  // those that the first client heard live.
  const hostAgain = await visitor(service, 'WardenHollis');
  hostAgain.say('rejoin', { code });
  await until(() => expect(hostAgain.told('match_chat')).toEqual(host.told('match_chat')));
  await until(() => expect(hostAgain.told('host_pinged')).toEqual(host.told('host_pinged')));
  host.say('kick_player', { code, targetId: newt.id });
  await until(() => expect(newt.told('kicked')).toHaveLength(1));
  // Kicking a player in the middle of a match gives the win to the opponent.
  await until(() =>
    expect(again.state()?.bracket[0]).toMatchObject({ status: 'COMPLETED', winnerId: juniper.id }),
  );
  // Once the match is over, the cut feed is no longer listed.
  expect(again.state()?.cutPlayers).toEqual([]);
  // Unlike someone who left, a kicked player is banned and can't come back with the same code.
  newt.say('join', { code });
  await until(() => expect(newt.told('error')).toHaveLength(1));
});

test('the host can undo a result at the table until the next round is paired', async () => {
  const names = ['JuniperVale', 'MarloTinderbox', 'LastCallLou', 'NewtAtDawn'];
  const { service, code, host, juniper, marlo } = await openTournament({}, names);
  host.say('start', { code });
  host.say('start_round', { code });
  await until(() => expect(juniper.told('match_ready')).toHaveLength(1));
  const { matchId } = juniper.told('match_ready')[0] as MatchReadyNotice;
  const newt = await visitor(service, 'NewtAtDawn');
  newt.say('rejoin', { code });
  for (const player of [juniper, newt]) player.say('approve_match', { code, matchId });
  await until(() => expect(juniper.told('match_started')).toHaveLength(1));

  const roomCode = `T${code}${matchId}`;
  // Only asks to join; the caller decides whether to wait for the table's state.
  const tableOf = async ({ token }: Visitor) => {
    const table: Socket = await connectToGames(service, token);
    table.emit('game:join', { roomCode });
    return table;
  };
  // The host can sit at the table without being one of its players, and undoes the result from
  // there.
  const table = await tableOf(host);
  await next(table, 'game:state');
  // Taken from the service itself, to compare the table with what the tournament's clients are
  // told.
  const match = service.use(matches).matchAt(roomCode);
  host.say('override_result', { code, matchId, winnerId: newt.id });
  await until(() => expect(newt.told('match_ended')).toHaveLength(1));
  // A decision in the tournament finishes the table as well, with the same winner.
  expect(match?.state).toMatchObject({ isFinished: true, winnerId: newt.id });

  table.emit('game:host_undo_finish', { roomCode });
  // The players are sent to the table a second time, since the undone match is open again.
  await until(() => expect(newt.told('match_started')).toHaveLength(2));
  await until(() =>
    expect(matchOf(juniper)).toMatchObject({ id: matchId, status: 'ACTIVE', winnerId: null }),
  );
  // The win and the loss from the override must be taken back too, or the replayed match would
  // count twice.
  expect(juniper.state()?.participants.map(({ wins, losses }) => wins + losses)).toEqual([0, 0, 0, 0]);

  // Results that the players don't confirm at the table are decided by the host.
  match?.finish(null, 'unconfirmed');
  const other = matchOf(marlo)?.id;
  // Deciding both matches completes round 1, and with round 2 paired the undo below comes too
  // late.
  host.say('override_result', { code, matchId: other, winnerId: marlo.id });
  host.say('override_result', { code, matchId, winnerId: juniper.id });
  await until(() => expect(juniper.state()).toMatchObject({ currentRound: 2 }));
  table.emit('game:host_undo_finish', { roomCode });
  // Sent on the same socket after the undo, so its answer shows that the undo has been dealt with.
  // Without it, the check below could run too early and pass for the wrong reason.
  table.emit('game:host_get_log', { roomCode });
  await next(table, 'game:event_log');
  expect(match?.state).toMatchObject({ winnerId: juniper.id, resultStatus: 'confirmed' });
});

test('joining another tournament leaves the previous one', async () => {
  const { service, code, host, juniper } = await openTournament();
  const lou = await visitor(service, 'LastCallLou');
  lou.say('create', { settings: { gameType: 'MTG' } });
  await until(() => expect(lou.state()).toBeDefined());
  // No pool is sent, because a game without heroes doesn't ask for one.
  juniper.say('join', { code: lou.state()?.code });
  await until(() => expect(host.state()?.participants).toHaveLength(1));
  // Marlo is the one participant left. Muting them makes the first tournament send out a new
  // state.
  host.say('mute_player', { code, targetId: host.state()?.participants[0]?.playerId });
  await until(() => expect(host.state()?.mutedPlayers).toHaveLength(1));
  juniper.say('rejoin', { code });
  await until(() => expect(juniper.told('error')).toHaveLength(1));
  // If Juniper still received the first tournament's events, the state after the mute would have
  // replaced this one.
  expect(juniper.state()?.code).toBe(lou.state()?.code);
});

test('players who have moved on from a finished tournament receive no more events of it', async () => {
  const names = ['JuniperVale', 'MarloTinderbox', 'LastCallLou', 'NewtAtDawn'];
  const { code, host, juniper, marlo } = await openTournament({}, names);
  host.say('start', { code });
  // Four players need two rounds. The host decides both for whoever is listed first, so no table
  // is opened.
  for (const round of [1, 2]) {
    await until(() => expect(host.state()).toMatchObject({ status: 'BRACKET_SHOW', currentRound: round }));
    host.say('start_round', { code });
    await until(() => expect(host.state()?.status).toBe('MATCH_ACTIVE'));
    for (const { id: matchId, player1Id } of host.state()?.bracket ?? [])
      if (host.state()?.activeMatchIds.includes(matchId))
        host.say('override_result', { code, matchId, winnerId: player1Id });
  }
  await until(() => expect(host.state()?.status).toBe('TOURNAMENT_END'));
  marlo.say('join', { code, characterPool: HEROES });
  await until(() => expect(marlo.told('error')).toMatchObject([{ message: 'This tournament is over.' }]));

  host.say('create', { settings: { gameType: 'MTG' } });
  await until(() => expect(host.state()?.status).toBe('LOBBY'));
  const second = host.state()?.code;
  // Juniper moves on to the host's second tournament, while Marlo opens one of their own.
  juniper.say('join', { code: second });
  await until(() => expect(host.state()?.participants).toHaveLength(1));
  marlo.say('create', { settings: { gameType: 'MTG' } });
  await until(() => expect(marlo.state()?.status).toBe('LOBBY'));
  // When the host joins another tournament, their own is cancelled for its players.
  host.say('join', { code: marlo.state()?.code });
  await until(() => expect(juniper.told('cancelled')).toHaveLength(1));
  await until(() => expect(host.state()?.hostId).toBe(marlo.id));
  juniper.say('leave', { code });
  // Counted just before rejoining, which brings one state. Another one on top would have come from
  // a tournament that the host has moved on from, such as the one that Juniper leaves here.
  const { length } = host.told('state');
  host.say('rejoin', { code: marlo.state()?.code });
  await until(() => expect(host.told('state')).toHaveLength(length + 1));
  // The cancellation went to the players of the host's tournament, not to the host, who was
  // already elsewhere.
  expect(host.told('cancelled')).toEqual([]);
});

test('leaving on one device is reported to the other devices of the player', async () => {
  const { service, code, juniper } = await openTournament({}, ['JuniperVale']);
  // This client sends no command at all. It hears about the tournament because it belongs to the
  // same player.
  const otherDevice = await visitor(service, 'JuniperVale');
  juniper.say('leave', { code });
  await until(() => expect(otherDevice.told('error')).toMatchObject([{ code: 'NOT_FOUND' }]));
  // The device that sent the command knows that it has left, so it gets no error.
  expect(juniper.told('error')).toEqual([]);
});

test('when the host leaves, players are no longer asked to play their matches', async () => {
  const names = ['JuniperVale', 'MarloTinderbox', 'LastCallLou', 'NewtAtDawn'];
  const { service, code, host, juniper } = await openTournament({}, names);
  // The commands go out without waits between them; a socket delivers them in order, so the
  // players are called to their matches before the host leaves.
  for (const command of ['start', 'start_round', 'leave']) host.say(command, { code });
  await until(() => expect(juniper.told('cancelled')).toHaveLength(1));
  // Twice the time after which players in a running tournament are called again.
  service.use(clock).advance(MINUTE_MS);
  juniper.say('rejoin', { code });
  // The refusal comes after the clock has moved, so a second call would have been heard by now.
  await until(() => expect(juniper.told('error')).toMatchObject([{ code: 'NOT_FOUND' }]));
  expect(juniper.told('match_ready')).toHaveLength(1);
});

test.each([
  ['a code that nobody uses', { code: 'NOBODY' }, 'No tournament has this code.'],
  ['two heroes', { characterPool: ['monk', 'ninja'] }, 'Choose 3 characters.'],
  ['a hero that there is not', { characterPool: ['monk', 'ninja', 'gnu'] }, 'There is no hero called "gnu".'],
])('joining with %s is refused', async (_, wish, message) => {
  const { service, code } = await openTournament({}, []);
  const lou = await visitor(service, 'LastCallLou');
  // The wish is spread last and replaces one part of a request that would otherwise succeed, so
  // the refusal can be traced to that part.
  lou.say('join', { code, characterPool: HEROES, ...wish });
  await until(() => expect(lou.told('error')).toMatchObject([{ message }]));
});

const FOUR = ['JuniperVale', 'MarloTinderbox', 'LastCallLou', 'NewtAtDawn'];

test('a player who has reported a result can leave the table without forfeiting, and the opponent is told there', async () => {
  const { service, code, host, juniper } = await openTournament({}, FOUR);
  const newt = await visitor(service, 'NewtAtDawn');
  newt.say('rejoin', { code });
  for (const command of ['start', 'start_round']) host.say(command, { code });
  await until(() => expect(juniper.told('match_ready')).toHaveLength(1));
  const { matchId } = juniper.told('match_ready')[0] as MatchReadyNotice;
  for (const player of [juniper, newt]) player.say('approve_match', { code, matchId });
  await until(() => expect(newt.told('match_started')).toHaveLength(1));
  const roomCode = `T${code}${matchId}`;
  const lines: string[] = [];
  const [leaver, table] = await Promise.all(
    [juniper, newt].map(async ({ token }) => {
      const socket: Socket = await connectToGames(service, token);
      // Both sockets write to the same list, so a line heard by both would appear twice.
      socket.on('game:chat', ({ text }) => lines.push(text));
      // Attached before joining, so that the first state isn't missed. Either player may begin the
      // pregame.
      socket.on('game:state', ({ pregame }) => {
        if (pregame.phase === 'announcement') socket.emit('game:pregame_begin', { roomCode });
      });
      socket.emit('game:join', { roomCode });
      await next(socket, 'game:state');
      return socket;
    }),
  );
  const state = () => service.use(matches).matchAt(roomCode)?.state;
  await until(() => {
    // Each attempt of the wait moves the clock by a second, so the pregame runs through without
    // real waiting.
    service.use(clock).advance(SECOND_MS);
    expect(state()?.pregame?.phase).toBe('complete');
  });
  leaver?.disconnect();
  // The service has to notice the empty seat before the result is reported, as the test is about a
  // player who is already away.
  await until(() => expect(state()?.players.some(({ isConnected }) => !isConnected)).toBe(true));
  // Sent by the tournament client, which stays connected when the table's socket is closed.
  juniper.say('match_result', { code, matchId, winnerId: juniper.id });
  // One line and not two, since by now only Newt's socket is still at the table.
  await until(() =>
    expect(lines).toEqual([
      'JuniperVale reported that JuniperVale won. Confirm or dispute it in the tournament.',
    ]),
  );
  // Far longer than the 4 minutes that are enough for a forfeit below. The reported result is what
  // holds it off here.
  service.use(clock).advance(10 * MINUTE_MS);
  expect(state()?.isFinished).toBe(false);
  newt.say('confirm_result', { code, matchId, accept: false });
  await until(() => expect(matchOf(newt)?.pendingResult).toBeUndefined());
  // With the report disputed nothing excuses the absence any more, and Newt wins by forfeit.
  service.use(clock).advance(4 * MINUTE_MS);
  expect(state()?.winnerId).toBe(newt.id);
  table?.disconnect();
});

test('two tournaments with the same code are recorded separately, each with the wins that were decided without a table', async () => {
  const { service, code, host, juniper } = await openTournament({}, FOUR);
  const newt = await visitor(service, 'NewtAtDawn');
  newt.say('rejoin', { code });
  const { call, token } = signInAs(service, 'JuniperVale');
  // The player's list can hold other tournaments too, so it is narrowed to names that contain the
  // code.
  const entries = async () =>
    (await call(`GET /api/players/${juniper.id}/tournaments`)).body.filter(
      ({ tournamentName }: PlayerTournamentEntry) => tournamentName.includes(code),
    );

  const tables: Socket[] = [];
  async function play(): Promise<void> {
    host.say('start', { code });
    for (const round of [1, 2]) {
      await until(() => expect(host.state()).toMatchObject({ status: 'BRACKET_SHOW', currentRound: round }));
      host.say('start_round', { code });
      await until(() => expect(juniper.state()?.status).toBe('MATCH_ACTIVE'));
      // Read anew in each round: first the match against Newt, later the final.
      const { id: own } = matchOf(juniper) ?? {};
      if (round === 1) {
        // Only this match is played at a table; the others are decided by the host.
        for (const player of [juniper, newt]) player.say('approve_match', { code, matchId: own });
        await until(() => expect(matchOf(juniper)?.roomCode).toBeDefined());
        const table: Socket = await connectToGames(service, token);
        table.emit('game:join', { roomCode: `T${code}${own}` });
        await next(table, 'game:state');
        tables.push(table);
      }
      for (const { id: matchId, player1Id } of host.state()?.bracket ?? [])
        if (host.state()?.activeMatchIds.includes(matchId))
          host.say('override_result', { code, matchId, winnerId: matchId === own ? juniper.id : player1Id });
    }
    await until(() => expect(host.state()?.status).toBe('TOURNAMENT_END'));
  }
  await play();
  // Two wins, though only the match of round 1 had a table. The final must be recorded all the
  // same.
  const entry = { wins: 2, losses: 0, placement: 1, playersCount: 4, characterSlug: HEROES[0] };
  expect(await entries()).toMatchObject([entry]);

  const { open, enter } = service.use(liveTournaments);
  const { player } = signInAs(service, 'WardenHollis');
  const { settings } = host.state() ?? {};
  // Opened through the service rather than by a command, so that the test can give it the same
  // code as the first.
  if (settings) enter(player, open(player, settings, code));
  // New clients do the joining, while play goes on with the old ones of the host and Juniper, who
  // hear the events as well.
  for (const name of FOUR) {
    const one = await visitor(service, name);
    one.say('join', { code, characterPool: HEROES });
    await until(() => expect(one.state()?.status).toBe('LOBBY'));
  }
  // The client may still be connected to the room of the first tournament.
  const heardAtOldTable = vi.fn();
  // Attached after the first tournament has ended, so whatever it hears belongs to the second.
  tables[0]?.onAny(heardAtOldTable);
  await play();
  expect(tables).toHaveLength(2);
  expect(heardAtOldTable).not.toHaveBeenCalled();
  // Equal entries must appear twice; records kept by code alone would have merged them.
  expect(await entries()).toMatchObject([entry, entry]);
});

test('the record of a Swiss tournament includes its byes, and players who left can come back', async () => {
  const { service, code, host, juniper } = await openTournament(
    { format: 'SWISS_TOPCUT', maxPlayers: 8, swissRounds: 3, topCutSize: 2 },
    [...FOUR, 'BasilCopperpot'],
  );
  host.say('start', { code });
  // The tournament has begun, so Juniper stays on the list of participants and is shown as
  // eliminated until they return.
  juniper.say('leave', { code });
  const own = () => host.state()?.participants.find(({ playerId }) => playerId === juniper.id);
  await until(() => expect(own()?.isEliminated).toBe(true));
  juniper.say('join', { code });
  await until(() => expect(own()?.isEliminated).toBe(false));

  // Runs until the end without counting rounds: each pass starts a round if no match is active, or
  // else decides the active ones.
  while (host.state()?.status !== 'TOURNAMENT_END') {
    const { currentRound = 0, activeMatchIds = [], bracket = [] } = host.state() ?? {};
    if (activeMatchIds.length === 0) host.say('start_round', { code });
    for (const { id: matchId, player1Id: winnerId } of bracket)
      if (activeMatchIds.includes(matchId)) host.say('override_result', { code, matchId, winnerId });
    // Waits until the round or its active matches differ from those at the start of the pass.
    // Otherwise the next pass would act on an old state and repeat its commands.
    await until(() =>
      expect([host.state()?.currentRound, host.state()?.activeMatchIds]).not.toEqual([
        currentRound,
        activeMatchIds,
      ]),
    );
  }
  const { call } = signInAs(service, 'JuniperVale');
  const { participants = [], bracket = [] } = host.state() ?? {};
  // Five players leave one over in each of the 3 Swiss rounds, and the final between the top 2
  // adds no bye.
  expect(bracket.filter(({ status }) => status === 'BYE')).toHaveLength(3);
  for (const { playerId, wins, losses } of participants) {
    const entries = (await call(`GET /api/players/${playerId}/tournaments`)).body;
    const entry = entries.find(({ tournamentName }: PlayerTournamentEntry) => tournamentName.includes(code));
    // Compares the stored record with the live standings for each participant, so a bye that
    // counts in just one of them would show.
    expect(entry).toMatchObject({ wins, losses });
  }
});
