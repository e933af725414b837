import type { FavoriteRequest, Friend, FriendsPresence } from '#shared/api/friends';
import { isRecord } from '#shared/lib/records';
import { authHeader } from '../../core/api/authed-fetch';
import { fetchForPlayer } from '../../core/api/fetch-for-player';
import { jsonRequest } from '../../core/api/json-request';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { createPlayerStore } from '../../core/session/player-store';

const FRIENDS_PRESENCE_POLL_MS = 30_000;

interface FriendsState {
  /** Null until the service has told. */
  friends: readonly Friend[] | null;
  presence: Readonly<FriendsPresence>;
}

interface FriendsStore extends FriendsState {
  loadFriends(): Promise<void>;
  loadPresence(): Promise<void>;
  setFavorite(friendshipId: string, favorite: boolean): Promise<void>;
}

const INITIAL: FriendsState = { friends: null, presence: {} };

function isFriend(value: unknown): value is Friend {
  return isRecord(value) && typeof value.friendshipId === 'string' && isRecord(value.player);
}

export const useFriendsStore = createPlayerStore<FriendsStore>((set) => {
  const mark = (friendshipId: string, favorite: boolean) =>
    set(({ friends }) => ({
      friends:
        friends?.map((friend) => (friend.friendshipId === friendshipId ? { ...friend, favorite } : friend)) ??
        null,
    }));

  return {
    ...INITIAL,

    async loadFriends() {
      const answer = await fetchForPlayer('/api/friends');
      if (Array.isArray(answer)) set({ friends: answer.filter(isFriend) });
    },

    async loadPresence() {
      const answer = await fetchForPlayer('/api/friends/presence');
      if (isRecord(answer)) set({ presence: answer as FriendsPresence });
    },

    async setFavorite(friendshipId, favorite) {
      mark(friendshipId, favorite);
      const url = `${SERVER_ORIGIN}/api/friends/${encodeURIComponent(friendshipId)}/favorite`;
      const request = jsonRequest<FavoriteRequest>('PATCH', { favorite });
      const headers = { ...request.headers, ...authHeader() };
      const saved = await fetch(url, { ...request, headers }).then(
        ({ ok }) => ok,
        () => false,
      );
      if (!saved) mark(friendshipId, !favorite);
    },
  };
});

/** Loads the friends, and regularly what they are doing, until the returned function is called. */
export function watchFriends(): () => void {
  const { loadFriends, loadPresence } = useFriendsStore.getState();
  void loadFriends();
  void loadPresence();
  const timer = setInterval(() => {
    if (document.hasFocus()) void loadPresence();
  }, FRIENDS_PRESENCE_POLL_MS);
  return () => clearInterval(timer);
}
