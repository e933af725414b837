/** Requests and answers of `/api/friends`. */

interface FriendPlayer {
  id: string;
  displayName: string;
  /** A path of the service or an address of its own. */
  avatarUrl: string | null;
}

export interface Friend {
  friendshipId: string;
  favorite: boolean;
  player: FriendPlayer & { skillRating: number };
}

/** GET `/api/friends/requests`: somebody who wants to be the viewer's friend. */
export interface FriendRequest {
  id: string;
  sender?: FriendPlayer;
}

export interface FriendPresence {
  online: boolean;
  /** Null when in no game; what else it holds is the service's own affair. */
  inGame: unknown;
  /** Has a listing on the looking-for-group board. */
  lfg: boolean;
  /** ISO time. */
  lastSeenAt: string | null;
}

/** GET `/api/friends/presence`: every friend by player id. */
export type FriendsPresence = Record<string, FriendPresence>;

/** PATCH `/api/friends/<friendshipId>/favorite` */
export interface FavoriteRequest {
  favorite: boolean;
}
