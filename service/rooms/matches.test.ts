/*
 * Runs two-player matches end to end: a test service, real sockets and API calls, from the pregame
 * checks through damage, trackers, chat and declared results to rematches and evidence uploads.
 * `atTheTable` seats two players and `begin` takes them into the game. Tests send commands without
 * a reply, so they wait for an event or poll the state before checking. Time limits depend on the
 * service's clock, which a test advances by hand, while waiting for sockets takes real time.
 */
import type { Socket } from 'socket.io-client';
import { expect, test } from 'vitest';
import type { GameState } from '#shared/api/game-state';
import { REQUIRED_CAMERA_AREAS } from '#shared/camera/required-areas';
import { encodeBundle } from '#shared/evidence/bundle';
import { sha256Hex } from '#shared/evidence/crypto';
import { encodeFrameEnvelope } from '#shared/evidence/frame-envelope';
import type { GameType } from '#shared/games/game-types';
import { MINUTE_MS, SECOND_MS } from '#shared/lib/dates';
import { bans } from '../accounts/bans';
import { clock } from '../core/clock';
import { evidenceRequests } from '../reports/evidence-requests';
import { connectToGames, next, signInAs, startTestService } from '../testing/visitors';
import { gameRooms } from './game-rooms';
import { matchEvidence } from './match-evidence';
import { matches } from './matches';

const ROOM = 'HEARTH';

/**
 * Opens a room for two signed-in players and returns once both have joined and the pregame
 * countdown has started. The match itself hasn't begun: commands such as proposing damage have no
 * effect until `begin` has run. Ada takes the first seat and Bea the second.
 */
async function atTheTable(gameType: GameType = 'DICE_THRONE', format = 'bring3ban1') {
  const service = await startTestService();
  const [ada, bea] = await Promise.all(
    ['JuniperVale', 'MarloTinderbox'].map(async (name) => {
      const { player, token, call } = signInAs(service, name);
      const socket: Socket = await connectToGames(service, token);
      // Commands carry a made-up `playerId`, so the tests also show that the sender is known by
      // the socket and not by what the message claims.
      const say = (event: string, value: object = {}) =>
        void socket.emit(event, { roomCode: ROOM, playerId: 'whoever', ...value });
      return { player, socket, say, call, id: player.id };
    }),
  );
  if (!ada || !bea) throw new Error('All players must be signed in');
  const settings = { gameType, format, startingHealth: 20 };
  service.use(gameRooms).open({ code: ROOM, players: [ada.player, bea.player], terms: { settings } });
  const state = () => service.use(matches).matchAt(ROOM)?.state as GameState;
  const until = (check: (state: GameState) => unknown) =>
    expect.poll(() => Boolean(check(state())), { timeout: 20_000 }).toBe(true);
  const seat = (who: typeof ada) => state().players.find(({ id }) => id === who.id);

  for (const one of [ada, bea]) one.say('game:join');
  await until((now) => now?.pregame?.countdownStarted);
  const cameraAreas = REQUIRED_CAMERA_AREAS[gameType].map(({ id }) => id);
  return {
    ada,
    bea,
    state,
    until,
    seat,
    cameraAreas,
    pass: (ms: number) => service.use(clock).advance(ms),
    service,
  };
}

type Table = Awaited<ReturnType<typeof atTheTable>>;

/**
 * Takes a match from the countdown into play. The announcement has to be reached before Ada
 * begins, because Bea's confirmation comes over another socket and could otherwise arrive after
 * it.
 */
async function begin({ ada, bea, cameraAreas, until }: Table): Promise<void> {
  for (const one of [ada, bea]) one.say('game:pregame_ready', { cameraAreas });
  await until((state) => state.pregame?.phase === 'announcement');
  ada.say('game:pregame_begin');
  await until((state) => state.pregame?.phase === 'complete');
}

