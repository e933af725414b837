/*
 * Defines posts and comments, and the rules for who sees them, who may delete them and how they
 * are listed. newPost and addComment create mutable records that refer to each other. The
 * functions ending in AsSeenBy turn a record into a plain answer for one account, including what
 * that account may do. They do not check visibility themselves, so a caller has to apply isSeenBy
 * first. For a list, inFeedOrder sorts the posts and pageOf cuts a page out of the sorted result.
 */
import { randomUUID } from 'node:crypto';
import type { FeedComment, FeedPost } from '#shared/api/feeds';
import type { PlayerRecord } from '#shared/api/players';
import type { ReactionKey } from '#shared/feed/feed-posts';
import type { GameType } from '#shared/games/game-types';
import { sortedBy } from '#shared/lib/sorting';
import type { Account } from '../../accounts/account';
import type { Shop } from '../../shops/shop';
import type { Feed } from './feed-table';

interface Contribution {
  readonly id: string;
  readonly author: PlayerRecord;
  body: string;
  readonly createdAt: Date;
  hidden: boolean;
  /** A deleted post keeps its place in the list, because clients use its id as the cursor for the next page. */
  isDeleted: boolean;
}

/**
 * Points back to its post, which in turn lists the comment. This cycle cannot go through
 * JSON.stringify, so answers are built with commentAsSeenBy.
 */
export interface Comment extends Contribution {
  readonly post: Post;
}

export interface Post extends Contribution {
  readonly feed: Feed;
  title: string;
  readonly asShop: Shop | null;
  readonly gameType: GameType | null;
  /**
   * The reference is fixed but the array grows: addComment appends to it.
   */
  readonly comments: Comment[];
  /** Player → their reaction. */
  readonly reactions: Map<PlayerRecord, ReactionKey>;
  pinned: boolean;
  commentsLocked: boolean;
}

type NewPost = Pick<Post, 'feed' | 'title' | 'author' | 'body' | 'createdAt'> & Partial<Post>;

/**
 * Creates the list and the map anew on each call, so no two posts share them by default. The given
 * fields come last and win over the defaults, even with an explicit undefined.
 */
export function newPost(given: NewPost): Post {
  return {
    id: randomUUID(),
    hidden: false,
    isDeleted: false,
    asShop: null,
    gameType: null,
    comments: [],
    reactions: new Map(),
    pinned: false,
    commentsLocked: false,
    ...given,
  };
}

/**
 * Appends without sorting or checking commentsLocked, so the caller has to check the lock and add
 * comments in order of time.
 */
export function addComment(post: Post, author: PlayerRecord, body: string, createdAt: Date): Comment {
  const comment = { id: randomUUID(), post, author, body, createdAt, hidden: false, isDeleted: false };
  post.comments.push(comment);
  return comment;
}

/** Hidden contributions are only visible to moderators. */
export function isSeenBy(account: Account, feed: Feed, { hidden, isDeleted }: Contribution): boolean {
  // Deletion outranks everything: not even a moderator sees a deleted contribution.
  return !isDeleted && feed.canRead(account) && (!hidden || feed.canModerate(account));
}

/**
 * Compares player records by identity, so both sides must hold the same object and not a copy.
 */
export function mayDelete(account: Account, feed: Feed, { author }: Contribution): boolean {
  return author === account.player || feed.canModerate(account);
}

/**
 * Picks the public fields one by one, so that isDeleted and the rest of the author's record stay
 * out of the answer.
 */
const contribution = ({ id, author, body, createdAt, hidden }: Contribution) => ({
  id,
  body,
  author: { id: author.id, displayName: author.displayName },
  createdAt: createdAt.toISOString(),
  hidden,
});

/** The keys of the table whose value is true. */
function rights<Right extends string>(table: Readonly<Record<Right, boolean>>): Right[] {
  // Turns { react: true, pin: false } into ["react"].
  return (Object.keys(table) as Right[]).filter((right) => table[right]);
}

export function postAsSeenBy(account: Account, post: Post): FeedPost {
  const { feed, title, asShop, gameType, pinned, commentsLocked, reactions } = post;
  return {
    ...contribution(post),
    title,
    ...(asShop && { asShop: { id: asShop.id, name: asShop.name } }),
    gameType,
    pinned,
    commentsLocked,
    myReaction: reactions.get(account.player) ?? null,
    viewerCan: rights({
      react: feed.canJoin(account),
      comment: feed.canJoin(account),
      moderate: feed.canModerate(account),
      pin: feed.canPin(account),
      delete: mayDelete(account, feed, post),
    }),
  };
}

export function commentAsSeenBy(account: Account, comment: Comment): FeedComment {
  const { feed } = comment.post;
  return {
    ...contribution(comment),
    viewerCan: rights({ moderate: feed.canModerate(account), delete: mayDelete(account, feed, comment) }),
  };
}

/**
 * Pinned posts come first, and the newest first within each group. If only b is pinned, the first
 * comparison gives 1 - 0 = 1 and puts b ahead.
 */
export function inFeedOrder(posts: readonly Post[]): Post[] {
  return sortedBy(
    posts,
    (a, b) => Number(b.pinned) - Number(a.pinned),
    (a, b) => b.createdAt.getTime() - a.createdAt.getTime(),
  );
}

/** The next `size` visible items after the one that the cursor names. */
export function pageOf<Item extends { id: string }>(
  items: readonly Item[],
  cursor: string | undefined,
  size: number,
  isSeen: (item: Item) => boolean,
): { page: Item[]; nextCursor: string | null } {
  // Without a cursor, or with an unknown one, findIndex gives -1 and the slice starts at 0, the
  // first page. The cursor is looked up before filtering, so it still works when its item has
  // become invisible since.
  const rest = items.slice(items.findIndex(({ id }) => id === cursor) + 1).filter(isSeen);
  const page = rest.slice(0, size);
  // Names a cursor only if visible items remain. With five of them and a size of 2, the pages hold
  // 2, 2 and 1 items, and the third ends with null.
  return { page, nextCursor: (rest.length > size && page.at(-1)?.id) || null };
}
