/*
 * Drives the game store through a fake connection: `tell` plays the events of the service, and
 * `sent` collects what the store emits. Each test starts as ada in the room HEARTH, with a state
 * received and `sent` emptied, so that it sees only its own messages. Time is faked too, and moves
 * only when a test advances it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeConnection } from '../../core/testing/fake-connection';
import { useGameStore } from './game-store';

vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));

const { getState } = useGameStore;
const { sent, tell } = fakeConnection;
const seat = (id: string) => ({ id, displayName: id.toUpperCase() });
const STATE = { roomCode: 'HEARTH', players: [seat('ada'), seat('bea')], hostId: 'ada' };

beforeEach(() => {
  vi.useFakeTimers();
  fakeConnection.setConnected(true);
  // The store is shared by all tests, so leaving clears the room of the previous one.
  // `timerLastUsedAt` outlives this.
  getState().leaveGame();
  getState().joinGame('HEARTH', 'ada');
  tell('game:state', STATE);
  // Emptied in place, because `sent` was taken from the fake once and has to remain the same
  // array.
  sent.length = 0;
});

test('a reconnect joins the room exactly once, and not at all after an error', () => {
  // A second join while in the room has to replace the listeners of the first, otherwise the
  // reconnect below would send 'game:join' twice.
  getState().joinGame('HEARTH', 'ada');
  sent.length = 0;
  fakeConnection.setConnected(false);
  expect(getState().isConnected).toBe(false);
  fakeConnection.setConnected(true);
  expect(sent).toEqual([['game:join', { roomCode: 'HEARTH', playerId: 'ada' }]]);

  tell('game:error', { code: 'SEAT_TAKEN', message: 'You went on elsewhere.' });
  fakeConnection.setConnected(false);
  fakeConnection.setConnected(true);
  // Still the message of the first reconnect: with `error` set, the second one doesn't join.
  expect(sent).toHaveLength(1);
});

const chat = () => getState().chatMessages.map(({ text }) => text);

test('repeated chat messages are listed once', () => {
  const lines = ['First', 'Second'].map((text) => ({ id: text, text }));
  for (const line of [...lines, ...lines]) tell('game:chat', line);
  expect(chat()).toEqual(['First', 'Second']);
});

test('fields missing in a new state keep their value, and cleared ones are cleared', () => {
  tell('game:state', { ...STATE, trackers: { ada: { life: 7 } }, rolloff: { method: 'd20' } });
  // This state has neither `trackers` nor `rolloff`, unlike the last one below, which has them
  // empty and null.
  tell('game:state', STATE);
  expect(getState()).toMatchObject({ trackers: { ada: { life: 7 } }, rolloff: { method: 'd20' } });
  tell('game:state', { ...STATE, trackers: {}, rolloff: null });
  expect(getState()).toMatchObject({ trackers: {}, rolloff: null });
});

test.each([
  [undefined, 'DICE_THRONE'],
  ['MTG', 'MTG'],
  ['A_NEWER_GAME', 'OTHER'],
])('game type %s is read as %s', (gameType, played) => {
  tell('game:state', { ...STATE, gameType });
  expect(getState().gameState?.gameType).toBe(played);
});

test('a checklist error is kept until the setup is over and doesn’t count as a room error', () => {
  tell('game:error', { code: 'pregame_camera_checklist', message: 'The dice tray is missing.' });
  tell('game:state', { ...STATE, pregame: { phase: 'setup' } });
  expect(getState()).toMatchObject({ pregameChecklistError: 'The dice tray is missing.', error: null });
  tell('game:state', { ...STATE, pregame: { phase: 'announcement' } });
  expect(getState().pregameChecklistError).toBeNull();
});

test('a new ping isn’t removed by the timeout of the previous one', () => {
  tell('game:ping', { from: 'bea', fromName: 'BEA', timestamp: 1 });
  vi.advanceTimersByTime(2000);
  tell('game:ping', { from: 'bea', fromName: 'BEA', timestamp: 2 });
  vi.advanceTimersByTime(2000);
  // Now at 4000 ms. The timeout of the first ping fired at 3000 and found timestamp 2 instead of
  // its own 1; that of the second is due at 5000.
  expect(getState().incomingPing?.timestamp).toBe(2);
  vi.advanceTimersByTime(1000);
  expect(getState().incomingPing).toBeNull();
});

test('the cooldown of the timer continues after leaving the room', () => {
  getState().startTimer();
  getState().leaveGame();
  getState().joinGame('HEARTH', 'ada');
  tell('game:state', STATE);
  getState().startTimer();
  expect(sent.filter(([event]) => event === 'game:start_timer')).toHaveLength(1);
});

test('trackers change at once and are clamped', () => {
  getState().setTracker('bea', 'life', 1234567.9);
  expect(getState().trackers).toEqual({ bea: { life: 999_999 } });
  expect(sent).toEqual([
    [
      'game:tracker_set',
      { roomCode: 'HEARTH', playerId: 'ada', targetId: 'bea', tracker: 'life', value: 999_999 },
    ],
  ]);
});

test('the end of the match is stored, and disconnects appear in the chat', () => {
  tell('game:finished', { winnerId: 'bea' });
  expect(getState().gameState).toMatchObject({ isFinished: true, winnerId: 'bea' });
  tell('game:rematch_ready', { roomCode: 'ATTIC' });
  // Nobody has requested a rematch, so there is no status that could become ready.
  expect(getState().rematchStatus).toBeNull();
  tell('game:player_disconnected', { playerId: 'ada' });
  tell('game:player_disconnected', { playerId: 'bea' });
  // The player's own disconnect adds no line.
  expect(chat()).toEqual(['BEA disconnected']);
});
