/*
 * Provides the shop's section of the hub: the shared feed view, plus a form for new posts if the
 * viewer may write them. The visit is turned into a desk by `shopFeed`, and the loading, drawing
 * and moderation code works on that desk. Typed text goes from the input handlers into `compose`
 * and is drawn back from there, so it outlives a redraw. Publishing clears it and reloads the
 * list.
 */
import { LOSES_TEXT } from '#modules/kit/frame/ask-before-leaving';
import { isBusy, outcome, say } from '#modules/kit/frame/changes';
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { pageEvents, pieceEvents, type Sent } from '#modules/kit/frame/page-events';
import { term } from '#modules/kit/frame/term';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { textArea, textField } from '#modules/kit/pieces/fields';
import { empty } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { change } from '#modules/organizer-hub/change';
import { type Section, type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { FEED_BODY_MAX, FEED_TITLE_MAX } from '#shared/feed/feed-posts';
import { html, type Markup } from '#shared/lib/markup';
import { numberOr } from '#shared/lib/numbers';
import { type FeedDesk, feedPath, loadPosts } from './feed-pages';
import { feedEvents, feedView } from './feed-view';
import { FEED } from './moderation';

/**
 * Separate from `FEED`, so that a failure to publish appears inside the form and only the form is
 * disabled while it is sending.
 */
const COMPOSE = 'compose';

/**
 * Relies on `kept` returning the same desk for the same visit, since the flag set in `leave` and
 * the feed's state belong to that object.
 */
const shopFeed = kept(
  ({ frame, host, shop, refresh }: ShopVisit): FeedDesk => ({
    frame,
    api: host.api,
    kind: 'shop',
    id: shop.id,
    words: { retry: 'Try Again', back: 'Back to Feed' },
    refresh,
    isLeft: false,
  }),
);

/** The text of the new post. */
const compose = kept((_: ShopVisit) => ({ title: '', body: '' }));

const publish = change<Sent>({
  place: COMPOSE,
  // Returns either a request or a text. With a text nothing is sent, and the text is shown as the
  // outcome: a title of two spaces is trimmed to "" and leads to the message.
  send({ fields }, visit) {
    const [title, body] = [fields.text('title').trim(), fields.text('body').trim()];
    // Stored before the check and the request, so that the form still holds the text after either
    // has failed.
    Object.assign(compose(visit), { title, body });
    return title && body
      ? visit.host.api('POST', feedPath(shopFeed(visit)), { title, body })
      : 'Add a title and some text to post.';
  },
  failure: 'Could not publish the post',
  done(_, visit) {
    // Runs only after success. The message goes to the desk under `FEED`, so it appears above the
    // list rather than in the form.
    Object.assign(compose(visit), { title: '', body: '' });
    say(shopFeed(visit), FEED, { tone: 'neutral', text: 'Post published.' });
  },
  reloads: (visit) => loadPosts(shopFeed(visit)),
});

const on = pageEvents<ShopVisit>()({
  actions: {
    'f-compose-focus': (_, { frame }) =>
      frame.root.querySelector<HTMLElement>('.qlmr-oh-compose [name=title]')?.focus(),
  },
  forms: { 'feed-post': publish },
  inputs: {
    'fc-title': ({ value }, visit) => {
      // The hub redraws regularly, and the form is drawn with the stored values. Without this, a
      // redraw would use outdated text.
      compose(visit).title = value;
    },
    'fc-body': ({ value }, visit) => {
      compose(visit).body = value;
    },
  },
});

/**
 * A host that names no surface counts as "web" and therefore gets no form, whatever the viewer's
 * rights are.
 */
function canPostToFeed({ shop, host }: ShopVisit): boolean {
  return shopAllows(shop, 'feed.post') && ['mobile', 'desktop'].includes(host.surface);
}

function drawCompose(visit: ShopVisit): Markup {
  const disabled = isBusy(visit, COMPOSE);
  const { title, body } = compose(visit);
  // Limits from the library take precedence; the shared constants apply if it provides no number.
  const { POST_TITLE_MAX, POST_BODY_MAX } = library('posts');
  return panel(
    { title: term('writeShopPost'), key: 'compose' },
    html`
      <form class="qlmr-oh-compose"${on.form('feed-post')}>
        ${textField({
          name: 'title',
          label: 'Title',
          value: title,
          disabled,
          control: { maxlength: numberOr(POST_TITLE_MAX, FEED_TITLE_MAX) },
          on: on.input('fc-title'),
        })}
        ${textArea({
          name: 'body',
          label: 'Post',
          value: body,
          disabled,
          control: { maxlength: numberOr(POST_BODY_MAX, FEED_BODY_MAX), rows: 4 },
          on: on.input('fc-body'),
        })}
        ${outcome(visit, COMPOSE)}
        ${buttonRow(button(disabled ? 'Posting…' : 'Post', { look: 'primary', submits: true, disabled }))}
      </form>`,
  );
}

/**
 * The button moves the focus to the form's title field, so it is offered under the same condition
 * as the form itself.
 */
function drawNoPosts(visit: ShopVisit): Markup {
  if (!canPostToFeed(visit)) return empty('No posts yet.');
  return empty('No posts yet — write your first shop post.', {
    action: button(term('writeShopPost'), { on: on.action('f-compose-focus') }),
  });
}

/** The shop's feed, with a form for new posts and moderation controls. */
export const feed: Section = {
  draw(visit) {
    // `load` makes the same check, so a viewer without access causes no request for posts.
    if (!hostRules.feedConsoleVisible(visit.shop.viewerCan)) {
      return panel({ title: 'Feed' }, empty('You do not have access to moderate this feed.'));
    }
    return feedView(shopFeed(visit), {
      compose: canPostToFeed(visit) && drawCompose(visit),
      noPosts: drawNoPosts(visit),
    });
  },
  on: [on, ...feedEvents.map((events) => pieceEvents(events, shopFeed))],
  // Spaces alone don't count as input, so they don't hold the viewer back.
  unsaved(visit) {
    const { title, body } = compose(visit);
    return title.trim() || body.trim() ? LOSES_TEXT : null;
  },
  load: (visit) => hostRules.feedConsoleVisible(visit.shop.viewerCan) && loadPosts(shopFeed(visit)),
  // The flag isn't reset. This section doesn't set `stays`, so the hub starts the next entry with
  // a new visit.
  leave(visit) {
    shopFeed(visit).isLeft = true;
  },
};
