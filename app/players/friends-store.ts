import {
  type FavoriteRequest,
  type Friend,
  FriendList,
  FriendRequest,
  FriendSearchResult,
  FriendsPresence,
  type NewFriendRequest,
  NewFriendRequestAnswer,
} from '#shared/api/friends';
import { list, nothing, type Schema } from '#shared/lib/reading';
import { singleFlight } from '#shared/lib/single-flight';
import { messageOf } from '../core/api/answers';
import { type authedFetch, quietFetch } from '../core/api/authed-fetch';
import { callService, isRefusal, loadQuietly } from '../core/api/call-service';
import { jsonRequest } from '../core/api/json-request';
import { latestRequest } from '../core/async/latest-request';
import { createPlayerStore } from '../core/session/player-store';

const FRIENDS_PRESENCE_POLL_MS = 30_000;
/** The minimum length of a search: shorter ones would find nearly everybody. */
export const SEARCH_MIN = 2;

interface FriendsState {
  /** Null until loaded. */
  friends: readonly Friend[] | null;
  /** Friend requests by others to the player. */
  requests: readonly FriendRequest[];
  searchResults: readonly FriendSearchResult[];
  presence: Readonly<FriendsPresence>;
  isLoading: boolean;
  isSearching: boolean;
  /** Why the last action failed. */
  error: string | null;
}

interface FriendsStore extends FriendsState {
  loadFriends(): Promise<void>;
  loadRequests(): Promise<void>;
  loadPresence(): Promise<void>;
  setFavorite(friendshipId: string, favorite: boolean): Promise<void>;
  search(query: string): Promise<void>;
  clearSearch(): void;
  /**
   * Resolves to whether the players are friends now or the request is pending, or to null if it failed. Pass
   * `authedFetch` where `error` isn't shown: it at least opens the prompts for refusals.
   */
  sendRequest(receiverId: string, via?: typeof authedFetch): Promise<'friends' | 'pending' | null>;
  acceptRequest(requestId: string): Promise<void>;
  declineRequest(requestId: string): Promise<void>;
  removeFriend(friendshipId: string): Promise<void>;
}

const INITIAL: FriendsState = {
  friends: null,
  requests: [],
  searchResults: [],
  presence: {},
  isLoading: false,
  isSearching: false,
  error: null,
};

/** Friends are shown beside every screen, so refusals here open no prompts and only set a short error text. */
function ask<S extends Schema>(
  path: string,
  schema: S,
  failure: string,
  request: RequestInit & { ignoresReason?: boolean } = {},
  via: typeof authedFetch = quietFetch,
) {
  return callService(`/api/friends${path}`, schema, { ignoresReason: true, ...request, failure, via });
}

