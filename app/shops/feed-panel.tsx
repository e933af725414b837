/*
 * Embeds one feed in a page, with the viewer's rights taken from their own feed list.
 */
import type { FeedChannel } from '#shared/api/feeds';
import { type FeedRef, sameFeed } from '#shared/feed/feed-refs';
import { LoadingLine } from '../core/kit/notices/loading-line';
import { FeedView } from '../social/feeds/feed-view';
import { useFeeds } from '../social/feeds/use-feeds';

interface FeedPanelProps {
  feed: FeedRef;
  title: string;
}

/** The feed of one shop or House, embedded in its page. */
export function FeedPanel({ feed, title }: FeedPanelProps) {
  const { feeds, reload } = useFeeds();
  if (!feeds) return <LoadingLine>Loading feed…</LoadingLine>;
  // A feed missing from the viewer's list can still be read, so the rights fall back to `['read']`
  // instead of hiding it.
  const viewerCan: FeedChannel['viewerCan'] = feeds.find((own) => sameFeed(own, feed))?.viewerCan ?? ['read'];
  return (
    <div data-testid="feed-panel">
      <FeedView feed={{ ...feed, title, gameType: null, viewerCan }} onRefreshed={() => void reload()} />
    </div>
  );
}
