/*
 * Checks the texts, the ranking and the privacy rule of friend presence. The clock is frozen at
 * `NOW` for each test, so ages computed with `ago` come out exact. The presences are built from
 * `away` by overriding single fields.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Friend, FriendPresence } from '#shared/api/friends';
import { friendPresenceStatus, presenceText, rankFriends } from './friend-presence';

const NOW = Date.UTC(2026, 4, 1, 12);
/**
 * A negative number gives a time in the future.
 */
const ago = (minutes: number) => new Date(NOW - minutes * 60_000).toISOString();
const away: FriendPresence = { online: false, inGame: null, lfg: false, lastSeenAt: null };

beforeEach(() => vi.useFakeTimers({ now: NOW }));
afterEach(() => vi.useRealTimers());

// The first rows have several flags set, to prove which one wins. The ages sit at the edges: 59
// minutes are still minutes, 60 are an hour, one minute less than a day is 23 hours, and 49 hours
// round down to 2 days. A time in the future counts as just now, and an unreadable one as offline.
test.each<[Partial<FriendPresence> | undefined, string]>([
  [{ online: true, lfg: true, inGame: {} }, 'In game'],
  [{ online: true, lfg: true }, 'LFG'],
  [{ online: true }, 'Online'],
  [{ lastSeenAt: ago(-5) }, 'Seen just now'],
  [{ lastSeenAt: ago(59) }, 'Seen 59m ago'],
  [{ lastSeenAt: ago(60) }, 'Seen 1h ago'],
  [{ lastSeenAt: ago(24 * 60 - 1) }, 'Seen 23h ago'],
  [{ lastSeenAt: ago(49 * 60) }, 'Seen 2d ago'],
  [{ lastSeenAt: 'whenever' }, 'Offline'],
  [undefined, 'Offline'],
])('the text for the presence %j is "%s"', (presence, text) => {
  // An undefined presence must stay undefined here, rather than become a copy of `away`.
  expect(presenceText(presence && { ...away, ...presence })).toBe(text);
});

test('a short list starts with friends in a match, then favourites, then those who are online', () => {
  const friend = (id: string, favorite = false): Friend => ({
    friendshipId: id,
    favorite,
    player: { id, displayName: id, avatarUrl: null, skillRating: 1200 },
  });
  // The order differs from the expected one, so the test can't pass without sorting.
  const friends = ['bea', 'ada', 'recent', 'online', 'looking'].map((id) => friend(id));
  const presence = {
    playing: { ...away, inGame: {} },
    looking: { ...away, lfg: true },
    online: { ...away, online: true },
    recent: { ...away, lastSeenAt: ago(5) },
  };
  // The limit of 7 keeps everyone. The last three all score 0: `recent` leads because of its last
  // visit, and the other two have no presence and are ordered by name.
  const ranked = rankFriends([...friends, friend('loved', true), friend('playing')], presence, 7);
  expect(ranked.map(({ friendshipId }) => friendshipId)).toEqual([
    'playing',
    'loved',
    'looking',
    'online',
    'recent',
    'ada',
    'bea',
  ]);
  // Five friends are given, and the default limit keeps four.
  expect(rankFriends(friends, presence)).toHaveLength(4);
});

// `unknown` is a friend without a presence entry and counts as offline. `stranger` is online but
// no friend, so nothing is revealed.
test.each([
  ['playing', 'match'],
  ['around', 'online'],
  ['away', 'offline'],
  ['unknown', 'offline'],
  ['stranger', null],
])('the presence of %s in a list of players is %s', (playerId, status) => {
  const presence = {
    playing: { ...away, inGame: {} },
    around: { ...away, online: true },
    away,
    stranger: { ...away, online: true },
  };
  const friendIds = new Set(['playing', 'around', 'away', 'unknown']);
  expect(friendPresenceStatus(playerId, friendIds, presence)).toBe(status);
});
