/*
 * Holds the friends of the current player and their presence, and marks favourites. Loads replace
 * a part of the state only if an answer came, while a favourite is changed first and taken back if
 * saving fails. `watchFriends` drives the loads for as long as its caller wants.
 */
import { type FavoriteRequest, type Friend, FriendList, FriendsPresence } from '#shared/api/friends';
import { nothing } from '#shared/lib/reading';
import { quietFetch } from '../../core/api/authed-fetch';
import { callService, refreshFromService, succeeds } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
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

export const useFriendsStore = createPlayerStore<FriendsStore>((set) => {
  // Copies just the friend that changes. An unknown id changes no friend, and a list that is still
  // null stays null.
  const mark = (friendshipId: string, favorite: boolean) =>
    set(({ friends }) => ({
      friends:
        friends?.map((friend) => (friend.friendshipId === friendshipId ? { ...friend, favorite } : friend)) ??
        null,
    }));

  return {
    ...INITIAL,

    async loadFriends() {
      const friends = await refreshFromService('/api/friends', FriendList);
      // Without an answer the previous friends stay. An empty list is truthy, so it does replace
      // them.
      if (friends) set({ friends });
    },

    async loadPresence() {
      const presence = await refreshFromService('/api/friends/presence', FriendsPresence);
      if (presence) set({ presence });
    },

    async setFavorite(friendshipId, favorite) {
      mark(friendshipId, favorite);
      // Encoded, so that an id such as "a/b" stays one segment of the path: "a%2Fb".
      const path = `/api/friends/${encodeURIComponent(friendshipId)}/favorite`;
      const request = jsonRequest<FavoriteRequest>('PATCH', { favorite });
      const isSaved = await succeeds(callService(path, nothing, { ...request, via: quietFetch }));
      // The old value is derived and not remembered: a failed change to true goes back to false.
      // Callers must therefore pass the opposite of the current value.
      if (!isSaved) mark(friendshipId, !favorite);
    },
  };
});

/** Loads the friends, and regularly what they are doing, until the returned function is called. */
export function watchFriends(): () => void {
  const { loadFriends, loadPresence } = useFriendsStore.getState();
  void loadFriends();
  void loadPresence();
  // A tick without focus is skipped and not made up for, so after a return the presence can be old
  // until the next tick.
  const timer = setInterval(() => {
    if (document.hasFocus()) void loadPresence();
  }, FRIENDS_PRESENCE_POLL_MS);
  return () => clearInterval(timer);
}
