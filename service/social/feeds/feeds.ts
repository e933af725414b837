/*
 * Serves the feeds over HTTP: listing them, reading and writing posts and comments, reacting,
 * moderating and deleting. All posts are in one array, with the comments and reactions on the post
 * itself. A request first finds its feed, post or comment, which also checks that the account may
 * see it or leaves that to the handler, then asks the feed for permission, and only then changes
 * anything. Deleting sets a flag, so reports can still show the thread. The result gives other
 * code the visible posts of a feed.
 */
import type { Context } from 'hono';
import type {
  FeedChannel,
  FeedCommentAnswer,
  FeedCommentsAnswer,
  FeedPostAnswer,
  FeedPostsAnswer,
  FeedsAnswer,
  ReactionAnswer,
} from '#shared/api/feeds';
import type { PlayerRecord } from '#shared/api/players';
import { FEED_BODY_MAX, FEED_COMMENT_MAX, FEED_TITLE_MAX, REACTION_KEYS } from '#shared/feed/feed-posts';
import { FEED_KINDS, type FeedRef, STORE_EVENTS_FEED, sameFeed } from '#shared/feed/feed-refs';
import { isGameType } from '#shared/games/game-types';
import { MINUTE_MS } from '#shared/lib/dates';
import { isOneOf } from '#shared/lib/records';
import type { Account } from '../../accounts/account';
import { accounts } from '../../accounts/accounts';
import { bans } from '../../accounts/bans';
import { sessions } from '../../accounts/sessions';
import { attemptLimit } from '../../core/attempt-limit';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { bodyFields } from '../../core/request-body';
import { players } from '../../players/players';
import { rootNamespace } from '../../realtime/root-namespace';
import { reportableMessages } from '../../reports/reportable-messages';
import { checkedText } from './check-text';
import { type Feed, feedTable } from './feed-table';
import { seedPosts } from './seed-posts';
import {
  addComment,
  type Comment,
  commentAsSeenBy,
  inFeedOrder,
  isSeenBy,
  mayDelete,
  newPost,
  type Post,
  pageOf,
  postAsSeenBy,
} from './threads';

const POSTS_PER_PAGE = 10;
const COMMENTS_PER_PAGE = 20;
const REPEATED_WITHIN_MS = 10 * MINUTE_MS;

/**
 * Stands for an unknown id as well as for something the account may not see, so the answer doesn't
 * tell which it was.
 */
const gone = () => new Refusal(404, 'This was deleted.');

function refuseUnless(isAllowed: boolean): void {
  if (!isAllowed) throw new Refusal(403, 'This is not for you to do.', 'FORBIDDEN');
}

/**
 * The players whose names follow an "@". If several names match, as "Marlo" and "MarloTinderbox", the longest counts.
 */
function namedAfterAt(text: string, players: readonly PlayerRecord[]): Set<PlayerRecord> {
  const named = [...text.matchAll(/@/g)].flatMap(({ index }) => {
    const rest = text.slice(index + 1);
    const matching = players.filter(({ displayName }) => rest.startsWith(displayName));
    // Without a match this is -Infinity, which does no harm, as the filter below then has an empty
    // list.
    const longest = Math.max(...matching.map(({ displayName }) => displayName.length));
    return matching.filter(({ displayName }) => displayName.length === longest);
  });
  // The Set makes sure that a player who is named twice is notified once.
  return new Set(named);
}

