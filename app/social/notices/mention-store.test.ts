/*
 * Checks how a mention becomes a toast and an unread count, and when it counts as already visible.
 * Both stores outlive a single test, so they are emptied before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useToastStore } from '../../core/toasts/toast-store';
import { isMentionSuppressed, useMentionStore } from './mention-store';

const { clear, notify } = useMentionStore.getState();
const toasts = () => useToastStore.getState().toasts;

beforeEach(() => {
  clear();
  useToastStore.setState({ toasts: [] });
});

test.each([
  ['a b', '/social/chats/a%20b'],
  [undefined, '/social?tab=feeds'],
])('a mention in the conversation %s counts as unread until the player opens it', (conversationId, path) => {
  const navigate = vi.fn();
  const from = { playerId: 'p2', name: 'B'.repeat(50) };
  // The token is removed before the length is measured. The 121 letters left are one over the
  // limit, so 119 and an ellipsis remain. The name of 50 letters is cut to 40 without one.
  const snippet = `${'x'.repeat(121)}<share:lobby:AB12>`;
  notify({ from, snippet, conversationId }, { myId: 'p1', navigate });
  expect(toasts()).toMatchObject([{ title: `${'B'.repeat(40)} mentioned you`, body: `${'x'.repeat(119)}…` }]);
  expect(useMentionStore.getState().unread).toBe(1);

  // The click has to do both: open the place of the mention and reset the count.
  toasts()[0]?.onClick?.();
  expect(navigate).toHaveBeenCalledWith(path);
  expect(useMentionStore.getState().unread).toBe(0);
});

test('mentions without a sender or by the player are ignored', () => {
  const viewer = { myId: 'p1', navigate: vi.fn() };
  notify({ snippet: 'x' }, viewer);
  notify({ from: { playerId: 'p1', name: 'Ada' }, snippet: 'x' }, viewer);
  expect([toasts(), useMentionStore.getState().unread]).toEqual([[], 0]);
});

// With a conversation id only the open conversation decides, even on the feeds tab. Without one,
// the address must show the feeds, which "channels" also selects.
test.each([
  ['c1', '/social?tab=feeds', 'c1', true],
  ['c1', '/social', 'c2', false],
  [undefined, '/social', undefined, true],
  [undefined, '/social?tab=channels', undefined, true],
  [undefined, '/social?tab=chats', undefined, false],
  [undefined, '/social/chats', undefined, false],
  [undefined, '/rules', undefined, false],
])(
  'a mention in the conversation %s, on %s with the conversation %s open, is already visible: %s',
  (conversationId, address, open, isSeen) => {
    const { pathname, search } = new URL(address, 'https://x');
    const screen = { activeConversationId: open, pathname, search };
    expect(isMentionSuppressed({ snippet: 'x', conversationId }, screen)).toBe(isSeen);
  },
);
