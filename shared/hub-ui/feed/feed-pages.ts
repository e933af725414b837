import { type FeedComment, FeedCommentsAnswer, type FeedPost, FeedPostsAnswer } from '#shared/api/feeds';
import { hubApiErrorText } from '#shared/hub-ui/change';
import type { ShopVisit } from '#shared/hub-ui/hub';
import { type ApiResult, broughtBy } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';

/** A list that comes page by page. */
export interface Pages<Item> {
  /** Null until the first page has come. */
  items: readonly Item[] | null;
  /** Where the next page begins; null at the end. */
  next: string | null;
  isLoading: boolean;
  error: string;
}

const noPages = { items: null, next: null, isLoading: false, error: '' };

export const shopFeed = kept((_: ShopVisit) => ({
  posts: { ...noPages } as Pages<FeedPost>,
  /** The post that is read with its comments, as the list knew it until it came anew. */
  open: null as { id: string; post: FeedPost | null; error: string } | null,
  comments: { ...noPages } as Pages<FeedComment>,
}));

interface Source<Item> {
  kind: string;
  path: string;
  read(answer: ApiResult): { items: readonly Item[]; next: string | null } | null;
  failure: string;
}

/** Loads the first page, or the one after those that are there. */
async function load<Item extends { id: string }>(
  visit: ShopVisit,
  pages: Pages<Item>,
  part: 'first' | 'next',
  { kind, path, read, failure }: Source<Item>,
): Promise<void> {
  pages.isLoading = true;
  pages.error = '';
  const cursor = part === 'next' ? pages.next : null;
  const query = cursor === null ? '' : `?cursor=${encodeURIComponent(cursor)}`;
  const answer = await visit.frame.ask(visit.host.api('GET', path + query), kind);
  if (!answer) return;
  pages.isLoading = false;
  const page = read(answer);
  if (!page) {
    pages.error = hubApiErrorText(answer, failure);
    return;
  }
  const before = cursor === null ? [] : (pages.items ?? []);
  // Whatever was written meanwhile has moved some of them to the next page.
  pages.items = [...before, ...page.items.filter(({ id }) => !before.some((one) => one.id === id))];
  pages.next = page.next;
}

export function feedPath({ shop }: ShopVisit): string {
  return `/feeds/shop/${encodeURIComponent(shop.id)}/posts`;
}

export const postPath = (id: string) => `/posts/${encodeURIComponent(id)}`;

export function loadPosts(visit: ShopVisit, part: 'first' | 'next' = 'first'): Promise<void> {
  return load(visit, shopFeed(visit).posts, part, {
    kind: 'posts',
    path: feedPath(visit),
    read(answer) {
      const page = broughtBy(answer, FeedPostsAnswer);
      return page && { items: page.posts, next: page.nextCursor };
    },
    failure: 'Could not load the feed',
  });
}

export async function loadComments(visit: ShopVisit, part: 'first' | 'next' = 'first'): Promise<void> {
  const { open, comments } = shopFeed(visit);
  if (!open) return;
  await load(visit, comments, part, {
    kind: 'comments',
    path: `${postPath(open.id)}/comments`,
    read(answer) {
      const page = broughtBy(answer, FeedCommentsAnswer);
      return page && { items: page.comments, next: page.nextCursor };
    },
    failure: 'Could not load the comments',
  });
}

/** Shows no post, or another one: comments that are still to come belong to the one before. */
export function setOpen(visit: ShopVisit, id: string | null): void {
  const own = shopFeed(visit);
  const post = own.posts.items?.find((one) => one.id === id) ?? null;
  own.open = id === null ? null : { id, post, error: '' };
  own.comments = { ...noPages };
}
