/*
 * Tests the chat panel against the real game store, with a fake connection in place of the socket.
 * `tell` plays events of the room, `fakeConnection.sent` shows what went out, and `draft` reads
 * the message field. Each test starts in a fresh game with two players.
 */
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { RULES_LINK_REJECTED } from '#shared/chat/pasted-links';
import { RULES_SITE_ORIGIN } from '#shared/rules/rules-site';
import { fill, press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { render } from '../../core/testing/render';
import { useGameStore } from '../session/game-store';
import { GameChatPanel } from './game-chat-panel';

// Vitest moves this call above the imports, so the store already gets the fake socket when it
// loads.
vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));

const tell = (event: string, value: unknown) => act(() => fakeConnection.tell(event, value));
const draft = () => document.querySelector('input')?.value;

beforeEach(async () => {
  vi.useFakeTimers();
  // The store outlives a single test, so the earlier game is left before the next is joined.
  useGameStore.getState().leaveGame();
  useGameStore.getState().joinGame('HEARTH', 'ada');
  tell('game:state', { roomCode: 'HEARTH', players: [{ id: 'ada' }, { id: 'bea' }] });
  // Drops whatever joining sent, so that a test sees only its own messages.
  fakeConnection.sent.length = 0;
  render(<GameChatPanel />);
  // Let the rule titles load.
  await act(async () => {});
});

test('text that can’t be sent or is refused stays in the field', async () => {
  await fill('Message', `${RULES_SITE_ORIGIN}/#nowhere`);
  await press('Send');
  expect(fakeConnection.sent).toEqual([]);
  expect(draft()).toContain(RULES_SITE_ORIGIN);
  expect(document.querySelector('[role="alert"]')?.textContent).toBe(RULES_LINK_REJECTED);

  await fill('Message', 'Mind the cat.');
  await press('Send');
  expect(draft()).toBe('');
  tell('game:chat_error', { error: 'Slow down a little.' });
  expect(draft()).toBe('Mind the cat.');
});

test('messages lost in an outage return to the field, except those that the room received', async () => {
  const send = async (text: string) => {
    await fill('Message', text);
    await press('Send');
  };
  act(() => fakeConnection.setConnected(true));
  await send('Hello, darn cat!');
  // The echo differs from the text that was sent, so it is matched to the oldest open message.
  // That leaves "Mind the cat." and "She bites." as unheard when the connection drops.
  tell('game:chat', { id: '1', senderId: 'ada', text: 'Hello, **** cat!' });
  await send('Mind the cat.');
  await send('She bites.');
  await fill('Message', 'And');
  act(() => fakeConnection.setConnected(false));
  expect(draft()).toBe('Mind the cat. She bites. And');
  act(() => fakeConnection.setConnected(true));
  // This late echo proves that the room had received the message, so only the other one may stay
  // in the field.
  tell('game:chat', { id: '2', senderId: 'ada', text: 'Mind the cat.' });
  expect(draft()).toBe('She bites. And');
});

test('a long chat renders only its latest messages at first', () => {
  act(() => {
    for (let number = 1; number <= 200; number++)
      fakeConnection.tell('game:chat', { id: `${number}`, text: `Line ${number}` });
    vi.runOnlyPendingTimers();
  });
  expect(document.querySelector('.qlmr-game-chat__message:last-child')?.textContent).toContain('Line 200');
  // The panel starts with 50 messages and adds 50 at a time, so this bound fails as soon as a
  // second batch is drawn.
  expect(document.querySelectorAll('.qlmr-game-chat__message').length).toBeLessThan(60);
});
