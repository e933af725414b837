/*
 * Shows the list of feeds, the selected one and the rails beside it. The selection is kept only in
 * the address: `select` writes the `feed` parameter, and the next rendering finds the selected
 * feed from it among the loaded feeds. Until these are loaded nothing is selected and placeholders
 * are shown. "Refresh" in the open feed also reloads the feeds, and with them the rights that
 * decide for which shops the viewer can post.
 */
import { useSearchParams } from 'react-router';
import type { FeedChannel } from '#shared/api/feeds';
import type { SocialSummary } from '#shared/api/social-summary';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { DEFAULT_FEED_KEY, feedKeyString, parseFeedKey, parseGameTypeParam } from '../social-routes';
import { FeedChannelList } from './feed-channel-list';
import { FeedView } from './feed-view';
import { FindYourCrewCard } from './rails/find-your-crew-card';
import { FriendsOnlineRail } from './rails/friends-online-rail';
import { UpcomingEventsRail } from './rails/upcoming-events-rail';
import { useFeeds } from './use-feeds';
import './feeds-tab.css';

/** The list of feeds with the open one, upcoming events and friends who are online. */
export function FeedsTab({ summary }: { summary: SocialSummary | null }) {
  const { feeds, error, reload } = useFeeds();
  const [query, setQuery] = useSearchParams();
  const game = parseGameTypeParam(query.get('game'));
  const wanted = parseFeedKey(query.get('feed'));
  // The parameter is parsed and written again, so it is compared in the same format as the keys of
  // the feeds.
  const wantedKey = wanted ? feedKeyString(wanted) : DEFAULT_FEED_KEY;
  // If the wanted feed isn't there, the first one is taken. Undefined while the feeds are loading
  // or if there are none.
  const selected = feeds?.find((feed) => feedKeyString(feed) === wantedKey) ?? feeds?.[0];

  const select = (feed: FeedChannel) => {
    const key = feedKeyString(feed);
    // A copy, so other parameters such as `game` are kept.
    const next = new URLSearchParams(query);
    // The default feed has no parameter: from `?game=MTG&feed=house%3Ah1` it leads to `?game=MTG`.
    if (key === DEFAULT_FEED_KEY) next.delete('feed');
    else next.set('feed', key);
    // Replaces the history entry, so going back doesn't step through the feeds selected before.
    setQuery(next, { replace: true });
  };
  // Topics without a game suit any filter. The selected feed stays too, as the list would
  // otherwise not contain the feed that is open. Houses and shops aren't filtered.
  const isShown = (feed: FeedChannel) =>
    !game || feed.gameType === null || feed.gameType === game || feed === selected;
  const ofKind = (kind: FeedChannel['kind']) => feeds?.filter((feed) => feed.kind === kind) ?? [];
  const lists = [
    { label: 'Topics', channels: ofKind('topic').filter(isShown) },
    { label: 'Your Houses', channels: ofKind('house') },
    { label: 'Shops', channels: ofKind('shop') },
  ];

  return (
    <div className="qlmr-feeds-tab">
      <nav aria-label="Feeds">
        <div className="qlmr-social-channels">
          {!feeds && <Skeleton count={8} height="1.75rem" label="Loading feeds…" />}
          {lists.map((list) => (
            <FeedChannelList key={list.label} {...list} selected={selected} onSelect={select} />
          ))}
        </div>
      </nav>
      <div>
        {selected && <FeedView feed={selected} postableShops={postableShopsIn(feeds)} onRefreshed={reload} />}
        {!feeds && <Skeleton height="8rem" />}
        {feeds?.length === 0 &&
          (error ? (
            <FailedState onRetry={reload}>{error}</FailedState>
          ) : (
            <EmptyState>No feeds available.</EmptyState>
          ))}
      </div>
      <aside className="qlmr-feeds-tab__rails" aria-label="Around you">
        <UpcomingEventsRail events={summary?.upcomingEvents} />
        <FriendsOnlineRail />
        <FindYourCrewCard />
      </aside>
    </div>
  );
}

/** The shops for which the viewer can post in the common events feed: those in whose own feed they can post. */
function postableShopsIn(feeds: readonly FeedChannel[] | null) {
  // While the feeds are loading the result is undefined, for which FeedView uses an empty list.
  const shopFeeds = feeds?.filter(({ kind, viewerCan }) => kind === 'shop' && viewerCan.includes('post'));
  // With `||`, an empty id or name is also replaced by the key or title of the feed.
  return shopFeeds?.map(({ key, title, shop }) => ({
    id: shop?.id || key,
    name: shop?.name || title,
  }));
}
