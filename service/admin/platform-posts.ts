/*
 * Keeps two in-memory lists, feed posts and news items, and registers the calls that read and edit
 * them. Input from a request passes a check that throws a `Refusal` before either list is touched,
 * so a refused call changes nothing. Each changing call also writes to `c.var.log`, because the
 * `admin` guard turns a successful change without an entry into an error. The returned `shown()`
 * merges both lists for the home page and works out expiry against the clock whenever it is
 * called, so nothing has to remove expired posts.
 */
import { randomUUID } from 'node:crypto';
import type { Announcement, HomeFeed, NewsItem } from '#shared/api/home-feed';
import {
  type AdminFeedItem,
  FEED_BODY_MAX,
  FEED_LINK_MAX,
  FEED_POST_KINDS,
  NEWS_BODY_MAX,
  NEWS_MAX,
  NEWS_TAG_MAX,
  PlatformNewsItem,
  POST_TITLE_MAX,
} from '#shared/api/platform-posts';
import { DAY_MS } from '#shared/lib/dates';
import { givenList, read } from '#shared/lib/reading';
import { isOneOf, type UnknownRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { isHttpUrl } from '#shared/lib/urls';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields, readTime } from '../core/request-body';
import { uploads } from '../core/uploads';
import { staffCalls } from './staff-calls';

/**
 * What an administrator may set. The service sets `id` and `publishedAt` itself when the post is
 * created.
 */
type Post = Omit<AdminFeedItem, 'id' | 'publishedAt'>;

/**
 * An address is optional: missing or blank input gives an empty string, which passes. Anything
 * else must be an http(s) URL within the length limit, measured after trimming.
 */
function soundAddress(value: unknown): string {
  const address = textOf(value).trim();
  if (address && (!isHttpUrl(address) || address.length > FEED_LINK_MAX)) {
    throw new Refusal(400, 'Links and pictures need an http(s) URL.');
  }
  return address;
}

/**
 * Builds a complete post from named fields, so unknown fields in the request are dropped. A
 * missing optional field gets its empty value instead of being left out: without `pinned` the post
 * is unpinned, and without `expiresAt` it never expires. The title is trimmed before it is
 * measured, the body is kept as typed.
 */
function soundPost(fields: UnknownRecord): Post {
  const { kind, title, body, link, imageUrl, pinned, expiresAt } = fields;
  const words = textOf(title).trim();
  if (!words || words.length > POST_TITLE_MAX) throw new Refusal(400, 'Give it a title.');
  if (!isOneOf(FEED_POST_KINDS, kind)) throw new Refusal(400, 'There is no such kind of post.');
  if (textOf(body).length > FEED_BODY_MAX) throw new Refusal(400, 'This is too long.');
  return {
    kind,
    title: words,
    body: textOf(body),
    link: soundAddress(link),
    imageUrl: soundAddress(imageUrl),
    pinned: pinned === true,
    expiresAt: readTime(expiresAt) ?? '',
  };
}

/**
 * The lengths count surrounding spaces, as the texts are stored untrimmed. An image may also be a
 * path below `/uploads/` or `/assets/`, which `shown()` completes with the origin.
 */
