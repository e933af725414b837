/*
 * Turns presses on moderation buttons into requests, and applies the answers to the feed's state.
 * A button carries an id and an operation; the handler picks the deleting or the updating change
 * by that operation. Changes to a post reload the list, while changes to a comment edit the loaded
 * comments directly. They share one place, so while one is running the buttons for posts and
 * comments are disabled together.
 */
import { isBusy } from '#modules/kit/frame/changes';
import { replace } from '#modules/kit/frame/edits';
import { broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { change } from '#modules/organizer-hub/change';
import { type FeedComment, FeedCommentAnswer, type FeedPost, FeedPostAnswer } from '#shared/api/feeds';
import type { FeedAction } from '#shared/feed/feed-moderation';
import type { Markup } from '#shared/lib/markup';
import { hasOwnKey } from '#shared/lib/records';
import { type FeedDesk, feedState, loadPosts, postPath, setOpen } from './feed-pages';

/**
 * Names the place for both the busy state and the notice above the feed. Other files use it to
 * write or clear that notice.
 */
export const FEED = 'feed';

interface Moderated {
  id: string;
  op: FeedAction;
}

/**
 * Encoding keeps an id within one path segment: "a/b" becomes "/comments/a%2Fb".
 */
const commentPath = (id: string) => `/comments/${encodeURIComponent(id)}`;

/** One change at a time, because each affects which others are possible. */
const ofPost = { place: FEED, reloads: (desk: FeedDesk) => loadPosts(desk) } as const;
/**
 * Nothing is reloaded, because `done` updates the comments itself. Further pages that the viewer
 * has loaded stay on screen.
 */
const ofComment = { place: FEED, reloads: false } as const;

const changePost = change<Moderated, FeedDesk>({
  ...ofPost,
  send: ({ id, op }, desk) => replace(desk, 'PATCH', postPath(id), hostRules.feedPostPatch(op) ?? {}),
  failure: 'Could not update the post',
  // The viewer may have gone back or opened another post while the request was running, so the ids
  // are compared first. An answer without a post leaves the open copy as it is.
  done(answer, desk, { id }) {
    const { open } = feedState(desk);
    const post = broughtBy(answer, FeedPostAnswer)?.post;
    if (post && open?.id === id) open.post = post;
  },
});

const deletePost = change<Moderated, FeedDesk>({
  ...ofPost,
  ask: () => ({
    message: 'Delete this post for everyone? This can not be undone.',
    yes: 'Delete',
    danger: true,
  }),
  send: ({ id }, { api }) => api('DELETE', postPath(id)),
  failure: 'Could not delete the post',
  done(_, desk, { id }) {
    // Returns to the list, since the open view would otherwise go on showing the deleted post.
    // Another post opened in the meantime stays open.
    if (feedState(desk).open?.id === id) setOpen(desk, null);
    return 'Post deleted.';
  },
});

const changeComment = change<Moderated, FeedDesk>({
  ...ofComment,
  // Any operation other than "hide" sends `hidden: false`.
  send: ({ id, op }, { api }) => api('PATCH', commentPath(id), { hidden: op === 'hide' }),
  failure: 'Could not update the comment',
  done(answer, desk, { id, op }) {
    // The service's version is preferred. If the answer has none, as with a 204, only the flag is
    // changed locally: hiding c1 gives the same comment with `hidden: true`.
    const newest = broughtBy(answer, FeedCommentAnswer)?.comment;
    changeComments(desk, (comments) =>
      comments.map((one) => (one.id === id ? (newest ?? { ...one, hidden: op === 'hide' }) : one)),
    );
  },
});

const deleteComment = change<Moderated, FeedDesk>({
  ...ofComment,
  ask: () => ({
    message: 'Delete this comment for everyone?',
    yes: 'Delete',
    danger: true,
  }),
  send: ({ id }, { api }) => api('DELETE', commentPath(id)),
  failure: 'Could not delete the comment',
  done(_, desk, { id }) {
    changeComments(desk, (comments) => comments.filter((one) => one.id !== id));
    return 'Comment deleted.';
  },
});

const on = pageEvents<FeedDesk>()({
  actions: {
    'f-post': (data: Moderated, desk, control) =>
      (data.op === 'delete' ? deletePost : changePost)(data, desk, control),
    'f-comment': (data: Moderated, desk, control) =>
      (data.op === 'delete' ? deleteComment : changeComment)(data, desk, control),
  },
});

export const moderationEvents = on;

function changeComments(
  desk: FeedDesk,
  changed: (comments: readonly FeedComment[]) => readonly FeedComment[],
): void {
  const { comments } = feedState(desk);
  // Before the comments are loaded there are no items, and the value stays as it is instead of
  // becoming an empty list, which would read as "No comments yet."
  comments.items = comments.items && changed(comments.items);
}

const FEED_OP_LABELS: Readonly<Record<FeedAction, string>> = {
  hide: 'Hide',
  unhide: 'Unhide',
  pin: 'Pin',
  unpin: 'Unpin',
  lock: 'Lock comments',
  unlock: 'Unlock comments',
  delete: 'Delete',
};

function feedOpButtons(
  desk: FeedDesk,
  action: 'f-post' | 'f-comment',
  id: string,
  ops: readonly FeedAction[],
): Markup[] {
  // Operations without a label here are skipped, so that no button is drawn with an undefined
  // text. The order of the host's rules is kept.
  return ops
    .filter((op) => hasOwnKey(FEED_OP_LABELS, op))
    .map((op) =>
      button(FEED_OP_LABELS[op], {
        size: 'sm',
        accent: op === 'delete' ? 'orange' : 'cyan',
        disabled: isBusy(desk, FEED),
        on: on.action(action, { id, op }),
      }),
    );
}

/** The service sends with each post what the viewer may do. */
export function postButtons(desk: FeedDesk, post: FeedPost): Markup[] {
  return feedOpButtons(desk, 'f-post', post.id, hostRules.feedPostActions(post));
}

export function commentButtons(desk: FeedDesk, comment: FeedComment): Markup[] {
  return feedOpButtons(desk, 'f-comment', comment.id, hostRules.feedCommentActions(comment));
}
