import type { ServiceApi } from '#modules/kit/frame/edits';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import { CommentPage, type FeedComment, FeedPage, type FeedPost } from '#shared/api/feeds';

/** The context of a feed with moderation controls, for shops and Houses. */
export interface FeedDesk {
  readonly frame: PageFrame;
  readonly api: ServiceApi;
  readonly kind: 'shop' | 'house';
  /** The id of the shop or House. */
  readonly id: string;
  /** Texts that differ between hosts. */
  readonly words: { retry: string; back: string };
  refresh(): Promise<void>;
  /** Set when the feed is closed. Opening it again starts with a new `FeedDesk`. */
  isLeft: boolean;
}

/** A list that is loaded page by page. */
export interface Pages<Item> {
  /** Null until the first page is loaded. */
  items: readonly Item[] | null;
  /** Cursor of the next page; null at the end. */
  next: string | null;
  isLoading: boolean;
  error: string;
}

const noPages = { items: null, next: null, isLoading: false, error: '' };

export const feedState = kept((_: FeedDesk) => ({
  posts: { ...noPages } as Pages<FeedPost>,
  /** The open post. Until it is loaded, `post` is the list's copy. */
  open: null as { id: string; post: FeedPost | null; error: string } | null,
  comments: { ...noPages } as Pages<FeedComment>,
}));

interface Source<Item> {
  kind: string;
  path: string;
  read(answer: ApiResult): { items: readonly Item[]; next: string | null } | null;
  failure: string;
}

/** Loads the first page, or appends the next one. */
async function load<Item extends { id: string }>(
  desk: FeedDesk,
  pages: Pages<Item>,
  part: 'first' | 'next',
  { kind, path, read, failure }: Source<Item>,
): Promise<void> {
  // The answer to a change may arrive after the feed was closed. A request here would cancel that of the new
  // `FeedDesk`.
  if (desk.isLeft) return;
  pages.isLoading = true;
  pages.error = '';
  const cursor = part === 'next' ? pages.next : null;
  const query = cursor === null ? '' : `?cursor=${encodeURIComponent(cursor)}`;
  const answer = await desk.frame.ask(desk.api('GET', path + query), kind);
  if (!answer) return;
  pages.isLoading = false;
  const page = read(answer);
  if (!page) {
    pages.error = hubApiErrorText(answer, failure);
    return;
  }
  const before = cursor === null ? [] : (pages.items ?? []);
  // New posts shift older ones to the next page, so skip duplicates.
  pages.items = [...before, ...page.items.filter(({ id }) => !before.some((one) => one.id === id))];
  pages.next = page.next;
}

export function feedPath({ kind, id }: FeedDesk): string {
  return `/feeds/${kind}/${encodeURIComponent(id)}/posts`;
}

export const postPath = (id: string) => `/posts/${encodeURIComponent(id)}`;

export function loadPosts(desk: FeedDesk, part: 'first' | 'next' = 'first'): Promise<void> {
  return load(desk, feedState(desk).posts, part, {
    kind: 'posts',
    path: feedPath(desk),
    read(answer) {
      const page = broughtBy(answer, FeedPage);
      return page && { items: page.posts, next: page.nextCursor };
    },
    failure: 'Could not load the feed',
  });
}

export async function loadComments(desk: FeedDesk, part: 'first' | 'next' = 'first'): Promise<void> {
  const { open, comments } = feedState(desk);
  if (!open) return;
  await load(desk, comments, part, {
    kind: 'comments',
    path: `${postPath(open.id)}/comments`,
    read(answer) {
      const page = broughtBy(answer, CommentPage);
      return page && { items: page.comments, next: page.nextCursor };
    },
    failure: 'Could not load the comments',
  });
}

/** Opens a post or closes it (null). Ignores pending comments of the previous one. */
export function setOpen(desk: FeedDesk, id: string | null): void {
  const own = feedState(desk);
  const post = own.posts.items?.find((one) => one.id === id) ?? null;
  own.open = id === null ? null : { id, post, error: '' };
  own.comments = { ...noPages };
}
