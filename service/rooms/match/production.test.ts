/*
 * Runs the production commands against a test service with real socket clients. backstage signs in
 * a host and two players and opens a room as far as the setup countdown; onStage also begins the
 * match. The tests send commands with say and then wait for an event or poll the match state with
 * until, because a command gives no direct reply. Listeners are registered before their event can
 * arrive, and long waits are replaced by advancing the service's clock.
 */
import type { Socket } from 'socket.io-client';
import { expect, test } from 'vitest';
import type { ReplayMarker, VisualEffect } from '#shared/api/game-events';
import type { GameState } from '#shared/api/game-state';
import { MINUTE_MS } from '#shared/lib/dates';
import { clock } from '../../core/clock';
import { connectToGames, next, signInAs, startTestService } from '../../testing/visitors';
import { gameRooms } from '../game-rooms';
import { matches } from '../matches';

const ROOM = 'STAGE';

/** A room before the match, with two players and a host who doesn't play. */
async function backstage(gameType: 'DICE_THRONE' | 'MTG' = 'DICE_THRONE') {
  const service = await startTestService();
  const [host, ada, bea] = await Promise.all(
    ['WardenHollis', 'JuniperVale', 'MarloTinderbox'].map(async (name) => {
      const { player, token, call } = signInAs(service, name);
      const socket: Socket = await connectToGames(service, token);
      // The host's id is read when a command is sent, after the destructuring above has finished.
      // Calling say inside this map would throw, as host wouldn't be initialised yet.
      const say = (event: string, value: object = {}) =>
        // Every command claims to come from the host, which the service must ignore.
        void socket.emit(event, { roomCode: ROOM, playerId: host?.id, ...value });
      return { id: player.id, player, socket, say, call };
    }),
  );
  // The destructured values may be undefined for the compiler; this check narrows them for the
  // rest of the function.
  if (!host || !ada || !bea) throw new Error('All players must be signed in');
  const settings = { gameType, format: gameType === 'MTG' ? 'standard' : 'bring3ban1', startingHealth: 20 };
  service.use(gameRooms).open({
    code: ROOM,
    players: [ada.player, bea.player],
    host: host.player,
    terms: { settings },
  });
  const state = () => service.use(matches).matchAt(ROOM)?.state as GameState;
  // The comparison is partial for objects, but arrays must have the same length. That is why some
  // expected player lists contain an empty object for a player who doesn't matter.
  const until = (expected: object) => expect.poll(state).toMatchObject(expected);
  // The listeners must exist before anybody joins, or the first state could arrive unnoticed.
  const seated = [host, ada, bea].map(({ socket }) => next(socket, 'game:state'));
  for (const one of [host, ada, bea]) one.say('game:join');
  await Promise.all(seated);
  await until({ pregame: { countdownStarted: true } });
  async function begin(): Promise<void> {
    // Nobody sends game:pregame_ready, so the setup countdown has to run out before the phase is
    // announcement. Until then game:pregame_begin would be ignored.
    service.use(clock).advance(MINUTE_MS);
    ada?.say('game:pregame_begin');
    await until({ pregame: { phase: 'complete' } });
  }
  return { host, ada, bea, state, until, begin, pass: service.use(clock).advance };
}

async function onStage(...game: Parameters<typeof backstage>) {
  const stage = await backstage(...game);
  await stage.begin();
  return stage;
}

