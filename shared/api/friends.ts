import type { PlayerSummary } from './players';

/** Requests and answers of `/api/friends`. */

export interface Friend {
  friendshipId: string;
  favorite: boolean;
  player: PlayerSummary & { skillRating: number };
}

/** GET `/api/friends/requests`: somebody who wants to be the viewer's friend. */
export interface FriendRequest {
  id: string;
  sender?: PlayerSummary;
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