export const useFriendsStore = createPlayerStore<FriendsStore>((set, get) => {
  const searches = latestRequest();
  /** Ids of friendships whose request to change the favourite is running. */
  const marking = new Set<string>();
  const fail = (error: unknown) => set({ error: messageOf(error) });

  const readFriends = () =>
    ask('', FriendList, 'Failed to load friends').then((friends) => set({ friends }), fail);

  const mark = (friendshipId: string, favorite: boolean) =>
    set(({ friends }) => ({
      friends:
        friends?.map((friend) => (friend.friendshipId === friendshipId ? { ...friend, favorite } : friend)) ??
        null,
    }));

  /** Updates the search results after the relation to a player has changed. */
  const markFound = (playerId: string | undefined, standing: Partial<FriendSearchResult>) =>
    set(({ searchResults }) => ({
      searchResults: searchResults.map((player) =>
        player.id === playerId ? { ...player, ...standing } : player,
      ),
    }));

  async function answerRequest(requestId: string, answer: 'accept' | 'decline'): Promise<void> {
    const path = `/${encodeURIComponent(requestId)}/${answer}`;
    const senderId = get().requests.find(({ id }) => id === requestId)?.sender?.id;
    try {
      await ask(path, nothing, `Failed to ${answer}`, { method: 'PATCH' });
      markFound(senderId, { isPending: false, isFriend: answer === 'accept' });
    } catch (error) {
      // 400 means that the request was already answered, so it isn't an error.
      if (!isRefusal(error) || error.status !== 400) fail(error);
    }
  }

  return {
    ...INITIAL,

    // The right rail and the current screen may call this at the same time.
    loadFriends: singleFlight(async () => {
      set({ isLoading: true, error: null });
      await readFriends();
      set({ isLoading: false });
    }),

    async loadRequests() {
      const requests = await loadQuietly('/api/friends/requests', list(FriendRequest));
      if (requests) set({ requests });
    },

    async loadPresence() {
      const presence = await loadQuietly('/api/friends/presence', FriendsPresence);
      if (presence) set({ presence });
    },

    async setFavorite(friendshipId, favorite) {
      // Ignore further clicks: if two requests failed, undoing the second would restore the unsaved state of the first.
      if (marking.has(friendshipId)) return;
      marking.add(friendshipId);
      mark(friendshipId, favorite);
      const path = `/${encodeURIComponent(friendshipId)}/favorite`;
      const request = jsonRequest<FavoriteRequest>('PATCH', { favorite });
      await ask(path, nothing, 'Failed to update favorite', request).catch((error) => {
        mark(friendshipId, !favorite);
        fail(error);
      });
      marking.delete(friendshipId);
    },

    async search(query) {
      if (query.trim().length < SEARCH_MIN) return get().clearSearch();
      const isNewest = searches.begin();
      set({ isSearching: true });
      const path = `/search?q=${encodeURIComponent(query)}`;
      const outcome = await ask(path, list(FriendSearchResult), 'Search failed').then(
        (searchResults) => ({ searchResults }),
        (error) => ({ error: messageOf(error) }),
      );
      if (isNewest()) set({ ...outcome, isSearching: false });
    },

    clearSearch() {
      searches.cancel();
      set({ searchResults: [], isSearching: false });
    },

    async sendRequest(receiverId, via) {
      // Show the text of the service: only it knows why the request was refused.
      const request = { ...jsonRequest<NewFriendRequest>('POST', { receiverId }), ignoresReason: false };
      try {
        const { autoAccepted } = await ask(
          '/request',
          NewFriendRequestAnswer,
          'Failed to send request',
          request,
          via,
        );
        if (autoAccepted) await readFriends();
        await get().loadRequests();
        markFound(receiverId, { isPending: true, isFriend: autoAccepted });
        return autoAccepted ? 'friends' : 'pending';
      } catch (error) {
        fail(error);
        return null;
      }
    },

    async acceptRequest(requestId) {
      await answerRequest(requestId, 'accept');
      await readFriends();
      await get().loadRequests();
    },

    async declineRequest(requestId) {
      await answerRequest(requestId, 'decline');
      await get().loadRequests();
    },

    async removeFriend(friendshipId) {
      const path = `/${encodeURIComponent(friendshipId)}`;
      try {
        await ask(path, nothing, 'Failed to remove', { method: 'DELETE' });
        const gone = get().friends?.find((friend) => friend.friendshipId === friendshipId);
        markFound(gone?.player.id, { isPending: false, isFriend: false });
        set(({ friends }) => ({
          friends: friends?.filter((friend) => friend.friendshipId !== friendshipId) ?? null,
        }));
      } catch (error) {
        fail(error);
      }
    },
  };
});

/** Loads the friends, and regularly their presence, until the returned function is called. */
export function watchFriends(): () => void {
  const { loadFriends, loadPresence } = useFriendsStore.getState();
  void loadFriends();
  void loadPresence();
  const timer = setInterval(() => {
    if (document.hasFocus()) void loadPresence();
  }, FRIENDS_PRESENCE_POLL_MS);
  return () => clearInterval(timer);
}
