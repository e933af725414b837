/*
 * Draws the moderation buttons of posts and comments and carries out what they ask for. A button
 * sends an id and an operation, and its action's name tells a deletion from a change. After a post
 * is changed or deleted the list is loaded again; comments are changed in place among those
 * already loaded. All of it runs under one place, so while one change is under way the buttons are
 * disabled.
 */
import { type FeedComment, FeedCommentAnswer, type FeedPost, FeedPostAnswer } from '#shared/api/feeds';
import {
  type FeedAction,
  feedCommentActions,
  feedPostActions,
  feedPostPatch,
} from '#shared/feed/feed-moderation';
import { change } from '#shared/hub-ui/change';
import type { ShopVisit } from '#shared/hub-ui/hub';
import type { Markup } from '#shared/lib/markup';
import { button } from '#shared/ui/kit/button';
import { isBusy } from '#shared/ui/page-module/changes';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { loadPosts, postPath, setOpen, shopFeed } from './feed-pages';

/**
 * Other modules say and clear their messages under this name too, so it joins the moderation
 * results with the rest of the feed's.
 */
export const FEED = 'feed';

interface Moderated {
  id: string;
  op: FeedAction;
}

const commentPath = (id: string) => `/comments/${encodeURIComponent(id)}`;

/** One at a time: each changes what the others can do. */
const moderation = { place: FEED, reloads: false } as const;

const on = pageEvents<ShopVisit>()({
  actions: {
    post: change<Moderated>({
      ...moderation,
      send: ({ id, op }, { host }) => host.api('PATCH', postPath(id), feedPostPatch(op)),
      failure: 'Could not update the post',
      async done(answer, visit, { id }) {
        const { open } = shopFeed(visit);
        const post = broughtBy(answer, FeedPostAnswer)?.post;
        // The viewer may have opened another post while the answer was on its way. If post A was
        // pinned and B is open by now, A's data must not replace B's.
        if (post && open?.id === id) open.post = post;
        await loadPosts(visit);
      },
    }),

    'delete-post': change<Moderated>({
      ...moderation,
      ask: () => ({
        message: 'Delete this post for everyone? This can not be undone.',
        yes: 'Delete',
        no: 'Keep',
        danger: true,
      }),
      send: ({ id }, { host }) => host.api('DELETE', postPath(id)),
      failure: 'Could not delete the post',
      async done(_, visit, { id }) {
        // Closed first, as a deleted post would otherwise stay open with nothing behind it.
        if (shopFeed(visit).open?.id === id) setOpen(visit, null);
        await loadPosts(visit);
        return 'Post deleted.';
      },
    }),

    comment: change<Moderated>({
      ...moderation,
      // Comments know only hidden or not, so every operation but hide sends hidden: false.
      send: ({ id, op }, { host }) => host.api('PATCH', commentPath(id), { hidden: op === 'hide' }),
      failure: 'Could not update the comment',
      done(answer, visit, { id, op }) {
        // The service's own comment is preferred; without one, a copy with the flag just asked for
        // takes its place. If the comments of another post are there by now, no id matches and
        // they stay as they are.
        const newest = broughtBy(answer, FeedCommentAnswer)?.comment;
        changeComments(visit, (comments) =>
          comments.map((one) => (one.id === id ? (newest ?? { ...one, hidden: op === 'hide' }) : one)),
        );
      },
    }),

    'delete-comment': change<Moderated>({
      ...moderation,
      ask: () => ({ message: 'Delete this comment for everyone?', yes: 'Delete', no: 'Keep', danger: true }),
      send: ({ id }, { host }) => host.api('DELETE', commentPath(id)),
      failure: 'Could not delete the comment',
      done(_, visit, { id }) {
        // Taking out the one comment keeps the further pages that were already loaded, which a
        // reload of the first page would drop.
        changeComments(visit, (comments) => comments.filter((one) => one.id !== id));
        return 'Comment deleted.';
      },
    }),
  },
});

export const moderationEvents = on;

/**
 * Before the first page has come items is null and stays null; an empty list would be drawn as "No
 * comments yet."
 */
function changeComments(
  visit: ShopVisit,
  changed: (comments: readonly FeedComment[]) => readonly FeedComment[],
): void {
  const { comments } = shopFeed(visit);
  comments.items = comments.items && changed(comments.items);
}

/**
 * A label for each operation is required by the type, so a new FeedAction does not compile until
 * it has one here.
 */
const LABELS: Readonly<Record<FeedAction, string>> = {
  hide: 'Hide',
  unhide: 'Unhide',
  pin: 'Pin',
  unpin: 'Unpin',
  lock: 'Lock comments',
  unlock: 'Unlock comments',
  delete: 'Delete',
};

/**
 * The names built here have to match the keys of the actions above: pin on a post sends 'post'
 * with op 'pin', while delete on a comment sends 'delete-comment'.
 */
function drawButtons(
  visit: ShopVisit,
  kind: 'post' | 'comment',
  id: string,
  ops: readonly FeedAction[],
): Markup[] {
  return ops.map((op) =>
    button(LABELS[op], {
      size: 'sm',
      accent: op === 'delete' ? 'red' : undefined,
      disabled: isBusy(visit, FEED),
      on: on.action(op === 'delete' ? `delete-${kind}` : kind, { id, op }),
    }),
  );
}

/** What the viewer can do about it, which the service tells of each. */
export function postButtons(visit: ShopVisit, post: FeedPost): Markup[] {
  return drawButtons(visit, 'post', post.id, feedPostActions(post));
}

export function commentButtons(visit: ShopVisit, comment: FeedComment): Markup[] {
  return drawButtons(visit, 'comment', comment.id, feedCommentActions(comment));
}
