import type { HouseDesk, HouseTab } from '#modules/house-console/house-desk';
import { emptyLine, housePanel } from '#modules/house-console/house-pieces';
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { pieceEvents } from '#modules/kit/frame/page-events';
import { type FeedDesk, feedState, loadPosts } from '#modules/organizer-hub/feed/feed-pages';
import { feedEvents, feedView } from '#modules/organizer-hub/feed/feed-view';

function feedDesk({ frame, host, house, refresh }: HouseDesk): FeedDesk {
  return {
    frame,
    api: host.api,
    kind: 'house',
    id: house.id,
    words: { retry: 'Try again', back: 'Back to feed' },
    refresh,
    isLeft: false,
  };
}

const shown = kept((desk: HouseDesk) => ({ feed: feedDesk(desk) }));
const mayModerate = ({ house }: HouseDesk) => hostRules.feedConsoleVisible(house.viewerCan);
const feedOf = (desk: HouseDesk) => shown(desk).feed;

/**
 * Discards the loaded feed, so that it starts with the latest posts when the tab is opened again. Requests that are
 * still running see `isLeft`.
 */
export function leaveFeed(desk: HouseDesk): void {
  feedOf(desk).isLeft = true;
  shown(desk).feed = feedDesk(desk);
}

/** The members' posts, with controls to moderate them. */
export const feed: HouseTab = {
  draw: (desk) =>
    mayModerate(desk)
      ? feedView(feedOf(desk))
      : housePanel({ title: 'Feed' }, emptyLine('You do not have access to moderate this feed.')),
  on: feedEvents.map((events) => pieceEvents(events, feedOf)),
  load(desk) {
    if (!mayModerate(desk)) return undefined;
    const { items, isLoading, error } = feedState(feedOf(desk)).posts;
    return items || isLoading || error ? undefined : loadPosts(feedOf(desk));
  },
};
