/*
 * Checks that a mention by someone else raises the count and shows a toast, that following the
 * toast resets the count, and that other mentions are ignored.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useToastStore } from '../../core/toasts/toast-store';
import { useMentionStore } from './mention-store';

const { clear, notify } = useMentionStore.getState();
const toasts = () => useToastStore.getState().toasts;

// Both stores outlive a single test, so their count and toasts would carry over into the next one.
beforeEach(() => {
  clear();
  useToastStore.setState({ toasts: [] });
});

test('a mention counts until the player follows it', () => {
  const navigate = vi.fn();
  const from = { playerId: 'p2', name: 'B'.repeat(50) };
  // Even without the share token the text has 121 characters, one more than allowed, so 119 and
  // the ellipsis remain.
  const snippet = `${'x'.repeat(121)}<share:lobby:AB12>`;
  notify({ from, snippet, conversationId: 'a b' }, { myId: 'p1', navigate });
  expect(toasts()).toMatchObject([{ title: `${'B'.repeat(40)} mentioned you`, body: `${'x'.repeat(119)}…` }]);
  expect(useMentionStore.getState().unread).toBe(1);

  toasts()[0]?.onClick?.();
  expect(navigate).toHaveBeenCalledWith('/social/chats/a%20b');
  expect(useMentionStore.getState().unread).toBe(0);
});

test('mentions by nobody and by oneself are none', () => {
  const viewer = { myId: 'p1', navigate: vi.fn() };
  notify({ snippet: 'x' }, viewer);
  notify({ from: { playerId: 'p1', name: 'Ada' }, snippet: 'x' }, viewer);
  expect([toasts(), useMentionStore.getState().unread]).toEqual([[], 0]);
});
