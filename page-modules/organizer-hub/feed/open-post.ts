/*
 * Opens a single post, loads its current version and its comments, and draws both. `readPost`
 * starts two independent requests, and each writes its result into the desk's feed state, from
 * which `openPost` and `drawComments` draw. The post can therefore appear while its comments are
 * still loading. Moderation buttons come from the same code as in the list.
 */
import { say } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { empty, failed, skeleton } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { type FeedPost, FeedPostAnswer } from '#shared/api/feeds';
import { html, type Markup } from '#shared/lib/markup';
import { type FeedDesk, feedState, loadComments, postPath, setOpen } from './feed-pages';
import { commentButtons, FEED, postButtons } from './moderation';
import { byline, FEED_PANEL_PARTS, flagChips, loadMoreBar } from './post-parts';

const on = pageEvents<FeedDesk>()({
  actions: {
    'f-back': (_, desk) => setOpen(desk, null),
    'f-comments-retry': (_, desk) => loadComments(desk),
    'f-comments-more': (_, desk) => loadComments(desk, 'next'),
  },
});

export const openPostEvents = on;

/**
 * `setOpen` has to come first, because `loadPost` reads the open entry at once and stops if there
 * is none. The old notice is cleared so that it doesn't appear above a different post. Neither
 * request waits for the other.
 */
export function readPost(desk: FeedDesk, id: string): void {
  setOpen(desk, id);
  say(desk, FEED, null);
  void loadPost(desk);
  void loadComments(desk);
}

/** Loads the current version of the open post, because the list's copy may be outdated. */
async function loadPost(desk: FeedDesk): Promise<void> {
  // The entry is held across the request, so the answer is written to the entry that was open at
  // the start, not to whatever is open when it arrives.
  const { open } = feedState(desk);
  if (!open) return;
  const answer = await desk.frame.ask(desk.api('GET', postPath(open.id)), 'post');
  if (!answer) return;
  // If the request fails, a copy that is already there stays visible and no error is set. The
  // error text is needed only when there is nothing to show.
  open.post = broughtBy(answer, FeedPostAnswer)?.post ?? open.post;
  if (!open.post) open.error = hubApiErrorText(answer, 'Could not load the post');
}

/** A post with its full text and comments. */
export function openPost(desk: FeedDesk, { post, error }: { post: FeedPost | null; error: string }): Markup {
  // Without a post, the error is shown, or a general text if the error is "". The comments are
  // left out as well in that case.
  return html`
    ${panel(
      {
        title: 'Post',
        actions: button(desk.words.back, { size: 'sm', accent: 'cyan', on: on.action('f-back') }),
        key: 'post',
        partClasses: FEED_PANEL_PARTS,
      },
      post
        ? html`
            <article class="qlmr-oh-post">
              <div class="qlmr-oh-chips">${flagChips(post)}</div>
              <h3 class="qlmr-oh-h3 qlmr-oh-feed__title">${post.title}</h3>
              <p class="qlmr-oh-note">${byline(post)}</p>
              <p class="qlmr-oh-feed__body qlmr-oh-post__body">${post.body}</p>
              <div class="qlmr-oh-ctas">${postButtons(desk, post)}</div>
            </article>`
        : empty(error || 'This post is no longer available.'),
    )}
    ${post && panel({ title: 'Comments', key: 'comments' }, drawComments(desk))}`;
}

/**
 * The order of the checks matters: an error wins even over loaded comments, and missing items mean
 * that loading isn't finished. Only a loaded list of length 0 is reported as empty.
 */
function drawComments(desk: FeedDesk): Markup {
  const { comments } = feedState(desk);
  if (comments.error) return failed(comments.error, on.action('f-comments-retry'), desk.words.retry);
  if (!comments.items) return skeleton();
  if (comments.items.length === 0) return empty('No comments yet.');
  return html`
    <ul class="qlmr-oh-tlist qlmr-oh-posts">
      ${comments.items.map(
        (comment) => html`
          <li class="qlmr-oh-invite qlmr-oh-feedcomment qlmr-oh-post" data-key="${comment.id}" data-id="${comment.id}">
            <p class="qlmr-oh-feed__body qlmr-oh-post__body">${comment.body}</p>
            <div class="qlmr-oh-ctas">
              ${hubChip(byline(comment), 'cat')}
              ${comment.hidden && hubChip('Hidden', 'warn')}
              ${commentButtons(desk, comment)}
            </div>
          </li>`,
      )}
    </ul>
    ${loadMoreBar(comments, on.action('f-comments-more'))}`;
}
