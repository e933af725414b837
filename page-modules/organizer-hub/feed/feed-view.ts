/*
 * Draws a feed as a grouped list of posts, or one open post in place of that list. Which of the
 * two appears depends on `open` in the state that `feedState` returns for the desk: a press
 * changes that state through `loadPosts` or `readPost`, and the next draw shows the result.
 * Loading, failure and paging of the list are read from the same state. The caller supplies the
 * desk and may add a form above the list.
 */
import { hostRules } from '#modules/kit/frame/host-rules';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, type Content } from '#modules/kit/pieces/button';
import { empty, failed, skeleton } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { noticeLine } from '#modules/organizer-hub/notice-line';
import type { FeedPost } from '#shared/api/feeds';
import { html, type Markup } from '#shared/lib/markup';
import { excerpt } from '#shared/lib/texts';
import { type FeedDesk, feedState, loadPosts } from './feed-pages';
import { FEED, moderationEvents, postButtons } from './moderation';
import { openPost, openPostEvents, readPost } from './open-post';
import { byline, FEED_PANEL_PARTS, flagChips, loadMoreBar } from './post-parts';
import './feed.css';

/**
 * Only the list shortens the text; the open post shows it in full. A body of 250 characters
 * becomes its first 200 and an ellipsis.
 */
const FEED_PREVIEW_MAX = 200;

const on = pageEvents<FeedDesk>()({
  actions: {
    'f-refresh': (_, desk) => loadPosts(desk),
    'f-more': (_, desk) => loadPosts(desk, 'next'),
    'f-open': ({ id }: { id: string }, desk) => readPost(desk, id),
  },
});

/**
 * The buttons inside the view come from three files with separate handlers. A section that draws
 * `feedView` has to register all three sets, or some of its buttons do nothing.
 */
export const feedEvents = [on, openPostEvents, moderationEvents];

interface FeedViewOptions {
  /** Shown above the list of posts, but not above an open post. */
  compose?: Content;
  /** Shown instead of an empty list. */
  noPosts?: Markup;
}

/** The list of posts with moderation controls, or the open post with its comments. */
export function feedView(
  desk: FeedDesk,
  {
    compose,
    noPosts = html`<div data-role="feed-empty">${empty('No posts in this feed yet.')}</div>`,
  }: FeedViewOptions = {},
): Markup {
  const { open } = feedState(desk);
  const refresh = button('Refresh', { size: 'sm', accent: 'cyan', on: on.action('f-refresh') });
  return html`
    ${noticeLine(desk, FEED)}
    ${
      open
        ? openPost(desk, open)
        : html`
            ${compose}
            ${panel(
              {
                title: 'Feed',
                actions: refresh,
                key: 'feed',
                role: 'feed-mod',
                partClasses: FEED_PANEL_PARTS,
              },
              drawPosts(desk, noPosts),
            )}`
    }`;
}

function drawPosts(desk: FeedDesk, noPosts: Markup): Markup {
  const { posts } = feedState(desk);
  // An error counts only while there are no items. Once a list has been loaded, a failed refresh
  // therefore leaves it in place.
  if (!posts.items) {
    return posts.error
      ? failed(posts.error, on.action('f-refresh'), desk.words.retry)
      : skeleton({ height: '6rem' });
  }
  // The host's rules choose the groups and their order: a post that is both pinned and hidden
  // appears once, under "Hidden", before "Recent". Inside the map, `posts` means the posts of one
  // group, while `loadMoreBar` below it takes the outer paging state.
  const groups = hostRules.feedModerationGroups(posts.items);
  return html`
    <div class="qlmr-oh-feed">
      ${groups.length === 0 && noPosts}
      ${groups.map(
        ({ id, label, posts }) => html`
          <section data-key="${id}">
            <h3 class="qlmr-oh-h3 qlmr-oh-post__group" data-group="${id}">${label}</h3>
            <ul class="qlmr-oh-tlist qlmr-oh-posts">${posts.map((post) => drawPost(desk, post))}</ul>
          </section>`,
      )}
      ${loadMoreBar(posts, on.action('f-more'))}
    </div>`;
}

function drawPost(desk: FeedDesk, post: FeedPost): Markup {
  const { id, title, body, asShop } = post;
  return html`
    <li class="qlmr-oh-invite qlmr-oh-feedpost qlmr-oh-post" data-key="${id}" data-id="${id}">
      <div class="qlmr-oh-chips qlmr-oh-trow__chips">${flagChips(post)}${asShop?.name && hubChip(`as ${asShop.name}`, 'role')}</div>
      <h4 class="qlmr-oh-invite__name qlmr-oh-feed__title">${title}</h4>
      <p class="qlmr-oh-note">${byline(post)}</p>
      <p class="qlmr-oh-feed__body qlmr-oh-post__body">${excerpt(body, FEED_PREVIEW_MAX)}</p>
      <div class="qlmr-oh-invite__actions qlmr-oh-ctas">
        ${button('Open', { size: 'sm', accent: 'cyan', on: on.action('f-open', { id }) })}
        ${postButtons(desk, post)}
      </div>
    </li>`;
}
