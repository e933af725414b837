import type { Friend, FriendPresence, FriendsPresence } from '#shared/api/friends';
import { agoText, epochMsOrNull, toEpochMs } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';
import { compareNames } from '#shared/lib/sorting';

/** A short text about what a friend is doing. */
export function presenceText(presence: FriendPresence | undefined): string {
  if (presence?.inGame) return 'In game';
  if (presence?.lfg) return 'LFG';
  if (presence?.online) return 'Online';
  return seenAgoText(presence?.lastSeenAt ?? null);
}

function seenAgoText(lastSeenAt: string | null): string {
  const seenAt = epochMsOrNull(lastSeenAt);
  return seenAt === null ? 'Offline' : `Seen ${agoText(serviceNow() - seenAt)}`;
}

/** For lists of players who may not be friends. Null if they aren't, because their presence is private. */
export function friendPresenceStatus(
  playerId: string,
  friendIds: ReadonlySet<string>,
  presence: Readonly<FriendsPresence>,
): 'match' | 'online' | 'offline' | null {
  if (!friendIds.has(playerId)) return null;
  if (presence[playerId]?.inGame) return 'match';
  return presence[playerId]?.online ? 'online' : 'offline';
}

/** Friends in a match come first, because they can be joined or watched, then favourites. */
function friendRankScore({ favorite }: Friend, presence: FriendPresence | undefined): number {
  if (presence?.inGame != null) return 4;
  if (favorite) return 3;
  if (presence?.lfg) return 2;
  return presence?.online ? 1 : 0;
}

/** The most important friends for a short list. */
export function rankFriends(
  friends: readonly Friend[],
  presence: Readonly<FriendsPresence>,
  limit = 4,
): Friend[] {
  const of = ({ player }: Friend) => presence[player.id];
  return friends
    .toSorted(
      (a, b) =>
        friendRankScore(b, of(b)) - friendRankScore(a, of(a)) ||
        toEpochMs(of(b)?.lastSeenAt) - toEpochMs(of(a)?.lastSeenAt) ||
        compareNames(a.player.displayName, b.player.displayName),
    )
    .slice(0, limit);
}