/** Posts, comments and reactions in the feeds of topics, Houses and shops. */
export function feeds(ground: Ground) {
  const { http, use } = ground;
  const { now } = use(clock);
  const { member } = use(sessions);
  const { io } = use(rootNamespace);
  const { of: accountOf } = use(accounts);
  const { spoken } = use(bans);
  const { all: allPlayers, onErased } = use(players);
  const table = use(feedTable);
  const posts: Post[] = seedPosts(use(players).cast, table, now());
  // One limit for posts and comments together, counted per player.
  const pace = attemptLimit(now, { most: 10, withinMs: MINUTE_MS });

  // Erases a player's posts and comments, except those written in the name of a shop.
  onErased((player) => {
    for (const post of posts) {
      // Reactions are removed from every post, not only from the player's own.
      post.reactions.delete(player);
      // This has to come before the post itself is handled: the check below counts the comments
      // that aren't deleted, and the player's own must not be among them. A post with two comments
      // by its author is deleted, while one with a single comment by someone else stays as an
      // empty post.
      for (const comment of post.comments) {
        if (comment.author === player) Object.assign(comment, { body: '', isDeleted: true });
      }
      if (post.author !== player || post.asShop) continue;
      // A post with comments of others stays as an empty one, as the comments belong to them.
      const isDeleted = post.isDeleted || post.comments.every((comment) => comment.isDeleted);
      Object.assign(post, { title: 'Deleted post', body: '', isDeleted });
    }
  });

  // Finds the feed named in the path, or refuses with BAD_FEED. It doesn't check any permission,
  // so the handlers must do that themselves.
  function feedOf(c: Context): Feed {
    const { kind, key = '' } = c.req.param();
    const feed = isOneOf(FEED_KINDS, kind) && table.find({ kind, key });
    if (!feed) throw new Refusal(404, 'There is no such feed.', 'BAD_FEED');
    return feed;
  }

  // Every route for a single post goes through here, so that a post the account can't see can't be
  // changed or commented on either.
  function postOf(account: Account, id: string): Post {
    const post = posts.find((candidate) => candidate.id === id);
    if (!post || !isSeenBy(account, post.feed, post)) throw gone();
    return post;
  }

  const commentWithId = (id: string) =>
    posts.flatMap(({ comments }) => comments).find((comment) => comment.id === id);

  // Checks the post before the comment, as a comment can't be seen when its post can't. The
  // refusal then comes from postOf.
  function commentOf(account: Account, id: string): Comment {
    const comment = commentWithId(id);
    if (!comment || !isSeenBy(account, postOf(account, comment.post.id).feed, comment)) throw gone();
    return comment;
  }

  /** Refuses accounts with an unconfirmed address, and too many texts in a short time. */
  function checkWriter({ emailVerified, player }: Account): void {
    // Comes before the count, so a refused account doesn't use up attempts.
    if (!emailVerified) throw new Refusal(403, 'Verify your email first.', 'INELIGIBLE');
    pace.count(player.id);
  }

  /** Refuses a text that the author has posted before, as happens by a double click. Posts also compare the title. */
  function refuseRepeated(
    author: PlayerRecord,
    earlier: readonly (Post | Comment)[],
    body: string,
    title?: string,
  ): void {
    // Only the author's latest text that isn't deleted counts, so writing A, B and A again is
    // allowed, and so is repeating a text after deleting it. The list must have the oldest first.
    const last = earlier.findLast((item) => item.author === author && !item.isDeleted);
    // Exactly ten minutes is still too soon: a text from 9:00 is refused at 9:10:00 and accepted a
    // millisecond later.
    if (!last || now().getTime() - last.createdAt.getTime() > REPEATED_WITHIN_MS) return;
    // Comments have no title, so for them an equal body is enough.
    const isSame = last.body === body && (!('title' in last) || last.title === title);
    if (isSame) throw new Refusal(409, 'You have just said so.', 'DUPLICATE');
  }

  /** Notifies the players mentioned in a text, unless they can't read the feed. */
  function notifyMentioned(feed: Feed, author: PlayerRecord, text: string): void {
    const from = { playerId: author.id, name: author.displayName };
    for (const player of namedAfterAt(text, allPlayers())) {
      // Writing your own name doesn't notify you.
      if (player === author) continue;
      const account = accountOf(player);
      // Sends to the room that is named after the player's id. A player without an account gets
      // nothing, as their right to read can't be checked.
      if (account && feed.canRead(account)) io.to(player.id).emit('chat:mention', { from, snippet: text });
    }
  }

  http.get('/api/feeds', member, (c) => {
    const { account } = c.var;
    // Leaves out feeds that the account can read but doesn't follow, such as those of most shops.
    const listed = table.feeds().filter((feed) => feed.isListed(account));
    return c.json<FeedsAnswer>({
      feeds: listed.map((feed): FeedChannel => {
        const { kind, key, title, gameType, shop } = feed;
        return {
          kind,
          key,
          title,
          gameType,
          viewerCan: feed.canPost(account) ? ['read', 'post'] : ['read'],
          ...(shop && { shop: { id: shop.id, name: shop.name } }),
        };
      }),
    });
  });

  http.get('/api/feeds/:kind/:key/posts', member, (c) => {
    const { account } = c.var;
    const feed = feedOf(c);
    refuseUnless(feed.canRead(account));
    // Comparing by identity works because the feed table returns the same object for a House, shop
    // or topic each time.
    const inOrder = inFeedOrder(posts.filter((post) => post.feed === feed));
    const isSeen = (post: Post) => isSeenBy(account, feed, post);
    const { page, nextCursor } = pageOf(inOrder, c.req.query('cursor'), POSTS_PER_PAGE, isSeen);
    return c.json<FeedPostsAnswer>({ posts: page.map((post) => postAsSeenBy(account, post)), nextCursor });
  });

  // Finds out first whether the account may post at all, then reads and checks the texts, and
  // counts the attempt last. A post that is refused for its feed, text or repetition therefore
  // doesn't use up the pace limit.
  http.post('/api/feeds/:kind/:key/posts', member, async (c) => {
    const { account } = c.var;
    const feed = feedOf(c);
    refuseUnless(feed.canPost(account));
    const { title, body, gameType, asShopId } = await bodyFields(c);
    // Null both when no shop was asked for and when the account can't post for it, so the next
    // line has to tell these cases apart.
    const asShop = table.shopOf(account, asShopId);
    // Passes with a permitted shop, or with no asShopId in a feed other than store events. A shop
    // that isn't permitted is refused instead of posting under the player's own name, and store
    // events always need a shop.
    refuseUnless(asShop !== null || (asShopId === undefined && !sameFeed(feed, STORE_EVENTS_FEED)));
    // The checks run on what `spoken` returns, which is also the text that is stored.
    const texts = {
      title: checkedText(spoken(account.player, title), FEED_TITLE_MAX),
      body: checkedText(spoken(account.player, body), FEED_BODY_MAX),
    };
    const earlier = posts.filter((post) => post.feed === feed);
    // From here to the push nothing is awaited, so two equal requests can't both pass this check
    // before one of them is stored.
    refuseRepeated(account.player, earlier, texts.body, texts.title);
    checkWriter(account);
    // An unknown game type isn't refused but becomes null.
    const post = newPost({
      feed,
      ...texts,
      author: account.player,
      createdAt: now(),
      asShop,
      gameType: isGameType(gameType) ? gameType : null,
    });
    posts.push(post);
    notifyMentioned(feed, account.player, post.body);
    return c.json<FeedPostAnswer>({ post: postAsSeenBy(account, post) }, 201);
  });

  http.get('/api/posts/:id', member, (c) => {
    const { account } = c.var;
    return c.json<FeedPostAnswer>({ post: postAsSeenBy(account, postOf(account, c.req.param('id'))) });
  });

  http.patch('/api/posts/:id', member, async (c) => {
    const { account } = c.var;
    const post = postOf(account, c.req.param('id'));
    const { hidden, pinned, commentsLocked } = await bodyFields(c);
    // A field that is missing or isn't a boolean leaves the post as it is, so a request can change
    // one setting alone.
    if (typeof hidden === 'boolean') {
      refuseUnless(post.feed.canModerate(account));
      post.hidden = hidden;
    }
    if (typeof pinned === 'boolean') {
      refuseUnless(post.feed.canPin(account));
      post.pinned = pinned;
    }
    if (typeof commentsLocked === 'boolean') {
      // Locking the comments needs the right to pin, not the right to moderate.
      refuseUnless(post.feed.canPin(account));
      post.commentsLocked = commentsLocked;
    }
    return c.json<FeedPostAnswer>({ post: postAsSeenBy(account, post) });
  });

  http.delete('/api/posts/:id', member, (c) => {
    const { account } = c.var;
    const post = postOf(account, c.req.param('id'));
    refuseUnless(mayDelete(account, post.feed, post));
    // The post stays in the array, so that a report can still find it, and postOf answers "gone"
    // from now on.
    post.isDeleted = true;
    return c.body(null, 204);
  });

  http.put('/api/posts/:id/reaction', member, async (c) => {
    const { account } = c.var;
    const { feed, reactions } = postOf(account, c.req.param('id'));
    refuseUnless(feed.canJoin(account));
    const { key } = await bodyFields(c);
    if (!isOneOf(REACTION_KEYS, key)) throw new Refusal(400, 'There is no such reaction.', 'BAD_REACTION');
    // Keyed by player, so a new reaction replaces the former one and nobody has two on a post.
    reactions.set(account.player, key);
    return c.json<ReactionAnswer>({ myReaction: key });
  });

  http.delete('/api/posts/:id/reaction', member, (c) => {
    const { account } = c.var;
    // Needs no permission beyond seeing the post, so a player can always take back a reaction
    // there. Without one, nothing changes.
    postOf(account, c.req.param('id')).reactions.delete(account.player);
    return c.json<ReactionAnswer>({ myReaction: null });
  });

  http.get('/api/posts/:id/comments', member, (c) => {
    const { account } = c.var;
    const { feed, comments } = postOf(account, c.req.param('id'));
    const isSeen = (comment: Comment) => isSeenBy(account, feed, comment);
    // Comments are paged in the order in which the post holds them, without the sorting that posts
    // get.
    const { page, nextCursor } = pageOf(comments, c.req.query('cursor'), COMMENTS_PER_PAGE, isSeen);
    return c.json<FeedCommentsAnswer>({
      comments: page.map((comment) => commentAsSeenBy(account, comment)),
      nextCursor,
    });
  });

  http.post('/api/posts/:id/comments', member, async (c) => {
    const { account } = c.var;
    const post = postOf(account, c.req.param('id'));
    refuseUnless(post.feed.canJoin(account));
    // Comes after the permission check, so someone who can't join gets FORBIDDEN even if the
    // comments are locked. Locking doesn't affect comments already written.
    if (post.commentsLocked) throw new Refusal(409, 'Nobody can comment here.', 'COMMENTS_LOCKED');
    const body = checkedText(spoken(account.player, (await bodyFields(c)).body), FEED_COMMENT_MAX);
    // Compares only with comments under this post, so the same words under another post are fine.
    refuseRepeated(account.player, post.comments, body);
    checkWriter(account);
    const comment = addComment(post, account.player, body, now());
    notifyMentioned(post.feed, account.player, body);
    return c.json<FeedCommentAnswer>({ comment: commentAsSeenBy(account, comment) }, 201);
  });

  http.patch('/api/comments/:id', member, async (c) => {
    const { account } = c.var;
    const comment = commentOf(account, c.req.param('id'));
    refuseUnless(comment.post.feed.canModerate(account));
    // Anything but true shows the comment again, also a body without this field, unlike the
    // settings of a post.
    comment.hidden = (await bodyFields(c)).hidden === true;
    return c.json<FeedCommentAnswer>({ comment: commentAsSeenBy(account, comment) });
  });

  http.delete('/api/comments/:id', member, (c) => {
    const { account } = c.var;
    const comment = commentOf(account, c.req.param('id'));
    refuseUnless(mayDelete(account, comment.post.feed, comment));
    comment.isDeleted = true;
    return c.body(null, 204);
  });

  /** All posts of the feed that this account may see. */
  function postsFor(account: Account, ref: FeedRef): Post[] {
    // Goes through sameFeed, as the caller has only a reference and not the feed object. The
    // objects returned are the stored posts, not copies.
    return posts.filter(({ feed, ...post }) => sameFeed(feed, ref) && isSeenBy(account, feed, post));
  }

  const { add } = use(reportableMessages);
  // Brings posts and comments into one form for reports. A post's title goes above its body with a
  // blank line between them, and a comment has only its body. Texts that were deleted are included
  // and marked.
  const written = ({ id, author, body, createdAt, isDeleted, ...rest }: Post | Comment) => ({
    id,
    author,
    text: 'title' in rest ? `${rest.title}\n\n${body}` : body,
    at: createdAt,
    isDeleted,
  });
  /** A post with its comments, for reports. */
  const threadOf = (post: Post | undefined) =>
    post ? { kind: '', messages: () => [post, ...post.comments].map(written) } : null;
  // Looks in all posts without asking who may see them, so hidden and deleted ones can be found
  // for a report too.
  add('post', (id) => threadOf(posts.find((post) => post.id === id)));
  // A reported comment brings its whole thread, so that it can be read in context.
  add('comment', (id) => threadOf(commentWithId(id)?.post));

  return { postsFor };
}
