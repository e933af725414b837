/*
 * Shows one feed: the form for a new post, the posts and a button for the next page, or one opened
 * post in place of them. `useFeedPages` holds the loaded posts, and changes reported by the cards,
 * the form and the open post are written into them with `edit`, without loading the list again.
 * The open post is a second copy of its list entry, so `change` and `remove` update both. A timer
 * refreshes the list as long as the viewer is at its start.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { FeedChannel, FeedPost } from '#shared/api/feeds';
import type { FeedRef } from '#shared/feed/feed-refs';
import { useBack } from '../../core/dom/use-back';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { feedKeyString } from '../social-routes';
import { FeedError } from './feed-error';
import { listFeedPosts } from './feed-requests';
import { OpenPost } from './open-post';
import { PostCard } from './post-card';
import { type PostableShop, PostComposer } from './post-composer';
import { replaceItem, useFeedPages, withoutItem } from './use-feed-pages';
import './feed-view.css';

const FEED_REFRESH_MS = 60_000;

interface FeedViewProps {
  feed: Pick<FeedChannel, 'kind' | 'key' | 'title' | 'viewerCan' | 'gameType'>;
  /** The shops for which the viewer may post events. */
  postableShops?: readonly PostableShop[];
  /** Called when the viewer clicks on "Refresh". */
  onRefreshed?: () => void;
}

/** The posts of a feed. Each can be opened with its comments. */
export function FeedView(props: FeedViewProps) {
  const { feed } = props;
  // Decided before ReadableFeed is mounted, so for an unreadable feed no request is sent and no
  // timer starts.
  if (!feed.viewerCan.includes('read')) return <EmptyState>You cannot view this feed.</EmptyState>;
  // The key makes React mount a new ReadableFeed for another feed, so a post opened in the
  // previous one doesn't stay open.
  return <ReadableFeed key={feedKeyString(feed)} {...props} />;
}

/**
 * Adds the posts under the name `items`, which the paging works with. A failed result is passed on
 * as it is.
 */
async function fetchPosts(feed: FeedRef, cursor: string | null) {
  const result = await listFeedPosts(feed, cursor);
  return result.ok ? { ...result, items: result.posts } : result;
}

/** Inserts a new post below the pinned ones. */
function withNewPost(posts: readonly FeedPost[], post: FeedPost): FeedPost[] {
  const firstUnpinnedIndex = posts.findIndex(({ pinned }) => !pinned);
  // An index of -1 means that there is no unpinned post, so the new one goes to the end; given to
  // `toSpliced`, -1 would insert it before the last post. The result is a copy, and `posts` stays
  // unchanged.
  return posts.toSpliced(firstUnpinnedIndex === -1 ? posts.length : firstUnpinnedIndex, 0, post);
}

function ReadableFeed({ feed, postableShops = [], onRefreshed }: FeedViewProps) {
  const posts = useFeedPages((cursor) => fetchPosts(feed, cursor));
  const { items, nextCursor, isLoading, error, reload, edit } = posts;
  const [openPost, setOpenPost] = useState<FeedPost | null>(null);
  const canPost = feed.viewerCan.includes('post');
  useBack(openPost !== null, () => {
    setOpenPost(null);
    return true;
  });

  // As an effect event this reads the current state at each tick, although the interval below is
  // set up only once.
  const refreshUnnoticed = useEffectEvent(() => {
    // A refresh fetches the first page and would drop further ones, so it is skipped once more
    // pages are loaded, and also while a post is open or a request is running.
    const isAtStart = !openPost && !posts.isPaged && !isLoading;
    if (document.visibilityState === 'visible' && isAtStart) void posts.refreshQuietly();
  });
  useEffect(() => {
    const timer = setInterval(() => refreshUnnoticed(), FEED_REFRESH_MS);
    return () => clearInterval(timer);
  }, []);

  // Works on the list as it is when the answer arrives, not as it was when the action started. The
  // id is compared so that a late answer doesn't reopen a post closed meanwhile or replace another
  // open one.
  const change = (post: FeedPost) => {
    edit((now) => replaceItem(now, post));
    setOpenPost((open) => (open?.id === post.id ? post : open));
  };
  // Removing some other post leaves the open one open.
  const remove = (postId: string) => {
    edit((now) => withoutItem(now, postId));
    setOpenPost((open) => (open?.id === postId ? null : open));
  };
  // FeedsTab passes the reload of its feed list as `onRefreshed`, so the viewer's rights are
  // fetched anew along with the posts.
  const refresh = () => {
    void reload();
    onRefreshed?.();
  };
  // If the answer doesn't contain the post, reload the list.
  const orReload = (take: (post: FeedPost) => void) => (post: FeedPost | undefined) =>
    post ? take(post) : void reload();

  return (
    <>
      {openPost && (
        <OpenPost
          post={openPost}
          feedTitle={feed.title}
          onClose={() => setOpenPost(null)}
          onChange={change}
          onRemoved={remove}
        />
      )}
      {/* Hidden and not unmounted, to keep the text in the form and the scroll position. */}
      <div className="qlmr-feed" hidden={openPost !== null}>
        <header className="qlmr-feed__head">
          <h2>{feed.title}</h2>
          <button
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            aria-label="Refresh feed"
            disabled={isLoading}
            onClick={refresh}
          >
            Refresh
          </button>
        </header>
        {canPost && (
          <PostComposer
            feed={feed}
            gameType={feed.gameType}
            postableShops={postableShops}
            onPosted={orReload((post) => edit((now) => withNewPost(now, post)))}
          />
        )}
        {error && items.length === 0 && <FailedState onRetry={refresh}>{error}</FailedState>}
        {isLoading && items.length === 0 && <Skeleton height="8rem" label="Loading posts…" />}
        {!isLoading && !error && items.length === 0 && (
          <EmptyState>No posts yet.{canPost && ' Start the conversation.'}</EmptyState>
        )}
        {items.map((post) => (
          <PostCard
            key={post.id}
            post={post}
            onChange={orReload(change)}
            onRemoved={remove}
            onOpen={setOpenPost}
          />
        ))}
        {items.length > 0 && <FeedError>{error}</FeedError>}
        {nextCursor !== null && (
          <button type="button" className="qlmr-btn" disabled={isLoading} onClick={posts.loadMore}>
            {isLoading ? 'Loading…' : 'Load more'}
          </button>
        )}
      </div>
    </>
  );
}
