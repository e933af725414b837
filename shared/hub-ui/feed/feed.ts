import type { FeedPost } from '#shared/api/feeds';
import { feedConsoleVisible, feedModerationGroups } from '#shared/feed/feed-moderation';
import { FEED_BODY_MAX, FEED_TITLE_MAX } from '#shared/feed/feed-posts';
import { change } from '#shared/hub-ui/change';
import { type Section, type ShopVisit, shopAllows } from '#shared/hub-ui/hub';
import { hubChip } from '#shared/hub-ui/hub-pieces';
import { html, type Markup } from '#shared/lib/markup';
import { GLOSSARY } from '#shared/organizer/glossary';
import { button, buttonRow } from '#shared/ui/kit/button';
import { textArea, textField } from '#shared/ui/kit/fields';
import { empty, failed, skeleton } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { isBusy, outcome, say } from '#shared/ui/page-module/changes';
import { pageEvents, type Sent } from '#shared/ui/page-module/page-events';
import { feedPath, loadPosts, shopFeed } from './feed-pages';
import { FEED, moderationEvents, postButtons } from './moderation';
import { openPost, openPostEvents, readPost } from './open-post';
import { byline, flagChips, moreButton } from './post-parts';
import './feed.css';

const COMPOSE = 'compose';
const PREVIEW_MAX = 200;

const publish = change<Sent>({
  place: COMPOSE,
  send({ fields }, visit) {
    const [title, body] = [fields.text('title').trim(), fields.text('body').trim()];
    return title && body
      ? visit.host.api('POST', feedPath(visit), { title, body })
      : 'Add a title and some text to post.';
  },
  failure: 'Could not publish the post',
  reloads: false,
  async done(_, visit, { empty }) {
    empty();
    say(visit, FEED, { tone: 'neutral', text: 'Post published.' });
    await loadPosts(visit);
  },
});

const on = pageEvents<ShopVisit>()({
  actions: {
    refresh: (_, visit) => loadPosts(visit),
    more: (_, visit) => loadPosts(visit, 'next'),
    compose: (_, { frame }) =>
      frame.root.querySelector<HTMLElement>('.qlmr-oh-compose [name=title]')?.focus(),
    open: ({ id }: { id: string }, visit) => readPost(visit, id),
  },
  forms: { publish },
});

function canPost({ shop, host }: ShopVisit): boolean {
  return shopAllows(shop, 'feed.post') && ['mobile', 'desktop'].includes(host.surface);
}

function drawCompose(visit: ShopVisit): Markup {
  const isPosting = isBusy(visit, COMPOSE);
  return panel(
    { title: GLOSSARY.writeShopPost, key: 'compose' },
    html`
      <form class="qlmr-oh-compose"${on.form('publish')} data-draft="post-${visit.shop.id}">
        ${textField({ name: 'title', label: 'Title', disabled: isPosting, control: { maxlength: FEED_TITLE_MAX } })}
        ${textArea({ name: 'body', label: 'Post', disabled: isPosting, control: { maxlength: FEED_BODY_MAX, rows: 4 } })}
        ${outcome(visit, COMPOSE)}
        ${buttonRow(button(isPosting ? 'Posting…' : 'Post', { look: 'primary', submits: true, disabled: isPosting }))}
      </form>`,
  );
}

function drawPost(visit: ShopVisit, post: FeedPost): Markup {
  const { id, title, body, asShop } = post;
  return html`
    <li class="qlmr-oh-post" data-key="${id}">
      <div class="qlmr-oh-chips">${flagChips(post)}${asShop && hubChip(`as ${asShop.name}`, 'role')}</div>
      <h4>${title}</h4>
      <p class="qlmr-oh-note">${byline(post)}</p>
      <p class="qlmr-oh-post__body">${body.length > PREVIEW_MAX ? `${body.slice(0, PREVIEW_MAX)}…` : body}</p>
      <div class="qlmr-oh-ctas">
        ${button('Open', { size: 'sm', on: on.action('open', { id }) })}
        ${postButtons(visit, post)}
      </div>
    </li>`;
}

function drawNoPosts(visit: ShopVisit): Markup {
  if (!canPost(visit)) return empty('No posts yet.');
  return empty('No posts yet — write your first shop post.', {
    action: button(GLOSSARY.writeShopPost, { on: on.action('compose') }),
  });
}

function drawPosts(visit: ShopVisit): Markup {
  const { posts } = shopFeed(visit);
  if (!posts.items) {
    return posts.error
      ? failed(posts.error, on.action('refresh'), 'Try Again')
      : skeleton({ height: '6rem' });
  }
  if (posts.items.length === 0) return drawNoPosts(visit);
  return html`
    <div class="qlmr-oh-feed">
      ${feedModerationGroups(posts.items).map(
        ({ id, label, posts }) => html`
          <section data-key="${id}">
            <h3 class="qlmr-oh-post__group">${label}</h3>
            <ul class="qlmr-oh-posts">${posts.map((post) => drawPost(visit, post))}</ul>
          </section>`,
      )}
      ${moreButton(posts, on.action('more'))}
    </div>`;
}

/** Where the staff writes for the shop, and keeps order among what others write there. */
export const feed: Section = {
  draw(visit) {
    if (!feedConsoleVisible(visit.shop.viewerCan)) {
      return panel({ title: 'Feed' }, empty('You do not have access to moderate this feed.'));
    }
    const { open, posts } = shopFeed(visit);
    const refresh = button('Refresh', {
      size: 'sm',
      disabled: posts.isLoading,
      on: on.action('refresh'),
    });
    return html`
      ${outcome(visit, FEED)}
      ${
        open
          ? openPost(visit, open)
          : html`
              ${canPost(visit) && drawCompose(visit)}
              ${panel({ title: 'Feed', actions: refresh, key: 'feed' }, drawPosts(visit))}`
      }`;
  },
  on: [on, openPostEvents, moderationEvents],
  enter: (visit) => feedConsoleVisible(visit.shop.viewerCan) && loadPosts(visit),
};
