/*
 * Shows one post in full with its comments, and loads both. readPost sets which post is open and
 * starts the two requests side by side; each writes into the feed's state, from which the two
 * panels are drawn, so either can appear before the other. Going back only closes the post, as the
 * list has stayed in the same state.
 */
import { type FeedPost, FeedPostAnswer } from '#shared/api/feeds';
import { hubApiErrorText } from '#shared/hub-ui/change';
import type { ShopVisit } from '#shared/hub-ui/hub';
import { hubChip } from '#shared/hub-ui/hub-pieces';
import { html, type Markup } from '#shared/lib/markup';
import { button } from '#shared/ui/kit/button';
import { empty, failed, skeleton } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { say } from '#shared/ui/page-module/changes';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { loadComments, postPath, setOpen, shopFeed } from './feed-pages';
import { commentButtons, FEED, postButtons } from './moderation';
import { byline, flagChips, moreButton } from './post-parts';

const on = pageEvents<ShopVisit>()({
  actions: {
    back: (_, visit) => setOpen(visit, null),
    'reload-comments': (_, visit) => loadComments(visit),
    'more-comments': (_, visit) => loadComments(visit, 'next'),
  },
});

export const openPostEvents = on;

/**
 * setOpen has to come first, because both loaders return at once when no post is open. Clearing
 * FEED takes away what was said about an earlier change. Neither request is awaited, so a slow one
 * does not hold up the other.
 */
export function readPost(visit: ShopVisit, id: string): void {
  setOpen(visit, id);
  say(visit, FEED, null);
  void loadPost(visit);
  void loadComments(visit);
}

/** What the list says of a post may be older than the post. */
async function loadPost(visit: ShopVisit): Promise<void> {
  // This object is held across the request. If another post is opened meanwhile, setOpen puts a
  // new object in its place, and the late answer ends up in the old one, which is no longer drawn.
  const { open } = shopFeed(visit);
  if (!open) return;
  const answer = await visit.frame.ask(visit.host.api('GET', postPath(open.id)), 'post');
  // Without an answer there is nothing to tell, so the copy from the list and the error stay as
  // they are.
  if (!answer) return;
  // A failed request keeps the copy from the list on show. The error is set only when there is no
  // copy either, as with an id that is not among the loaded posts.
  open.post = broughtBy(answer, FeedPostAnswer)?.post ?? open.post;
  if (!open.post) open.error = hubApiErrorText(answer, 'Could not load the post');
}

/** A post with all of its text, and with its comments. */
export function openPost(
  visit: ShopVisit,
  { post, error }: { post: FeedPost | null; error: string },
): Markup {
  return html`
    ${panel(
      {
        title: 'Post',
        actions: button('Back to Feed', { size: 'sm', on: on.action('back') }),
        key: 'post',
      },
      post
        ? html`
            <article class="qlmr-oh-post">
              <div class="qlmr-oh-chips">${flagChips(post)}</div>
              <h3>${post.title}</h3>
              <p class="qlmr-oh-note">${byline(post)}</p>
              <p class="qlmr-oh-post__body">${post.body}</p>
              <div class="qlmr-oh-ctas">${postButtons(visit, post)}</div>
            </article>`
        : empty(error || 'This post is no longer available.'),
    )}
    ${panel({ title: 'Comments', key: 'comments' }, drawComments(visit))}`;
}

function drawComments(visit: ShopVisit): Markup {
  const { comments } = shopFeed(visit);
  // Tested first, because a failed first page leaves items null and would otherwise be drawn as
  // still loading. Trying again starts from the first page, also when it was a later one that
  // failed.
  if (comments.error) return failed(comments.error, on.action('reload-comments'), 'Try Again');
  // Null means that the first page has not come yet; an empty list means that there are no
  // comments.
  if (!comments.items) return skeleton();
  if (comments.items.length === 0) return empty('No comments yet.');
  return html`
    <ul class="qlmr-oh-posts">
      ${comments.items.map(
        (comment) => html`
          <li class="qlmr-oh-post" data-key="${comment.id}">
            <p class="qlmr-oh-post__body">${comment.body}</p>
            <div class="qlmr-oh-ctas">
              ${hubChip(byline(comment), 'cat')}
              ${comment.hidden && hubChip('Hidden', 'warn')}
              ${commentButtons(visit, comment)}
            </div>
          </li>`,
      )}
    </ul>
    ${moreButton(comments, on.action('more-comments'))}`;
}
