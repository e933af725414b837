/*
 * Drives the live tournament store without any page. Events are told through the fake connection,
 * actions are called on the store, and the checks look at its state, the stored code, the sent
 * commands and the local media store. Before each test Ada is signed in, connected and has asked
 * to join, but no state has arrived, so tests call `hold` when they need a running tournament. The
 * stored code outlives the state on a reload, and rejoining depends on it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { LiveTournament } from '#shared/api/live-tournament-events';
import { useLiveGameStore } from '../../core/live-game/live-game-store';
import { beginSession, endSession } from '../../core/session/session';
import { fakeConnection } from '../../core/testing/fake-connection';
import { useLocalMedia } from '../../media/peer/local-media';
import { useLiveTournamentStore } from './live-tournament-store';

vi.mock('../../core/realtime/service-connection', async () => {
  const { fakeServiceConnection } = await import('../../core/testing/fake-connection');
  return fakeServiceConnection;
});

const { sent, tell, setConnected } = fakeConnection;
/**
 * This is the getter itself, not a state. Each `store()` reads the current state, whereas a result
 * kept in a variable would show old values after the next event.
 */
const store = useLiveTournamentStore.getState;
const match = (id: string, player1Id: string, player2Id: string) => ({ id, round: 1, player1Id, player2Id });
const TOURNAMENT = {
  code: 'AB12CD',
  hostId: 'host',
  status: 'MATCH_ACTIVE',
  bracket: [match('m1', 'ada', 'bea'), match('m2', 'cy', 'dee')],
  activeMatchIds: ['m1', 'm2'],
  participants: [{ playerId: 'ada' }, { playerId: 'bea' }],
};
/**
 * Builds each state from the same base, so whatever an earlier call added is absent from the next
 * one unless it is passed again. Several tests use this to tell a state with a field missing.
 */
const hold = (changes: object = {}) => tell('tournament:state', { ...TOURNAMENT, ...changes });
const isCut = () => useLocalMedia.getState().isFeedCut;

beforeEach(() => {
  beginSession({ token: 'token', playerId: 'ada', remember: false });
  store().connect();
  setConnected(true);
  store().joinTournament({ code: 'AB12CD', playerId: 'ada', displayName: 'Ada', characterPool: [] });
  // Drops the commands of connecting and joining, so a test sees only those it causes.
  sent.length = 0;
});

test("if the service isn't ready, rejoining is tried again with growing delays and then given up", () => {
  vi.useFakeTimers();
  hold();
  const notReady = () => tell('tournament:error', { code: 'NOT_READY', message: 'Wait' });
  // Each round is refused twice, yet only one rejoin follows, exactly when the delay is over. The
  // delay doubles up to 8 seconds and then stays there.
  for (const delay of [1000, 2000, 4000, 8000, 8000]) {
    notReady();
    notReady();
    vi.advanceTimersByTime(delay - 1);
    expect(sent).toEqual([]);
    vi.advanceTimersByTime(1);
    expect(sent.splice(0)).toEqual([['tournament:rejoin', { code: 'AB12CD' }]]);
  }
  // After five tries another refusal starts no timer, so a service that stays unready isn't asked
  // forever.
  notReady();
  vi.advanceTimersByTime(60_000);
  expect(sent).toEqual([]);
  // A state that arrives after a refusal is the answer that was wanted, so nothing is left to
  // repeat.
  notReady();
  hold();
  vi.advanceTimersByTime(60_000);
  expect(sent).toEqual([]);
  vi.useRealTimers();
});

test('the room of a match is kept while it is running', () => {
  hold();
  tell('tournament:match_ready', { matchId: 'm1', opponentName: 'Bea' });
  store().approveMatch('ada', 'm1', 'monk');
  // Another match ends while Ada is waiting for Bea.
  tell('tournament:match_ended', { matchId: 'm2' });
  expect(store().isApprovedForMatch).toBe(true);
  tell('tournament:match_started', { matchId: 'm1', roomCode: 'TAB12CDR1M1' });
  store().enterMatch('m1');
  // Entering closes the question but keeps the room, which the player needs to find their way back
  // to the table.
  expect(store()).toMatchObject({ matchReadyNotification: null, matchRoomCodes: { m1: 'TAB12CDR1M1' } });

  // The spy has to be in place before the match ends, because the store asks for the player's
  // current game during that event.
  const lookForMatch = vi.spyOn(useLiveGameStore.getState(), 'refresh');
  tell('tournament:match_ended', { matchId: 'm1' });
  expect(lookForMatch).toHaveBeenCalledOnce();
  expect(store()).toMatchObject({ enteredMatchId: null, isApprovedForMatch: false, matchRoomCodes: {} });
});