test("only a host who isn't playing, and announcers chosen by the host, can control the match", async () => {
  const { host, ada, bea, state, until } = await onStage();
  const commands: [event: string, value?: object][] = [
    ['game:host_set_phase', { phase: 'DISCARD' }],
    ['game:host_set_turn', { activePlayerIndex: 1, turnNumber: 9 }],
    ['game:host_set_health', { targetId: ada.id, health: 1 }],
    ['game:host_set_cp', { targetId: ada.id, cp: 15 }],
    ['game:add_announcer', { announcerId: bea.id }],
    ['game:mark_replay', { label: 'Mine' }],
  ];
  // state returns the live object, so without a copy the later comparison would compare it with
  // itself.
  const before = structuredClone(state());
  const got: string[] = [];
  bea.socket.onAny((event) => got.push(event));
  for (const [event, value] of commands) bea.say(event, value);
  bea.say('game:host_get_log');
  bea.say('game:get_markers');
  // Sent last on the same socket: once ada receives the ping, the service has got past the refused
  // commands before it. Without this the check could run too early and pass for the wrong reason.
  bea.say('game:ping');
  await next(ada.socket, 'game:ping');
  expect({ ...state(), pregame: null }).toEqual({ ...before, pregame: null });
  // State updates may arrive, but no log, markers or error in answer to the refused commands.
  expect(got.filter((event) => event !== 'game:state')).toEqual([]);

  // This id has no seat in the match, so it must not appear in the list, which is compared in full
  // below.
  host.say('game:add_announcer', { announcerId: 'nobody' });
  host.say('game:add_announcer', { announcerId: bea.id });
  await until({ announcerIds: [bea.id] });
  bea.say('game:host_set_phase', { phase: 'DISCARD' });
  // An announcer may change the phase but not the list of announcers, as that is left to the host.
  bea.say('game:remove_announcer', { announcerId: bea.id });
  await until({ currentPhase: 'DISCARD', announcerIds: [bea.id] });
});

test("the host's changes stay within the rules, and the log shows who made them", async () => {
  const { host, ada, bea, state, until } = await onStage();
  // Cut to 500, then limited to 30. Starting from 20, the log therefore shows a heal of 10 and not
  // of 480.
  host.say('game:host_set_health', { targetId: ada.id, health: 500.7 });
  host.say('game:host_set_cp', { targetId: ada.id, cp: -4 });
  // Both values are moved into range: seat 7 becomes 1, the last of two seats, and turn -2 becomes
  // 1.
  host.say('game:host_set_turn', { activePlayerIndex: 7, turnNumber: -2 });
  // An unknown phase and a health given as text are refused rather than converted, so the phase
  // stays UPKEEP and ada keeps 30.
  host.say('game:host_set_phase', { phase: 'LUNCH' });
  host.say('game:host_set_health', { targetId: ada.id, health: '1' });
  host.say('game:host_set_health', { targetId: bea.id, health: 12 });
  await until({
    activePlayerIndex: 1,
    turnNumber: 1,
    currentPhase: 'UPKEEP',
    players: [{ health: 30, cp: 0 }, { health: 12 }],
  });
  // Exactly two entries: the refused text value must not leave a third.
  expect(state().healthChangeLog).toMatchObject([
    { type: 'heal', amount: 10, changedByName: 'WardenHollis', healthAfter: 30 },
    { type: 'damage', amount: 8, changedByName: 'WardenHollis', healthAfter: 12 },
  ]);
  const log = next(host.socket, 'game:event_log');
  host.say('game:host_get_log');
  expect(await log).toMatchObject({
    events: expect.arrayContaining([
      expect.objectContaining({ eventType: 'host_override', targetId: bea.id, data: { health: 12 } }),
    ]),
  });

  const asked = next(ada.socket, 'game:elimination_pending');
  host.say('game:host_set_health', { targetId: ada.id, health: 0 });
  expect(await asked).toMatchObject({ eliminatedId: ada.id });
  const settled = next(ada.socket, 'game:elimination_cancelled');
  // Any health above 0 withdraws the open question, so nobody needs to answer it.
  host.say('game:host_set_health', { targetId: ada.id, health: 3 });
  await settled;
});

test('a player with no health before the start is only asked about elimination when the match begins', async () => {
  const { host, ada, until, begin } = await backstage();
  const asked = next(ada.socket, 'game:elimination_pending');
  host.say('game:host_set_health', { targetId: ada.id, health: 0 });
  await until({ players: [{ health: 0 }, {}] });
  // Nobody has been asked yet, so this must not count as an answer.
  host.say('game:confirm_elimination');
  // The question comes from game:pregame_begin, which looks for players without health once the
  // phase is complete.
  await begin();
  expect(await asked).toMatchObject({ eliminatedId: ada.id });
});