test('a player who has withdrawn the capture consent since leaving the lobby is asked for it again', async () => {
  const service = await startTestService();
  const { player, token, call } = signInAs(service, 'JuniperVale');
  service.use(gameRooms).open({ code: ROOM, players: [player], terms: {} });
  await call('DELETE /api/me/safety-capture-consent');
  const socket = await connectToGames(service, token);
  const join = () => socket.emit('game:join', { roomCode: ROOM, playerId: player.id });
  const refused = next(socket, 'game:error');
  join();
  expect(await refused).toMatchObject({ code: 'CAPTURE_CONSENT_REQUIRED' });

  await call('POST /api/me/safety-capture-consent', { version: '1' });
  const admitted = next(socket, 'game:state');
  join();
  await admitted;
});

test('a match waits until all camera areas are confirmed, but starts anyway after a time limit', async () => {
  const table = await atTheTable();
  const refused = next(table.ada.socket, 'game:error');
  table.ada.say('game:pregame_ready', { cameraAreas: ['dice_tray'] });
  expect(await refused).toMatchObject({ code: 'pregame_camera_checklist' });
  table.bea.say('game:pregame_ready', { cameraAreas: table.cameraAreas });
  await table.until((state) => state.pregame?.playersReady.includes(table.bea.id));
  // Just past the limit: Ada's partial list was refused, so she is the one noted as unconfirmed.
  // The state is read without polling, so advancing the clock has to run the timers that are due.
  table.pass(31 * SECOND_MS);
  expect(table.state()).toMatchObject({
    pregame: { phase: 'announcement' },
    cameraUnconfirmed: [table.ada.id],
  });
});

test('commands from other players, and game commands before the start, have no effect', async () => {
  const { ada, bea, state, service } = await atTheTable('MTG', 'standard');
  // A deep copy, as the nested objects of the live state could change along with the match. The
  // pregame is left out of the comparison because it moves on by itself.
  const before = structuredClone({ ...state(), pregame: null });
  const heard: string[] = [];
  bea.socket.onAny((event) => heard.push(event));

  const stranger: Socket = await connectToGames(service, signInAs(service, 'WardenHollis').token);
  const refused = next(stranger, 'game:error');
  for (const event of ['game:chat', 'game:share_card_link', 'game:join']) {
    // The stranger names Ada as the player, which must not help: none of these messages may reach
    // Bea.
    stranger.emit(event, { roomCode: ROOM, playerId: ada.id, text: 'Hi', title: 'Look' });
  }
  expect(await refused).toMatchObject({ code: 'NOT_SEATED' });

  const target = { targetId: bea.id };
  ada.say('game:propose_damage', { ...target, amount: 5, type: 'normal', word: 'POW' });
  ada.say('game:apply_status', { ...target, definitionId: 'burn', name: 'Burn', stacks: 1 });
  ada.say('game:tracker_set', { ...target, tracker: 'life', value: 0 });
  ada.say('game:rolloff_start', { method: 'coin' });
  ada.say('game:declare_result', { result: 'win' });
  // The ping is allowed before the start and is sent last on Ada's socket, so when Bea hears it,
  // the five commands before it have been handled. An effect of theirs would show up in `heard` or
  // in the state.
  ada.say('game:ping');
  await next(bea.socket, 'game:ping');
  expect(heard.filter((event) => event !== 'game:state')).toEqual(['game:ping']);
  expect({ ...state(), pregame: null }).toEqual(before);
});

