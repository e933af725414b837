import { useEffect } from 'react';
import { useFriendsStore } from '../../players/friends-store';
import { friendPresenceStatus } from '../../social/friends/friend-presence';

const LABELS = { match: 'In a match', online: 'Online', offline: 'Offline' } as const;

/** Answers what a friend among others is doing; null for whoever is no friend. */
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