test('in a card game the host sets the score, and a restored roll-off starts again without submitted values', async () => {
  const { host, ada, bea, until } = await onStage('MTG');
  host.say('game:host_set_health', { targetId: ada.id, health: 52 });
  // The score is kept in the trackers and not in the player's health, so the maximum health
  // doesn't limit it: 52 stays 52 although the match started at 20.
  await until({ trackers: { [ada.id]: { life: 52 } } });

  ada.say('game:rolloff_start', { method: 'rps' });
  ada.say('game:rolloff_submit', { value: 'rock' });
  await until({ rolloff: { submissions: [ada.id] } });
  const marked = next(host.socket, 'game:replay_markers') as Promise<{ markers: ReplayMarker[] }>;
  // Marked between the two submissions, while the result is still null. This is the case in which
  // momentOf empties the submissions.
  host.say('game:mark_replay', { label: 'Rock' });
  const [marker] = (await marked).markers;
  bea.say('game:rolloff_submit', { value: 'scissors' });
  await until({ rolloff: { result: { winnerId: ada.id } } });
  host.say('game:jump_to_marker', { markerId: marker?.id });
  // Even ada's value, which had been submitted before the marker was set, is gone, so both have to
  // roll again.
  await until({ rolloff: { submissions: [], result: null } });
});

test('jumping to a marker restores the game as it was, even after the match has ended', async () => {
  const { host, ada, bea, until } = await onStage();
  host.say('game:host_set_health', { targetId: bea.id, health: 5 });
  const marked = next(host.socket, 'game:replay_markers') as Promise<{ markers: ReplayMarker[] }>;
  // Without the leading spaces the text has 108 characters. It is cut to 60: the 8 of "Big Roll"
  // and 52 exclamation marks.
  host.say('game:mark_replay', { label: `  Big Roll${'!'.repeat(100)}` });
  const [marker] = (await marked).markers;
  expect(marker).toMatchObject({ label: `Big Roll${'!'.repeat(52)}`, createdBy: host.id, turnNumber: 1 });

  // Changes the turn after the marker, so that the jump has more to restore than health.
  host.say('game:host_set_turn', { activePlayerIndex: 1, turnNumber: 4 });
  host.say('game:host_set_health', { targetId: bea.id, health: 0 });
  await next(bea.socket, 'game:elimination_pending');
  bea.say('game:confirm_elimination');
  await until({ isFinished: true, winnerId: ada.id });
  // A finished match no longer counts as a live game; after the jump it has to be one again.
  expect((await ada.call('GET /api/me/live-game')).body.game).toBeNull();

  host.say('game:jump_to_marker', { markerId: marker?.id });
  // The log has a single entry again, because the change to 0 health came after the marker. The
  // winner isn't part of the saved moment, so resuming the match has to clear it.
  const asMarked = {
    isFinished: false,
    winnerId: null,
    turnNumber: 1,
    activePlayerIndex: 0,
    players: [{ health: 20 }, { health: 5, isEliminated: false }],
    healthChangeLog: [{ healthAfter: 5 }],
  };
  await until(asMarked);
  expect((await ada.call('GET /api/me/live-game')).body.game).toMatchObject({ roomCode: ROOM });
});