test('the defender confirms damage, and a match only ends when the loser agrees', async () => {
  const table = await atTheTable();
  const { ada, bea, seat, state, until } = table;
  await begin(table);
  const proposed = next(bea.socket, 'game:damage_proposed');
  ada.say('game:propose_damage', {
    targetId: bea.id,
    amount: 25,
    type: 'pure',
    word: 'BOOM',
    attackerCpGain: 2,
  });
  expect(await proposed).toMatchObject({ amount: 25, defenderId: bea.id, attackerCpGain: 2 });
  // 500 is far more than Bea's 20 health, so just 20 are lost and logged. The counter damage of 3
  // leaves Ada at 17, and the gain of 2 brings her cp to 4.
  const answer = { finalDamage: 500, counterDamage: 3, defenderHeal: 0 };
  ada.say('game:resolve_damage', answer);
  const eliminated = next(ada.socket, 'game:elimination_pending');
  bea.say('game:resolve_damage', answer);
  expect(await eliminated).toMatchObject({ eliminatedId: bea.id, eliminatedBy: ada.id });
  expect(seat(bea)?.health).toBe(0);
  expect(seat(ada)).toMatchObject({ health: 17, cp: 4 });
  // The log contains the actual changes, not the requested ones.
  expect(state().healthChangeLog?.map(({ damageType, amount }) => [damageType, amount])).toEqual([
    ['pure', 20],
    ['counter', 3],
    [undefined, 2],
  ]);

  // The attacker's confirmation doesn't count. Bea's cancellation puts her back at 1 health, so a
  // hit of 1 is enough to ask her again.
  ada.say('game:confirm_elimination');
  bea.say('game:cancel_elimination');
  await until(() => seat(bea)?.health === 1);
  ada.say('game:propose_damage', { targetId: bea.id, amount: 1, type: 'normal', word: 'DMG' });
  await next(bea.socket, 'game:damage_proposed');
  bea.say('game:resolve_damage', { finalDamage: 1, counterDamage: 0, defenderHeal: 0 });
  await next(bea.socket, 'game:elimination_pending');
  bea.say('game:confirm_elimination');
  await until(({ isFinished }) => isFinished);
  expect(state().winnerId).toBe(ada.id);

  const again = next(bea.socket, 'game:rematch_ready') as Promise<{ roomCode: string }>;
  for (const one of [ada, bea]) one.say('game:request_rematch');
  const { roomCode } = await again;
  // A player who missed the event is sent to the rematch when they rejoin.
  const toldAgain = next(ada.socket, 'game:rematch_ready');
  ada.say('game:join');
  expect(await toldAgain).toEqual({ roomCode });
  expect(roomCode).not.toBe(ROOM);
  expect(table.service.use(gameRooms).find(roomCode)?.playerIds).toEqual([ada.id, bea.id]);
});

test("the change log is limited, so that drawing many cards doesn't make every state larger", async () => {
  const { ada, seat, service, state } = await atTheTable();
  const player = seat(ada);
  for (let draw = 0; player && draw < 1100; draw += 1) {
    // Called directly rather than through a socket. 1100 changes exceed the limit of 1000, so 100
    // entries have to go. Without a seat the loop wouldn't run, and the length check would fail.
    service.use(matches).matchAt(ROOM)?.change(player, player, 'card_draw', 1);
  }
  expect(state().healthChangeLog).toHaveLength(1000);
});

