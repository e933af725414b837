import {
  type CommentChanges,
  FeedCommentAnswer,
  FeedCommentsAnswer,
  FeedPostAnswer,
  FeedPostsAnswer,
  FeedsAnswer,
  type NewCommentRequest,
  type NewPostRequest,
  type PostChanges,
  ReactionAnswer,
  type ReactionRequest,
} from '#shared/api/feeds';
import type { ReactionKey } from '#shared/feed/feed-posts';
import type { FeedRef } from '#shared/feed/feed-refs';
import type { GameType } from '#shared/games/game-types';
import { nothing, type Read, type Schema } from '#shared/lib/reading';
import { textOf } from '#shared/lib/texts';
import { callService, type FailedCall } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import { feedErrorMessage, type LimitedField } from './feed-errors';

export interface FailedFeedCall {
  ok: false;
  /** An error text that can be shown. */
  error: string;
  code: string | null;
  /** 0 if there was no response. */
  status: number;
}

/** The answer or the error of a request. Requests about feeds never reject. */
export type FeedResult<Answer = unknown> = ({ ok: true } & Answer) | FailedFeedCall;

interface FeedCall extends RequestInit {
  creates?: boolean;
  /** The field whose limit is mentioned if the text is too long. */
  field?: LimitedField;
}

function feedRequest<S extends Schema<object | undefined>>(
  path: string,
  answer: S,
  { field, ...request }: FeedCall = {},
): Promise<FeedResult<Read<S>>> {
  return callService(`/api${path}`, answer, { noAnswer: 'Could not reach the server.', ...request }).then(
    (found) => ({ ok: true, ...found }),
    ({ status, body, message }: FailedCall) => ({
      ok: false,
      error: status === 0 ? message : feedErrorMessage(body.code, status, field),
      code: textOf(body.code) || null,
      status,
    }),
  );
}

const pathTo = (...segments: string[]) => `/${segments.map(encodeURIComponent).join('/')}`;
const pageFrom = (cursor?: string | null) => (cursor ? `?cursor=${encodeURIComponent(cursor)}` : '');
const postsPath = ({ kind, key }: FeedRef) => pathTo('feeds', kind, key, 'posts');
const commentsPath = (postId: string) => pathTo('posts', postId, 'comments');
const reactionPath = (postId: string) => pathTo('posts', postId, 'reaction');

export const listFeeds = () => feedRequest('/feeds', FeedsAnswer);

export const listFeedPosts = (feed: FeedRef, cursor?: string | null) =>
  feedRequest(postsPath(feed) + pageFrom(cursor), FeedPostsAnswer);

export const getFeedPost = (postId: string) => feedRequest(pathTo('posts', postId), FeedPostAnswer);

export interface PostDraft {
  title: string;
  body: string;
  /** "" if the post doesn't belong to a game. */
  gameType: GameType | '';
  /** The id of the shop for which the post is written, or "". */
  shopId: string;
}

/** The answer may lack the new post. Then reload the list. */
export function createFeedPost(feed: FeedRef, { title, body, gameType, shopId }: PostDraft) {
  const request = jsonRequest<NewPostRequest>('POST', {
    title,
    body,
    ...(gameType && { gameType }),
    ...(shopId && { asShopId: shopId }),
  });
  return feedRequest(postsPath(feed), FeedPostAnswer, { ...request, creates: true });
}

export const updateFeedPost = (postId: string, changes: PostChanges) =>
  feedRequest(pathTo('posts', postId), FeedPostAnswer, jsonRequest<PostChanges>('PATCH', changes));

export const deleteFeedPost = (postId: string) =>
  feedRequest(pathTo('posts', postId), nothing, { method: 'DELETE' });

export const listPostComments = (postId: string, cursor?: string | null) =>
  feedRequest(commentsPath(postId) + pageFrom(cursor), FeedCommentsAnswer, { field: 'comment' });

/** As with posts, the answer may lack the comment. */
export function createPostComment(postId: string, body: string) {
  const request = jsonRequest<NewCommentRequest>('POST', { body });
  return feedRequest(commentsPath(postId), FeedCommentAnswer, {
    ...request,
    field: 'comment',
    creates: true,
  });
}

export function updateComment(commentId: string, changes: CommentChanges) {
  const request = jsonRequest<CommentChanges>('PATCH', changes);
  return feedRequest(pathTo('comments', commentId), FeedCommentAnswer, { ...request, field: 'comment' });
}

export const deleteComment = (commentId: string) =>
  feedRequest(pathTo('comments', commentId), nothing, { method: 'DELETE', field: 'comment' });

export const setPostReaction = (postId: string, key: ReactionKey) =>
  feedRequest(reactionPath(postId), ReactionAnswer, jsonRequest<ReactionRequest>('PUT', { key }));

/** The answer is ignored: after a successful DELETE there is no reaction. */
export async function clearPostReaction(postId: string): Promise<FeedResult<ReactionAnswer>> {
  const result = await feedRequest(reactionPath(postId), nothing, { method: 'DELETE' });
  return result.ok ? { ok: true, myReaction: null } : result;
}