test('undoing the end of a match restores the loser with at least one health', async () => {
  const { host, ada, bea, until } = await onStage();
  ada.say('game:start_timer');
  host.say('game:host_set_health', { targetId: bea.id, health: 0 });
  await next(bea.socket, 'game:elimination_pending');
  host.say('game:confirm_elimination');
  await until({ isFinished: true, winnerId: ada.id });
  const marked = next(host.socket, 'game:replay_markers') as Promise<{ markers: ReplayMarker[] }>;
  // This marker saves a finished match in which bea is eliminated with 0 health. It is needed for
  // the second half of the test.
  host.say('game:mark_replay', { label: 'The end' });
  const [marker] = (await marked).markers;
  ada.say('game:request_rematch');
  await next(bea.socket, 'game:rematch_requested');
  // The timer was running when the match ended, and bea's client still shows it.
  const isOver = next(bea.socket, 'game:timer_cancelled');
  host.say('game:host_undo_finish');
  await isOver;
  // Health goes from 0 to 1, since a player brought back with 0 would be up for elimination again.
  await until({ isFinished: false, winnerId: null, players: [{}, { health: 1, isEliminated: false }] });
  expect((await host.call('GET /api/me/live-game')).body.game).toMatchObject({
    roomCode: ROOM,
    reconnectExpiresAt: null,
  });

  // A marker set after the end restores the state, but not the end, which was undone.
  host.say('game:jump_to_marker', { markerId: marker?.id });
  // Before the jump the match already looked as expected below. The new phase shows that the jump,
  // which was sent earlier, has been handled too.
  host.say('game:host_set_phase', { phase: 'DISCARD' });
  await until({
    currentPhase: 'DISCARD',
    isFinished: false,
    players: [{}, { health: 1, isEliminated: false }],
  });

  // The earlier request for a rematch must not count after the next end.
  host.say('game:host_set_health', { targetId: bea.id, health: 0 });
  await next(bea.socket, 'game:elimination_pending');
  host.say('game:confirm_elimination');
  await until({ isFinished: true });
  const asked = next(ada.socket, 'game:rematch_requested');
  bea.say('game:request_rematch');
  // If ada's old request still counted, both ids would be listed here and the rematch would be
  // complete.
  expect(await asked).toEqual({ accepted: [bea.id], total: 2 });
});

test('a player who lost by being disconnected gets time to return when the end is undone', async () => {
  const { host, ada, bea, until, pass } = await onStage();
  const awayForGood = async () => {
    // Long enough for the time to reconnect to run out, which ends the match in ada's favour.
    pass(4 * MINUTE_MS);
    await until({ isFinished: true, winnerId: ada.id });
  };
  host.say('game:mark_replay', { label: 'Before' });
  // The listener is added right after the command without waiting in between, so the answer can't
  // be missed.
  const { markers } = (await next(host.socket, 'game:replay_markers')) as { markers: ReplayMarker[] };
  bea.socket.disconnect();
  // The service must have noticed the lost connection before the clock moves, or there would be no
  // timer yet that could run out.
  await next(ada.socket, 'game:disconnect_timer');
  await awayForGood();
  host.say('game:host_undo_finish');
  await until({ isFinished: false });
  // The match can only end a second time if undoing has given bea, who is still away, a new time
  // limit. The jump to the marker below is checked in the same way.
  await awayForGood();
  host.say('game:jump_to_marker', { markerId: markers[0]?.id });
  await until({ isFinished: false });
  await awayForGood();
});

test('a visual effect is sent to everybody but the player who triggered it, within limits', async () => {
  const { host, ada, bea } = await onStage();
  // A Map keeps the order of insertion, so the expected lists below are for the host, ada and bea,
  // in this order.
  const seen = new Map([host, ada, bea].map(({ id }) => [id, [] as VisualEffect[]]));
  for (const { id, socket } of [host, ada, bea]) {
    socket.on('game:animation', (effect: VisualEffect) => seen.get(id)?.push(effect));
  }
  const effect = (type: string, data: object) => ({ animation: { type, data } });
  // The word is cut to 80 characters and the nested object is left out, while the plain number
  // passes unchanged.
  host.say('game:trigger_animation', effect('damage', { amount: 3, word: 'Z'.repeat(999), extra: { a: 1 } }));
  // An unknown type must reach nobody, so it appears in none of the lists.
  host.say('game:trigger_animation', effect('earthquake', {}));
  const burst = { type: 'damage', data: { amount: 3, word: 'Z'.repeat(80) } };
  const heal = { type: 'heal', data: { amount: 2 } };
  // The host has no seat and receives its own effect as well, unlike ada with the next one.
  await expect.poll(() => [...seen.values()]).toEqual([[burst], [burst], [burst]]);
  ada.say('game:trigger_animation', effect('heal', { amount: 2 }));
  await expect.poll(() => [...seen.values()]).toEqual([[burst, heal], [burst], [burst, heal]]);
});
