/*
 * Checks the caps, the singular label, the precedence of mentions over messages, and null when
 * nothing is unread.
 */
import { expect, test } from 'vitest';
import { unreadBadge } from './unread-badge';

test.each([
  [10, 150, { text: '9+', label: '10 unread mentions' }],
  [1, 0, { text: '1', label: '1 unread mention' }],
  [0, 150, { text: '99+', label: '150 unread messages' }],
  [0, 0, null],
])('for %i mentions and %i messages the badge is %j', (mentions, messages, badge) => {
  expect(unreadBadge(mentions, messages)).toEqual(badge);
});
