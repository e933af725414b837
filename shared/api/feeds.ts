import type { FeedPostPatch } from '#shared/feed/feed-moderation';
import { REACTION_KEYS, type ReactionKey } from '#shared/feed/feed-posts';
import { FEED_KINDS } from '#shared/feed/feed-refs';
import { GAME_TYPES, type GameType } from '#shared/games/game-types';
import {
  date,
  filledText,
  flag,
  forgiving,
  givenList,
  id,
  idOrNone,
  list,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

/** Requests and answers of `/api/feeds`, `/api/posts` and `/api/comments`. Times are ISO times. */

/** Why the service refuses what somebody wants to say, or to do with what others have said. */
export type FeedErrorCode =
  | 'EMPTY'
  | 'TOO_LONG'
  | 'LINK_BLOCKED'
  | 'FLOOD'
  | 'MUTED'
  | 'INELIGIBLE'
  | 'RATE_LIMITED'
  | 'DUPLICATE'
  | 'COMMENTS_LOCKED'
  | 'BAD_REACTION'
  | 'BAD_FEED'
  | 'FORBIDDEN';

/** What the viewer may do, which the service alone decides: a screen shows no control without its right. */
const rightsAmong = <const Right extends string>(rights: readonly Right[]) => list(oneOf(rights));

const gameType = orNull(oneOf(GAME_TYPES));
const ShopName = record({ id: idOrNone, name: text });

export const FeedChannel = record({
  kind: oneOf(FEED_KINDS),
  key: id,
  title: text,
  viewerCan: rightsAmong(['read', 'post']),
  /** Of a topic about one game. */
  gameType,
  /** Of a shop's feed. */
  shop: optional(ShopName),
});
export type FeedChannel = Read<typeof FeedChannel>;

/** What posts and comments have in common. */
const Contribution = {
  id,
  /** Plain text, shown with its line breaks. */
  body: text,
  author: record({ id: idOrNone, displayName: text }),
  createdAt: date,
  /** By a moderator. Who still gets it sees it dimmed. */
  hidden: flag,
};

export const FeedPost = record({
  ...Contribution,
  title: text,
  /** The shop that it was written for. */
  asShop: optional(ShopName),
  gameType,
  /** To the top of its feed. */
  pinned: flag,
  commentsLocked: flag,
  /** The viewer's own: nobody sees anybody else's. */
  myReaction: orNull(oneOf(REACTION_KEYS)),
  viewerCan: rightsAmong(['react', 'comment', 'moderate', 'pin', 'delete']),
});
export type FeedPost = Read<typeof FeedPost>;

export const FeedComment = record({ ...Contribution, viewerCan: rightsAmong(['moderate', 'delete']) });
export type FeedComment = Read<typeof FeedComment>;

/** Where the next page of a list begins; null at its end. */
const nextCursor = orNull(filledText);

/** GET `/api/feeds`: what the viewer has in reach. */
export const FeedsAnswer = forgiving(record({ feeds: list(FeedChannel) }));
export type FeedsAnswer = Read<typeof FeedsAnswer>;

/** GET `/api/feeds/<kind>/<key>/posts?cursor=<cursor>`, pinned posts first */
export const FeedPage = record({ posts: givenList(FeedPost), nextCursor });
/** The same for players, to whom a page without a list is an empty one. */
export const FeedPostsAnswer = forgiving(record({ posts: list(FeedPost), nextCursor }));
export type FeedPostsAnswer = Read<typeof FeedPostsAnswer>;

/** GET and PATCH `/api/posts/<id>`, and POST `/api/feeds/<kind>/<key>/posts` */
export const FeedPostAnswer = forgiving(record({ post: optional(FeedPost) }));
export type FeedPostAnswer = Read<typeof FeedPostAnswer>;

/** GET `/api/posts/<id>/comments?cursor=<cursor>`, oldest first */
export const CommentPage = record({ comments: givenList(FeedComment), nextCursor });
export const FeedCommentsAnswer = forgiving(record({ comments: list(FeedComment), nextCursor }));
export type FeedCommentsAnswer = Read<typeof FeedCommentsAnswer>;

/** POST `/api/posts/<id>/comments` and PATCH `/api/comments/<id>` */
export const FeedCommentAnswer = record({ comment: optional(FeedComment) });
export type FeedCommentAnswer = Read<typeof FeedCommentAnswer>;

/** PUT and DELETE `/api/posts/<id>/reaction` */
export const ReactionAnswer = record({ myReaction: FeedPost.fields.myReaction });
export type ReactionAnswer = Read<typeof ReactionAnswer>;

export interface NewPostRequest {
  title: string;
  body: string;
  gameType?: GameType;
  asShopId?: string;
}

/** One flag at a time. */
export type PostChanges = FeedPostPatch;
export type CommentChanges = Pick<PostChanges, 'hidden'>;

export interface NewCommentRequest {
  body: string;
}

export interface ReactionRequest {
  key: ReactionKey;
}