test('proposed damage waits for the open proposal, and simultaneous adjustments add up', async () => {
  const table = await atTheTable();
  const { ada, bea, seat, until } = table;
  await begin(table);
  const propose = (from: typeof ada, to: typeof ada, amount: number) =>
    from.say('game:propose_damage', { targetId: to.id, amount, type: 'normal', word: 'DMG' });
  propose(ada, bea, 6);
  await next(bea.socket, 'game:damage_proposed');
  propose(ada, bea, 2);
  // Ada's 2 has to be in the queue before Bea's 5 is sent, because messages on different sockets
  // have no fixed order. The later steps expect the poison of 2 to open first.
  await expect.poll(() => table.service.use(matches).matchAt(ROOM)?.nextProposals.length).toBe(1);
  propose(bea, ada, 5);
  bea.say('game:adjust_proposal', { finalDamage: 4, counterDamage: 1, defenderHeal: 0 });
  await next(bea.socket, 'game:proposal_adjusted');
  const toldAgain = next(bea.socket, 'game:proposal_adjusted');
  bea.say('game:join');
  expect(await toldAgain).toMatchObject({ finalDamage: 4, counterDamage: 1 });

  // Both players adjust a different value of the same proposal at the same time.
  ada.say('game:adjust_proposal', { finalDamage: 3, counterDamage: 1, defenderHeal: 0 });
  bea.say('game:adjust_proposal', { finalDamage: 4, counterDamage: 1, defenderHeal: 1 });
  const answer = () => table.service.use(matches).matchAt(ROOM)?.openProposal?.answer;
  // Both start from 4, 1 and 0. Ada changes the damage to 3 and Bea the heal to 1, so the merged
  // answer is 3, 1 and 1, and neither message undoes the other's change.
  await expect.poll(answer).toEqual({ finalDamage: 3, counterDamage: 1, defenderHeal: 1 });
  // Clients ignore the echo of their own adjustments; this event tells them the combined result.
  const told: { adjustedBy: string }[] = [];
  bea.socket.on('game:proposal_adjusted', (adjusted: { adjustedBy: string }) => told.push(adjusted));
  // Once a second has passed, the combined values are sent with an empty `adjustedBy`, so no
  // client takes them for its own echo. The steps below wait for this, so that each adjustment
  // starts from values that both sides have been told.
  const settled = async () => {
    table.pass(SECOND_MS);
    await expect.poll(() => told.at(-1)).toEqual({ adjustedBy: '', ...answer() });
  };
  await settled();

  // The client sends a click on "Reset" together with the next step. It must not be taken for outdated values.
  bea.say('game:adjust_proposal', { finalDamage: 6, counterDamage: 0, defenderHeal: 1 });
  // Compared with 3, 1 and 1, the damage is back at the proposed 6 and the counter damage at 0.
  // Both changes come in one message and must hold.
  await expect.poll(answer).toEqual({ finalDamage: 6, counterDamage: 0, defenderHeal: 1 });
  await settled();
  // An adjustment that was sent before the combined result arrived, and so is based on the older values.
  bea.say('game:adjust_proposal', { finalDamage: 5, counterDamage: 0, defenderHeal: 1 });
  await expect.poll(answer).toMatchObject({ finalDamage: 5 });
  await settled();

  // Listening on both sockets, since the next proposal in the queue is announced to both players
  // once Bea answers this one. Her answer costs her 4 health and Ada 1.
  const poison = [ada, bea].map(({ socket }) => next(socket, 'game:damage_proposed'));
  bea.say('game:resolve_damage', { finalDamage: 4, counterDamage: 1, defenderHeal: 0 });
  for (const told of poison) expect(await told).toMatchObject({ amount: 2, defenderId: bea.id });
  for (const command of ['resolve_damage', 'adjust_proposal', 'send_back_proposal', 'cancel_proposal']) {
    // An answer sent in the first moment after a proposal opens may be meant for the one before.
    // It is not applied; the open proposal is sent again instead, unchanged at 2.
    const stillOpen = next(bea.socket, 'game:damage_proposed');
    bea.say(`game:${command}`, { finalDamage: 2, counterDamage: 9, defenderHeal: 9 });
    expect(await stillOpen, `${command}, sent before the poison was seen`).toMatchObject({ amount: 2 });
  }
  // After a second on the service's clock, Bea's commands count for the poison too. Cancelling it
  // opens the last proposal, the 5 against Ada.
  table.pass(SECOND_MS);
  const theirs = next(ada.socket, 'game:damage_proposed');
  bea.say('game:cancel_proposal');
  expect(await theirs).toMatchObject({ amount: 5, defenderId: ada.id });
  table.pass(SECOND_MS);
  ada.say('game:resolve_damage', { finalDamage: 5, counterDamage: 0, defenderHeal: 0 });
  // 20 minus 1 counter damage minus 5 gives 14. Bea lost just the 4 of the first proposal, which
  // leaves 16: neither the cancelled 2 nor the answers sent too early were applied.
  await until(() => seat(ada)?.health === 14);
  expect(seat(bea)?.health).toBe(16);
});

