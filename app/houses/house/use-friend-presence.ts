import { useEffect } from 'react';
import { useFriendsStore } from '../../players/friends-store';
import { friendPresenceStatus } from '../../social/friends/friend-presence';

const LABELS = { match: 'In a match', online: 'Online', offline: 'Offline' } as const;

/** Returns a function that looks up the presence of a player. It returns null for players who aren't friends. */
export function useFriendPresenceLookup() {
  const friends = useFriendsStore((store) => store.friends);
  const presence = useFriendsStore((store) => store.presence);
  useEffect(() => {
    void useFriendsStore.getState().loadFriends();
    void useFriendsStore.getState().loadPresence();
  }, []);
  const friendIds = new Set(friends?.map(({ player }) => player.id));
  return (playerId: string) => {
    const status = friendPresenceStatus(playerId, friendIds, presence);
    return status && { status, label: LABELS[status] };
  };
}
