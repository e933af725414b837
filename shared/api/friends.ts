import {
  anything,
  date,
  flag,
  givenList,
  id,
  idOrNone,
  map,
  number,
  optional,
  orNull,
  type Read,
  record,
} from '#shared/lib/reading';
import { NamedPlayer, PlayerSummary } from './players';

/** Requests and answers of `/api/friends`. */

export const Friend = record({
  friendshipId: id,
  favorite: flag,
  player: record({ ...PlayerSummary.fields, skillRating: number }),
});
export type Friend = Read<typeof Friend>;

/** GET `/api/friends` */
export const FriendList = givenList(Friend);

/** The same for who only asks who is among them. */
export const FriendIds = givenList(record({ player: record({ id }) }));

/** GET `/api/friends/requests`: somebody who wants to be the viewer's friend. */
export const FriendRequest = record({ id, sender: optional(NamedPlayer) });
export type FriendRequest = Read<typeof FriendRequest>;

export const FriendPresence = record({
  online: flag,
  /** Null when in no game; what else it holds is the service's own affair. */
  inGame: orNull(anything),
  /** Has a listing on the looking-for-group board. */
  lfg: flag,
  /** ISO time. */
  lastSeenAt: orNull(date),
});
export type FriendPresence = Read<typeof FriendPresence>;

/** GET `/api/friends/presence`: every friend by player id. */
export const FriendsPresence = map(FriendPresence);
export type FriendsPresence = Read<typeof FriendsPresence>;

/** GET `/api/friends/requests?direction=all`: who has asked whom, the viewer being one of the two. */
export const OpenFriendRequest = record({ senderId: idOrNone, receiverId: idOrNone });
export type OpenFriendRequest = Read<typeof OpenFriendRequest>;

/** PATCH `/api/friends/<friendshipId>/favorite` */
export interface FavoriteRequest {
  favorite: boolean;
}

/** GET `/api/friends/search?q=<part of a name, or an e-mail address>` */
export const FriendSearchResult = record({
  ...PlayerSummary.fields,
  isFriend: flag,
  /** One of the two has asked the other. */
  isPending: flag,
});
export type FriendSearchResult = Read<typeof FriendSearchResult>;

/** POST `/api/friends/request` */
export interface NewFriendRequest {
  receiverId: string;
}

/** Players who ask each other are friends at once. */
export const NewFriendRequestAnswer = record({ autoAccepted: flag });
export type NewFriendRequestAnswer = Read<typeof NewFriendRequestAnswer>;