test("a muted player can use the game's own names, but no others", async () => {
  const table = await atTheTable();
  const { ada, bea, service } = table;
  await begin(table);
  service.use(bans).add(ada.player, { scope: 'CHAT', reason: 'Rude', expiresAt: null });
  const heard: string[] = [];
  bea.socket.onAny((...event) => heard.push(JSON.stringify(event)));
  function act(name: string): void {
    ada.say('game:apply_status', { targetId: bea.id, definitionId: 'one', name, stacks: 1 });
    ada.say('game:activate_ability', { abilityName: name, abilityType: '' });
    ada.say('game:trigger_animation', { animation: { type: 'ability', data: { abilityName: name } } });
    ada.say('game:propose_damage', { targetId: bea.id, amount: 1, type: 'normal', word: name });
    ada.say('game:send_back_proposal', { reason: name });
  }
  const refused = next(ada.socket, 'game:chat_error');
  act('LOSER');
  expect(await refused).toEqual({ error: 'You are muted.' });
  act('Stun');
  // One event for each of the five commands. States are left out of the count, as they may repeat
  // the name, but the check for the other name below covers them too.
  await expect
    .poll(() => heard.filter((event) => event.includes('Stun') && !event.includes('game:state')))
    .toHaveLength(5);
  expect(heard.join()).not.toContain('LOSER');
});

test('a player who is banned during a match is disconnected and marked as banned for the others', async () => {
  const { ada, bea, seat, until, service } = await atTheTable();
  const ban = { scope: 'ACCOUNT', reason: 'Threats' };
  const gone = next(ada.socket, 'disconnect');
  await signInAs(service, 'WardenHollis').call(`POST /api/admin/players/${ada.id}/ban`, ban);
  await gone;
  await until(() => seat(ada)?.isBanned);
  expect(seat(bea)?.isBanned).toBeFalsy();
});

test('a card game has trackers, a roll-off and a declared result', async () => {
  const table = await atTheTable('MTG', 'standard');
  const { ada, bea, seat, state, until, pass } = table;
  await begin(table);
  expect(state().trackers).toEqual({ [ada.id]: { life: 20 }, [bea.id]: { life: 20 } });
  expect(state().currentPhase).toBe('');
  // Plain objects inherit a `constructor`, so a simple lookup would take it for an existing
  // tracker. It must not be added.
  ada.say('game:tracker_set', { targetId: bea.id, tracker: 'constructor', value: 1 });
  ada.say('game:tracker_set', { targetId: bea.id, tracker: 'life', value: -3.5 });
  await until(({ trackers }) => trackers?.[bea.id]?.life === 0);
  expect(Object.keys(state().trackers?.[bea.id] ?? {})).toEqual(['life']);
  // Watchers see the score as `health`, but in card games it eliminates nobody.
  expect(seat(bea)).toMatchObject({ health: 0, isEliminated: false });

  ada.say('game:rolloff_start', { method: 'rps' });
  await next(bea.socket, 'game:rolloff_started');
  const tie = next(ada.socket, 'game:rolloff_tie');
  for (const one of [ada, bea]) one.say('game:rolloff_submit', { value: 'rock' });
  await tie;
  ada.say('game:rolloff_submit', { value: 'scissors' });
  // After the tie both choose again. Ada's choice has to be in before Bea's messages, which come
  // over another socket.
  await until(({ rolloff }) => rolloff?.submissions.includes(ada.id));
  // A new start must not replace the open roll-off, or Ada's scissors would be lost. Bea's rock
  // beats them.
  bea.say('game:rolloff_start', { method: 'coin' });
  bea.say('game:rolloff_submit', { value: 'rock' });
  await until(({ rolloff }) => rolloff?.result?.winnerId === bea.id);

  const rejected = next(ada.socket, 'game:result_rejected');
  const declared = next(bea.socket, 'game:result_declared');
  ada.say('game:declare_result', { result: 'win' });
  ada.say('game:confirm_result', { accepted: true });
  await declared;
  bea.say('game:confirm_result', { accepted: false });
  await rejected;
  expect(state().isFinished).toBe(false);

  bea.socket.disconnect();
  await until(() => !seat(bea)?.isConnected);
  ada.say('game:declare_result', { result: 'loss' });
  await expect.poll(() => table.service.use(matches).matchAt(ROOM)?.declaration?.result).toBe('loss');
  // The time limit for the answer doesn't run while the opponent is disconnected.
  pass(2 * MINUTE_MS);
  expect(state().isFinished).toBe(false);
  const asked = next(bea.socket, 'game:result_declared');
  bea.socket.connect();
  bea.say('game:join');
  await asked;
  // The limit runs from when Bea is asked again. She gives no answer, so after 62 seconds Ada's
  // declaration holds, and as it was a loss, Bea wins.
  pass(62 * SECOND_MS);
  expect(state()).toMatchObject({ isFinished: true, winnerId: bea.id });
});

