/*
 * Covers which actions a viewer is offered, what request they lead to and how posts are grouped.
 */
import { expect, test } from 'vitest';
import { feedCommentActions, feedModerationGroups, feedPostActions, feedPostPatch } from './feed-moderation';

const ALL = ['delete', 'pin', 'moderate'];

// An action needs its right, so a hidden post without 'moderate' offers no 'unhide'. Only `true`
// sets a flag: `pinned: 'yes'` still offers 'pin'. Locking falls under the right 'pin'.
test.each([
  [{ viewerCan: ALL, hidden: true, pinned: true, commentsLocked: true }, 'unhide unpin unlock delete'],
  [{ viewerCan: ['pin'], hidden: true, pinned: 'yes' }, 'pin lock'],
  [{ hidden: true }, ''],
  [null, ''],
])('the post %j offers %j', (post, actions) => {
  expect(feedPostActions(post).join(' ')).toBe(actions);
});

test('comments can only be hidden, shown again and deleted', () => {
  expect(feedCommentActions({ viewerCan: ALL })).toEqual(['hide', 'delete']);
});

test.each([
  ['unhide', { hidden: false }],
  ['pin', { pinned: true }],
  ['lock', { commentsLocked: true }],
  ['delete', null],
])('the request for %s is %j', (action, patch) => {
  expect(feedPostPatch(action)).toEqual(patch);
});

test('each post is in exactly one group, and "hidden" takes precedence', () => {
  // 'b' is hidden and pinned, 'c' pinned and locked, and each goes by the first of its two flags.
  // The entries without a usable id are dropped, and the empty 'Locked' group is left out.
  const posts = [
    { id: 'a' },
    { id: 'b', hidden: true, pinned: true },
    { id: 'c', pinned: true, commentsLocked: true },
    { id: 'd' },
    { id: '', pinned: true },
    null,
  ];
  expect(
    feedModerationGroups(posts).map(({ label, posts }) => `${label}: ${posts.map(({ id }) => id).join(' ')}`),
  ).toEqual(['Pinned: c', 'Hidden: b', 'Recent: a d']);
  expect(feedModerationGroups(null)).toEqual([]);
});