const isSoundNews = ({ title, body, tag, image = '' }: PlatformNewsItem) =>
  title.trim() !== '' &&
  title.length <= POST_TITLE_MAX &&
  body.length <= NEWS_BODY_MAX &&
  tag.length <= NEWS_TAG_MAX &&
  (image === '' || isHttpUrl(image) || /^\/(?:uploads|assets)\//.test(image));

/** The service's own announcements and news on the home page, and the calls to edit them. */
export function platformPosts({ http, origin, use }: Ground) {
  const { now } = use(clock);
  const { admin } = use(staffCalls);
  const { senderOf } = use(sessions);
  const { storeImage } = use(uploads);
  const daysAgo = (days: number) => new Date(now().getTime() - days * DAY_MS);
  // Spread first in the posts below, so that a field such as `pinned: true` can override it.
  const none = { link: '', imageUrl: '', pinned: false, expiresAt: '' };

  let posts: AdminFeedItem[] = [
    {
      ...none,
      id: 'welcome',
      kind: 'ANNOUNCEMENT',
      title: 'Pull up a chair',
      body: 'Every player, shop and event here is made up, so break whatever you like.',
      pinned: true,
      publishedAt: daysAgo(1).toISOString(),
    },
    {
      ...none,
      id: 'quick-match',
      kind: 'ANNOUNCEMENT',
      title: 'Tables are open tonight',
      body: 'Find somebody to play with in the arena.',
      publishedAt: daysAgo(2).toISOString(),
    },
  ];
  let news: PlatformNewsItem[] = [
    {
      tag: 'News',
      date: daysAgo(4).toISOString().slice(0, 10),
      title: 'Lost die found under the couch after six years',
      body: 'It shows a natural 20. Its owner wants the roll to count.',
      published: true,
      sort: 0,
    },
    {
      tag: 'Update',
      date: daysAgo(11).toISOString().slice(0, 10),
      title: 'How high should a camera hang?',
      body: 'High enough to see the whole board, low enough to read the cards: about as long as your arm.',
      published: true,
      sort: 0,
    },
  ];

  // Returns the stored object itself, not a copy: the patch call changes it in place and the
  // delete call finds it by identity.
  function existing(id: string): AdminFeedItem {
    const post = posts.find((one) => one.id === id);
    if (!post) throw new Refusal(404, 'This post is gone.');
    return post;
  }

  http.get('/api/admin/feed', admin, (c) => c.json<AdminFeedItem[]>(posts));
  http.post('/api/admin/feed', admin, async (c) => {
    const post = { ...soundPost(await bodyFields(c)), id: randomUUID(), publishedAt: now().toISOString() };
    // New posts go to the front, which keeps the list newest first without sorting.
    posts = [post, ...posts];
    c.var.log('feed_post_created', 'feed', post.id, post.title);
    return c.json(post, 201);
  });
  http.patch('/api/admin/feed/:id', admin, async (c) => {
    const post = existing(c.req.param('id'));
    // The fields are checked before `Object.assign` runs, so a refused edit leaves the post as it
    // was. A soundPost result has no `id` or `publishedAt`, so both survive the edit.
    Object.assign(post, soundPost(await bodyFields(c)));
    c.var.log('feed_post_saved', 'feed', post.id, post.title);
    return c.json(post);
  });
  http.delete('/api/admin/feed/:id', admin, (c) => {
    const post = existing(c.req.param('id'));
    posts = posts.filter((one) => one !== post);
    c.var.log('feed_post_deleted', 'feed', post.id, post.title);
    return c.body(null, 204);
  });

  // Only administrators get unpublished drafts.
  http.get('/api/news', (c) => {
    const isWriter = senderOf(c)?.role === 'admin';
    return c.json<PlatformNewsItem[]>(news.filter(({ published }) => published || isWriter));
  });
  http.put('/api/news', admin, async (c) => {
    // The call replaces the whole list: an item that isn't sent is gone, and one unsound item
    // refuses them all.
    const { success, output } = read(givenList(PlatformNewsItem), (await bodyFields(c)).items);
    if (!success || output.length > NEWS_MAX || !output.every(isSoundNews)) {
      throw new Refusal(400, 'This is no list of news.');
    }
    news = output;
    c.var.log('news_saved', 'news', '', `${news.length} posts`);
    return c.json({ items: news });
  });

  // Both paths do the same: they store the picture and answer with its URL. Attaching it to a post
  // or news item takes a separate call.
  for (const path of ['/api/admin/feed/upload', '/api/news/upload'] as const) {
    http.post(path, admin, async (c) => {
      const { file } = await c.req.parseBody();
      const url = await storeImage('feed', file);
      c.var.log('feed_image_uploaded', 'feed', '', url);
      return c.json({ url });
    });
  }

  // An empty `link` or `imageUrl` spreads to nothing, so the key is absent from the answer instead
  // of being an empty string.
  const shown = ({ id, title, body, publishedAt, link, imageUrl }: AdminFeedItem): NewsItem => ({
    id,
    title,
    body,
    publishedAt,
    ...(link && { link }),
    ...(imageUrl && { imageUrl }),
  });

  return {
    /** What the home page shows now. */
    shown(): Pick<HomeFeed, 'announcements' | 'news'> {
      // The check for an empty `expiresAt` has to come first: `Date.parse('')` is NaN, and no
      // comparison with NaN is true, so posts without an end would vanish.
      const current = posts.filter(({ expiresAt }) => !expiresAt || Date.parse(expiresAt) > now().getTime());
      // Lower `sort` values come first and a missing one counts as 0: items with 2, none and 1
      // come out as none, 1, 2. Equal values keep their stored order. `toSorted` returns a copy,
      // so the stored list isn't reordered.
      const listed = news
        .filter(({ published }) => published)
        .toSorted((one, other) => (one.sort ?? 0) - (other.sort ?? 0))
        .map(
          ({ title, body, date, image }): NewsItem => ({
            id: `${date} ${title}`,
            title,
            body,
            publishedAt: date,
            ...(image && { imageUrl: image.startsWith('/') ? origin + image : image }),
          }),
        );
      // Feed posts of the kind NEWS stand before the news items, whatever their dates.
      return {
        announcements: current
          .filter(({ kind }) => kind === 'ANNOUNCEMENT')
          .map((post): Announcement => ({ ...shown(post), pinned: post.pinned })),
        news: [...current.filter(({ kind }) => kind === 'NEWS').map(shown), ...listed],
      };
    },
  };
}
