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

/** The friends' ids only. */
export const FriendIds = givenList(record({ player: record({ id }) }));

/** GET `/api/friends/requests`: somebody who asked to become the viewer's friend. */
export const FriendRequest = record({ id, sender: optional(NamedPlayer) });
export type FriendRequest = Read<typeof FriendRequest>;

export const FriendPresence = record({
  online: flag,
  /** Null if the friend isn't in a game. The content is never read. */
  inGame: orNull(anything),
  /** Has a post on the looking-for-group board. */
  lfg: flag,
  /** ISO time. */
  lastSeenAt: orNull(date),
});
export type FriendPresence = Read<typeof FriendPresence>;

/** GET `/api/friends/presence`: player id → presence, for all friends. */
export const FriendsPresence = map(FriendPresence);
export type FriendsPresence = Read<typeof FriendsPresence>;

/** GET `/api/friends/requests?direction=all`: requests sent or received by the viewer. */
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
  /** There is an open friend request between the two players. */
  isPending: flag,
});
export type FriendSearchResult = Read<typeof FriendSearchResult>;

/** POST `/api/friends/request` */
export interface NewFriendRequest {
  receiverId: string;
}

/** If both players sent a request, they become friends at once. */
export const NewFriendRequestAnswer = record({ autoAccepted: flag });
export type NewFriendRequestAnswer = Read<typeof NewFriendRequestAnswer>;