test('a chat message shows previews of what it shares, and is limited in length', async () => {
  const { ada, bea } = await atTheTable('MTG', 'standard');
  const told = next(bea.socket, 'game:chat');
  ada.say('game:chat', { text: `${'a'.repeat(400)} <share:scrollwick:home> <share:shop:gone>` });
  // `toMatchObject` also compares the length of arrays, so the second share, which has no preview,
  // must not leave an entry.
  expect(await told).toMatchObject({
    senderId: ada.id,
    meta: { shares: [{ kind: 'scrollwick', id: 'home', title: 'All rules' }] },
  });
  const refused = next(ada.socket, 'game:chat_error');
  ada.say('game:chat', { text: 'a'.repeat(501) });
  expect(await refused).toEqual({ error: 'Messages have at most 500 characters.' });
});

test('a disconnected player has three minutes to return, and then finds all open questions', async () => {
  const table = await atTheTable();
  const { ada, bea, state, until, pass } = table;
  await begin(table);
  ada.say('game:propose_damage', { targetId: bea.id, amount: 4, type: 'normal', word: 'DMG' });
  await next(bea.socket, 'game:damage_proposed');
  ada.say('game:chat', { text: 'Mind the cat.' });
  const said = await next(bea.socket, 'game:chat');
  bea.socket.disconnect();
  expect(await next(ada.socket, 'game:disconnect_timer')).toEqual({ playerName: 'MarloTinderbox' });
  expect((await bea.call('GET /api/me/live-game')).body.game).toMatchObject({
    roomCode: ROOM,
    connected: false,
  });
  pass(2 * MINUTE_MS);
  const stillOpen = next(bea.socket, 'game:damage_proposed');
  const saidAgain = next(bea.socket, 'game:chat');
  bea.socket.connect();
  bea.say('game:join');
  expect(await saidAgain).toEqual(said);
  expect(await stillOpen).toMatchObject({ amount: 4 });
  // Four minutes since Bea left, more than the three allowed, so her return must have stopped the
  // countdown.
  pass(2 * MINUTE_MS);
  expect(state().isFinished).toBe(false);

  // When both players are disconnected, the first to return is told that the other one is missing.
  for (const one of [ada, bea]) one.socket.disconnect();
  await until(({ players }) => players.every(({ isConnected }) => !isConnected));
  pass(2 * MINUTE_MS);
  const toldOfBea = next(ada.socket, 'game:disconnect_timer');
  ada.socket.connect();
  ada.say('game:join');
  expect(await toldOfBea).toEqual({ playerName: 'MarloTinderbox' });
  // Bea's time starts over when Ada returns: four minutes after both left, the match is still
  // open, and it ends two minutes later, past the three minutes counted from Ada's return.
  pass(2 * MINUTE_MS);
  expect(state().isFinished).toBe(false);
  pass(2 * MINUTE_MS);
  await until(({ isFinished }) => isFinished);
  expect(state().winnerId).toBe(ada.id);
});

