/*
 * Puts together the section where a shop's staff writes posts and moderates the feed. The visit is
 * turned into a desk, which the shared feed view, its events and the loading of posts work with,
 * while the form for a new post works with the visit itself. Entering the section loads the posts;
 * publishing one loads them again.
 */
import { FEED_BODY_MAX, FEED_TITLE_MAX } from '#shared/feed/feed-posts';
import { change } from '#shared/hub-ui/change';
import { type Section, type ShopVisit, shopAllows } from '#shared/hub-ui/hub';
import { html, type Markup } from '#shared/lib/markup';
import { button, buttonRow } from '#shared/ui/kit/button';
import { textArea, textField } from '#shared/ui/kit/fields';
import { empty } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { isBusy, outcome, say } from '#shared/ui/page-module/changes';
import { feedConsoleVisible } from '#shared/ui/page-module/hub-core';
import { kept } from '#shared/ui/page-module/kept';
import { pageEvents, pieceEvents, type Sent } from '#shared/ui/page-module/page-events';
import { term } from '#shared/ui/page-module/term';
import { type FeedDesk, feedPath, loadPosts } from './feed-pages';
import { feedEvents, feedView } from './feed-view';
import { FEED } from './moderation';

/**
 * Ties the form together: publish runs under this name, and drawCompose asks by it whether a post
 * is being sent and what came of it.
 */
const COMPOSE = 'compose';

/**
 * The desk is made once for a visit and then kept, so messages and loaded posts that are stored by
 * desk are found again at the next drawing.
 */
const shopFeed = kept(
  ({ frame, host, shop, refresh }: ShopVisit): FeedDesk => ({
    frame,
    api: host.api,
    kind: 'shop',
    id: shop.id,
    words: { retry: 'Try Again', back: 'Back to Feed' },
    refresh,
  }),
);

const publish = change<Sent>({
  place: COMPOSE,
  send({ fields }, visit) {
    // Trimmed first, so a title of nothing but spaces counts as missing. In that case a sentence
    // is returned in place of a request.
    const [title, body] = [fields.text('title').trim(), fields.text('body').trim()];
    return title && body
      ? visit.host.api('POST', feedPath(shopFeed(visit)), { title, body })
      : 'Add a title and some text to post.';
  },
  failure: 'Could not publish the post',
  reloads: false,
  // The empty taken here clears the form and hides the imported empty that draws a notice. As
  // reloads is off, the posts have to be loaded here for the new one to appear.
  async done(_, visit, { empty }) {
    empty();
    const desk = shopFeed(visit);
    // Said under FEED on the desk, so it stands with the feed's messages and not in the form.
    say(desk, FEED, { tone: 'neutral', text: 'Post published.' });
    await loadPosts(desk);
  },
});

const on = pageEvents<ShopVisit>()({
  actions: {
    // Moves the focus to the title of the form that is already on the page; without that form
    // nothing happens.
    compose: (_, { frame }) =>
      frame.root.querySelector<HTMLElement>('.qlmr-oh-compose [name=title]')?.focus(),
  },
  forms: { publish },
});

/**
 * Both are needed, the right to post and one of these two surfaces. Elsewhere the feed can still
 * be read and moderated without the form.
 */
function canPostToFeed({ shop, host }: ShopVisit): boolean {
  return shopAllows(shop, 'feed.post') && ['mobile', 'desktop'].includes(host.surface);
}

function drawCompose(visit: ShopVisit): Markup {
  const isPosting = isBusy(visit, COMPOSE);
  return panel(
    { title: term('writeShopPost'), key: 'compose' },
    html`
      <form class="qlmr-oh-compose"${on.form('publish')} data-draft="post-${visit.shop.id}">
        ${textField({ name: 'title', label: 'Title', disabled: isPosting, control: { maxlength: FEED_TITLE_MAX } })}
        ${textArea({ name: 'body', label: 'Post', disabled: isPosting, control: { maxlength: FEED_BODY_MAX, rows: 4 } })}
        ${outcome(visit, COMPOSE)}
        ${buttonRow(button(isPosting ? 'Posting…' : 'Post', { look: 'primary', submits: true, disabled: isPosting }))}
      </form>`,
  );
}

/**
 * The invitation depends on the same test as the form, because its button only leads to the form's
 * title field.
 */
function drawNoPosts(visit: ShopVisit): Markup {
  if (!canPostToFeed(visit)) return empty('No posts yet.');
  return empty('No posts yet — write your first shop post.', {
    action: button(term('writeShopPost'), { on: on.action('compose') }),
  });
}

/** Where the staff writes for the shop, and keeps order among what others write there. */
export const feed: Section = {
  draw(visit) {
    if (!feedConsoleVisible(visit.shop.viewerCan)) {
      return panel({ title: 'Feed' }, empty('You do not have access to moderate this feed.'));
    }
    return feedView(shopFeed(visit), {
      compose: canPostToFeed(visit) && drawCompose(visit),
      noPosts: drawNoPosts(visit),
    });
  },
  on: [on, ...feedEvents.map((events) => pieceEvents(events, shopFeed))],
  // The same test as in draw, so that no posts are asked for when only the refusal will be shown.
  enter: (visit) => feedConsoleVisible(visit.shop.viewerCan) && loadPosts(shopFeed(visit)),
};
