import type { Friend, FriendPresence, FriendsPresence } from '#shared/api/friends';
import { MINUTE_MS } from '#shared/lib/dates';
import { compareNames } from '#shared/lib/sorting';

/** What a friend is doing, in a word or two. */
export function presenceText(presence: FriendPresence | undefined): string {
  if (presence?.inGame) return 'In game';
  if (presence?.lfg) return 'LFG';
  if (presence?.online) return 'Online';
  return seenAgoText(presence?.lastSeenAt ?? null);
}

function seenAgoText(lastSeenAt: string | null): string {
  if (!lastSeenAt) return 'Offline';
  const minutes = Math.floor((Date.now() - Date.parse(lastSeenAt)) / MINUTE_MS);
  if (minutes < 1) return 'Seen just now';
  if (minutes < 60) return `Seen ${minutes}m ago`;
  const hours = Math.floor(minutes / 60);
  return hours < 24 ? `Seen ${hours}h ago` : `Seen ${Math.floor(hours / 24)}d ago`;
}

/** Players first who can be joined or watched, then the viewer's own favourites. */
function rankOf({ favorite }: Friend, presence: FriendPresence | undefined): number {
  if (presence?.inGame != null) return 4;
  if (favorite) return 3;
  if (presence?.lfg) return 2;
  return presence?.online ? 1 : 0;
}

function lastSeen(presence: FriendPresence | undefined): number {
  return presence?.lastSeenAt ? Date.parse(presence.lastSeenAt) : 0;
}

/** The friends that a short list shows, the most interesting ones first. */
export function rankFriends(
  friends: readonly Friend[],
  presence: Readonly<FriendsPresence>,
  limit = 4,
): Friend[] {
  const of = ({ player }: Friend) => presence[player.id];
  return friends
    .toSorted(
      (a, b) =>
        rankOf(b, of(b)) - rankOf(a, of(a)) ||
        lastSeen(of(b)) - lastSeen(of(a)) ||
        compareNames(a.player.displayName, b.player.displayName),
    )
    .slice(0, limit);
}