// The second row tells no end at all. The store has to notice from the completed match in the next
// state that its question is outdated.
test.each([
  ['was announced', () => tell('tournament:match_ended', { matchId: 'm1' })],
  [
    'was missed in an outage',
    () => hold({ bracket: [{ ...match('m1', 'ada', 'bea'), status: 'COMPLETED' }], activeMatchIds: [] }),
  ],
])("a player isn't called to a match that is over, if its end %s", (_, end) => {
  hold();
  tell('tournament:match_ready', { matchId: 'm1', opponentName: 'Bea' });
  end();
  expect(store().matchReadyNotification).toBeNull();
});

test('after a reload the player rejoins their tournament', () => {
  hold();
  // Read before the session ends and put back afterwards. This imitates a reload, where the
  // browser's storage survives but the store starts empty.
  const code = localStorage.getItem('qlmr.tournament.code');
  endSession();
  localStorage.setItem('qlmr.tournament.code', code ?? '');
  beginSession({ token: 'token', playerId: 'host', remember: false });
  store().connect();
  setConnected(true);
  expect(sent).toEqual([['tournament:rejoin', { code: 'AB12CD' }]]);
  hold();
  expect(store().isHost()).toBe(true);

  // The player left it on another device, so no error is shown.
  endSession();
  localStorage.setItem('qlmr.tournament.code', code ?? '');
  beginSession({ token: 'token', playerId: 'host', remember: false });
  store().connect();
  setConnected(true);
  tell('tournament:error', { code: 'NOT_FOUND', message: 'Gone' });
  // The same answer does show "Gone" when a tournament was already on screen, as a test below
  // checks. Here none had been told since the reload.
  expect(store().error).toBeNull();
  expect(localStorage.getItem('qlmr.tournament.code')).toBeNull();
});

test("a player is asked once about a match that is only known from the tournament's state", () => {
  const pending = [{ ...match('m1', 'ada', 'bea'), status: 'PENDING' }];
  const participants = [{ playerId: 'bea', displayName: 'Bea', characterPool: ['monk'] }];
  hold({ bracket: pending, participants });
  // Nothing but the state provides this notice. The name and character come from Bea's entry among
  // the participants.
  const notice = { matchId: 'm1', round: 1, opponentName: 'Bea', opponentCharacter: 'monk' };
  expect(store().matchReadyNotification).toEqual(notice);
  store().dismissMatchNotification();
  // The same pending match is told again after the player has put it off. States arrive often, so
  // asking each time would be a nuisance, and only `askAboutMatch` brings the question back.
  hold({ bracket: pending, participants });
  expect(store().matchReadyNotification).toBeNull();
  store().askAboutMatch();
  store().approveMatch('ada', 'm1', 'monk');
  // `tournament:match_started` was missed because the connection was lost.
  hold({ bracket: [{ ...match('m1', 'ada', 'bea'), status: 'ACTIVE', roomCode: 'TAB12CDR1M1' }] });
  // The room code comes from the bracket, and the approval given earlier still stands, so the
  // match can open as if the event had arrived.
  expect(store()).toMatchObject({ isApprovedForMatch: true, matchRoomCodes: { m1: 'TAB12CDR1M1' } });
});

test('a window in which the player didn\'t click on "Ready!" doesn\'t open the match', () => {
  hold();
  tell('tournament:match_ready', { matchId: 'm1', opponentName: 'Bea' });
  tell('tournament:match_started', { matchId: 'm1', roomCode: 'TAB12CDR1M1' });
  expect(store().isApprovedForMatch).toBe(false);
});

test('a new tournament with the same code and match ids starts without the state of the previous one', () => {
  hold({ chatMessages: [{ id: 'c1', text: 'Hello' }], prize: 'A cup' });
  tell('tournament:match_ready', { matchId: 'm1' });
  store().approveMatch('ada', 'm1', 'monk');
  // This state carries no messages, which doesn't mean that there are none. Those already known
  // are kept.
  hold();
  expect(store().tournament).toMatchObject({ chatMessages: [{ id: 'c1' }] });
  // The code is unchanged, so it can't tell the two tournaments apart. A running one that is
  // suddenly back in the lobby counts as new, and messages and match state are dropped.
  hold({ status: 'LOBBY', bracket: [], activeMatchIds: [], prize: 'A cup' });
  expect(store()).toMatchObject({ isApprovedForMatch: false, matchReadyNotification: null });
  expect(store().tournament?.chatMessages).toBeUndefined();
  // Fields that this version doesn't know are kept.
  expect(store().tournament).toHaveProperty('prize', 'A cup');
});

