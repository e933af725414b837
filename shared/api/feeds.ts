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

/** Why the service refuses a post, a comment or an action on one. */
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

/** Actions the viewer may take. The service decides; screens hide controls whose action isn't listed. */
const rightsAmong = <const Right extends string>(rights: readonly Right[]) => list(oneOf(rights));

const gameType = orNull(oneOf(GAME_TYPES));
const ShopName = record({ id: idOrNone, name: text });

export const FeedChannel = record({
  kind: oneOf(FEED_KINDS),
  key: id,
  title: text,
  viewerCan: rightsAmong(['read', 'post']),
  /** Set for a topic about one game. */
  gameType,
  /** Set for a shop's feed. */
  shop: optional(ShopName),
});
export type FeedChannel = Read<typeof FeedChannel>;

/** Fields shared by posts and comments. */
const Contribution = {
  id,
  /** Plain text; line breaks are shown. */
  body: text,
  author: record({ id: idOrNone, displayName: text }),
  createdAt: date,
  /** Hidden by a moderator. Viewers who still receive it see it dimmed. */
  hidden: flag,
};

export const FeedPost = record({
  ...Contribution,
  title: text,
  /** The shop on whose behalf it was posted. */
  asShop: optional(ShopName),
  gameType,
  /** Shown at the top of its feed. */
  pinned: flag,
  commentsLocked: flag,
  /** The viewer's own reaction. Reactions of others aren't sent. */
  myReaction: orNull(oneOf(REACTION_KEYS)),
  viewerCan: rightsAmong(['react', 'comment', 'moderate', 'pin', 'delete']),
});
export type FeedPost = Read<typeof FeedPost>;

export const FeedComment = record({ ...Contribution, viewerCan: rightsAmong(['moderate', 'delete']) });
export type FeedComment = Read<typeof FeedComment>;

/** The cursor of the next page; null on the last one. */
const nextCursor = orNull(filledText);

/** GET `/api/feeds`: the feeds that the viewer can open. */
export const FeedsAnswer = forgiving(record({ feeds: list(FeedChannel) }));
export type FeedsAnswer = Read<typeof FeedsAnswer>;

/** GET `/api/feeds/<kind>/<key>/posts?cursor=<cursor>`, pinned posts first */
export const FeedPage = record({ posts: givenList(FeedPost), nextCursor });
/** Like `FeedPage`, for players' screens, which treat an answer without a list as an empty page. */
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

/** A request changes one flag at a time. */
export type PostChanges = FeedPostPatch;
export type CommentChanges = Pick<PostChanges, 'hidden'>;

export interface NewCommentRequest {
  body: string;
}

export interface ReactionRequest {
  key: ReactionKey;
}