test("a player who has left doesn't count for a rematch until they return", async () => {
  const table = await atTheTable();
  const { ada, bea, until, service } = table;
  await begin(table);
  ada.say('game:declare_result', { result: 'loss' });
  await next(bea.socket, 'game:result_declared');
  bea.say('game:confirm_result', { accepted: true });
  await until(({ isFinished }) => isFinished);
  ada.say('game:request_rematch');
  expect(await next(bea.socket, 'game:rematch_requested')).toMatchObject({ accepted: [ada.id] });
  // Leaving takes back Ada's request, so Bea's alone doesn't open a new room. Later Ada doesn't
  // have to ask again: joining is enough.
  ada.socket.disconnect();
  expect(await next(bea.socket, 'game:rematch_requested')).toMatchObject({ accepted: [] });
  bea.say('game:request_rematch');
  expect(await next(bea.socket, 'game:rematch_requested')).toMatchObject({ accepted: [bea.id] });
  expect(service.use(matches).matchAt(ROOM)?.nextRoom).toBe('');

  const again = next(bea.socket, 'game:rematch_ready');
  ada.socket.connect();
  ada.say('game:join');
  await again;
});

test("a reconnecting client doesn't take the seat back from the window in which its player went on", async () => {
  const { ada, bea, service } = await atTheTable();
  const sit = async (socket: Socket) => {
    // A join ends in either event. The error carries a code, while the cancelled proposal, sent
    // here on admission, carries nothing, so undefined means that the socket has the seat.
    const told = Promise.race([next(socket, 'game:error'), next(socket, 'game:proposal_cancelled')]);
    socket.emit('game:join', { roomCode: ROOM });
    return await told;
  };
  const comeBack = async (socket: Socket) => {
    socket.disconnect().connect();
    return await sit(socket);
  };
  const { token } = signInAs(service, 'JuniperVale');
  // Reconnecting must work even if the service hasn't noticed yet that the old socket is dead.
  const back: Socket = await connectToGames(service, token);
  // `pid` names Ada's first socket, which is still connected. With it the new socket counts as the
  // same client coming back and gets the seat.
  back.auth = { token, pid: ada.socket.id };
  expect(await comeBack(back)).toBeUndefined();
  back.disconnect();
  expect(await comeBack(ada.socket)).toBeUndefined();

  const other: Socket = await connectToGames(service, token);
  ada.socket.disconnect();
  expect(await sit(other)).toBeUndefined();
  // The other window joined while the seat was free and still holds it, so the older client is
  // refused. The ping then shows that the other window kept its seat.
  expect(await comeBack(ada.socket)).toMatchObject({ code: 'SEAT_TAKEN' });
  other.emit('game:ping', { roomCode: ROOM });
  await next(bea.socket, 'game:ping');
  other.disconnect();
  // The service must have noticed that the seat is free, or the last attempt could be refused like
  // the one before.
  await next(bea.socket, 'game:player_disconnected');
  expect(await comeBack(ada.socket)).toBeUndefined();
});

test("a player who leaves instead of confirming their elimination loses when they don't return", async () => {
  const table = await atTheTable();
  const { ada, bea, state, until, pass } = table;
  await begin(table);
  ada.say('game:propose_damage', { targetId: bea.id, amount: 20, type: 'normal', word: 'BOOM' });
  await next(bea.socket, 'game:damage_proposed');
  bea.say('game:resolve_damage', { finalDamage: 20, counterDamage: 0, defenderHeal: 0 });
  await next(ada.socket, 'game:elimination_pending');
  const waiting = next(ada.socket, 'game:elimination_pending');
  bea.socket.disconnect();
  // Bea's leaving asks the question again without `expiresAt`: her time to confirm stands still
  // while she is away, and the time to return runs instead.
  expect(await waiting).not.toHaveProperty('expiresAt');
  pass(2 * MINUTE_MS);
  const askedAgain = next(bea.socket, 'game:elimination_pending');
  bea.socket.connect();
  bea.say('game:join');
  expect(await askedAgain).toHaveProperty('expiresAt');
  bea.socket.disconnect();
  await next(ada.socket, 'game:disconnect_timer');
  // Longer than the three minutes to return. Bea's health is already at zero and she never
  // confirmed, yet the result counts as confirmed.
  pass(4 * MINUTE_MS);
  await until(({ isFinished }) => isFinished);
  expect(state()).toMatchObject({ winnerId: ada.id, resultStatus: 'confirmed' });
});