test('messages are stored once, up to a maximum number', () => {
  // There is no tournament to attach this message to, so it must vanish and not turn up in the
  // count below.
  tell('tournament:chat', { id: 'early', text: 'Nobody is there' });
  hold();
  // Sends 201 messages, each twice. Repeats are recognized by their id, and the oldest is dropped
  // at the limit, which leaves 200 starting with '1'. The chat of a match keeps 50.
  for (let count = 0; count <= 200; count += 1) {
    for (const _ of ['once', 'twice']) tell('tournament:chat', { id: `${count}`, text: 'Hello' });
    tell('tournament:match_chat', { matchId: 'm1', text: `${count}` });
  }
  tell('tournament:match_chat', { text: 'Of no match' });
  const { chatMessages = [] } = store().tournament ?? {};
  expect([chatMessages.length, chatMessages[0]?.id]).toEqual([200, '1']);
  expect(store().matchChats.m1?.map(({ text }) => text)).toHaveLength(50);
});

// The first two events come without a value, so the text must not depend on one. In all three
// cases the code is forgotten too, or the next connection would try to rejoin.
test.each([
  ['cancelled', undefined, 'Tournament cancelled: Unknown'],
  ['kicked', undefined, 'You have been removed from the tournament.'],
  ['error', { code: 'NOT_FOUND', message: 'Gone' }, 'Gone'],
])('when the tournament ends for the player (%s), the error says why', (event, value, error) => {
  hold();
  tell(`tournament:${event}`, value);
  expect(store()).toMatchObject({ tournament: null, error });
  expect(localStorage.getItem('qlmr.tournament.code')).toBeNull();
});

test.each([
  ['the match ends', () => tell('tournament:match_ended', { matchId: 'm1' })],
  ['the player leaves', () => store().leaveTournament('ada')],
  ['the tournament is called off', () => tell('tournament:cancelled')],
  ['the player signs out', endSession],
])("a player's feed stays hidden until %s", (_, end) => {
  // The cut can come from the state's list as well as from its own event. A following state
  // without the list lifts it again.
  hold({ cutPlayers: ['ada'] });
  expect(isCut()).toBe(true);
  hold();
  expect(isCut()).toBe(false);
  // Without an active match there is nothing to hide the feed from, and no end of a match would
  // ever bring it back.
  hold({ activeMatchIds: [] });
  tell('tournament:feed_cut');
  expect(isCut()).toBe(false);
  hold();
  tell('tournament:feed_cut');
  expect(isCut()).toBe(true);
  end();
  expect(isCut()).toBe(false);
});

test("the clock follows the service's time, and is only requested while there is a connection", () => {
  vi.useFakeTimers({ now: 5000 });
  store().refreshClock('AB12CD');
  // The third element is the callback through which the service answers this command.
  const answer = sent.at(-1)?.[2] as (value: unknown) => void;
  const clock = {
    mode: 'builtin',
    durationSec: 60,
    startedAt: 1000,
    pausedRemainingSec: null,
    extraTurns: 0,
  };
  const told = { code: 'AB12CD', clock, extraTurnsRule: { kind: 'equal_turns' }, serverNow: 9000 };
  // No answer, one without `ok` and one with a false `ok` all leave the clock untouched, even if
  // they contain clock data.
  for (const refused of [null, told, { ok: false, ...told }]) answer(refused);
  expect(store().roundClock).toBeNull();
  // The service says 9000 while this device is at 5000, so the offset is 4000 ms. `ok` itself
  // isn't stored, which the exact comparison after `hold` would reveal.
  answer({ ok: true, ...told });
  expect(store()).toMatchObject({ roundClock: told, clockOffsetMs: 4000 });
  hold();
  expect(store().roundClock).toEqual(told);

  sent.length = 0;
  setConnected(false);
  store().refreshClock('AB12CD');
  expect(sent).toEqual([]);
  vi.useRealTimers();
});

/**
 * Round 3 has been reached and nobody is playing. Each row adds what decides the rest: with
 * `swissRounds` of 3 the phase is over, but without that number it can't be known.
 */
const swiss = { format: 'SWISS_TOPCUT', phase: 'SWISS', currentRound: 3, activeMatchIds: [] };
test.each<[string, Partial<LiveTournament>, boolean]>([
  ['all rounds are played', { swissRounds: 3 }, true],
  ['nobody knows how many there are', {}, false],
  ['somebody still plays', { swissRounds: 3, activeMatchIds: ['m1'] }, false],
  ['the top cut has begun', { swissRounds: 3, phase: 'TOP_CUT' }, false],
])('whether the Swiss rounds are over when %s: %j %s', (_, changes, isComplete) => {
  hold({ ...swiss, ...changes });
  expect(store().swissComplete()).toBe(isComplete);
});

test("the player's role and match are known, and reset when the session ends", () => {
  // Ada has asked to join, but without a state there is no host to compare her with.
  expect(store().isHost()).toBe(false);
  hold();
  expect(store().myActiveMatch()?.id).toBe('m1');
  expect(store().isParticipant()).toBe(true);
  endSession();
  // The socket goes as well, so whoever signs in next has to connect anew and can't receive events
  // meant for the previous player.
  expect(store()).toMatchObject({ tournament: null, socket: null, connected: false, myPlayerId: null });
  expect(store().isHost()).toBe(false);
});