test('nobody wins when both players have left for other tables', async () => {
  const table = await atTheTable();
  const { ada, bea, state, until, pass, service } = table;
  await begin(table);
  const elsewhere = ['ATTIC1', 'CELLAR'].map((code, index) => {
    const one = [ada, bea][index] ?? ada;
    const rival = signInAs(service, index === 0 ? 'WardenHollis' : 'LastCallLou').player;
    service.use(gameRooms).open({ code, players: [one.player, rival], terms: {} });
    return { code, one };
  });
  for (const { code, one } of elsewhere) {
    one.socket.disconnect().connect();
    one.socket.emit('game:join', { roomCode: code });
  }
  await until(({ players }) => players.every(({ isConnected }) => !isConnected));
  pass(4 * MINUTE_MS);
  await until(({ isFinished }) => isFinished);
  expect(state()).toMatchObject({ winnerId: null, resultStatus: 'unconfirmed' });
});

test('a computer without evidence does not close a request when another one has announced frames', async () => {
  const { ada, state, service } = await atTheTable();
  const { dbGameId = '' } = state();
  // Values that aren't hashes must not be stored.
  for (const sha256 of ['ab'.repeat(10_000), 'ab'.repeat(32)]) {
    ada.say('game:capture_receipt', { seq: 0, sha256, capturedAt: 1 });
  }
  const receipts = () => service.use(matchEvidence).of(dbGameId).receipts;
  // The first value has 20,000 characters and the second 64, the length of a hash. Both go over
  // one socket, so once the second is stored, the first has been turned down.
  await expect.poll(receipts).toMatchObject([{ sha256: 'ab'.repeat(32) }]);
  const request = service.use(evidenceRequests).open(ada.player, dbGameId);
  await ada.call(`POST /api/evidence-requests/${request.id}/unavailable`);
  // A frame was announced, so a device that doesn't have it can't settle the request for the
  // others.
  expect(request.status).toBe('requested');
});

test('a report later in the match requests the frames that were captured after an earlier upload', async () => {
  const { ada, state, service } = await atTheTable();
  const { dbGameId = '' } = state();
  const { open } = service.use(evidenceRequests);
  const announce = async (seq: number) => {
    ada.say('game:capture_receipt', { seq, sha256: 'ab'.repeat(32), capturedAt: 1 });
    // Frames must be announced in order from 0, because the number of receipts is taken to be
    // `seq` plus one. The same hash under another `seq` counts as another receipt.
    await expect.poll(() => service.use(matchEvidence).of(dbGameId).receipts.length).toBe(seq + 1);
  };
  const preamble = [new Uint8Array(8), new Uint8Array(32), new Uint8Array(12)] as const;
  const bundle = encodeBundle(dbGameId, [encodeFrameEnvelope(...preamble, new Uint8Array(32))]);
  const form = new FormData();
  form.set('chunk', new Blob([bundle]), 'chunk');
  const query = `index=0&count=1&size=${bundle.length}&sha256=${await sha256Hex(bundle)}`;

  await announce(0);
  const first = open(ada.player, dbGameId);
  await ada.call(`POST /api/evidence-requests/${first.id}/upload-chunk?${query}`, form);
  expect(open(ada.player, dbGameId).status).toBe('uploaded');

  await announce(1);
  // The receipt for frame 1 is newer than the upload, so frames are requested once more.
  const later = open(ada.player, dbGameId);
  expect(later.status).toBe('requested');
  // Without newer frames on the device, the earlier ones are better than none.
  await ada.call(`POST /api/evidence-requests/${later.id}/unavailable`);
  expect(later).toMatchObject({ status: 'uploaded', frameCount: 1 });
});
