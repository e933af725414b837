/*
 * Gathers the numbers, events and houses for the social hub from the families that own them,
 * keeping no state of its own. Everything is read at the time of the request, except the poster,
 * which is drawn once at setup.
 */
import type { SocialSummary, UpcomingEvent } from '#shared/api/social-summary';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { uploads } from '../core/uploads';
import { drawPiece } from '../players/draw-piece';
import { presence } from '../realtime/presence';
import { homeFeed } from './home-feed';
import { houses } from './houses';
import { liveGames } from './live-games';

/** What the social hub says of the community. */
export function socialSummary({ http, use }: Ground) {
  const { onlineCount } = use(presence);
  const { count } = use(liveGames);
  const { localEvents } = use(homeFeed);
  const { all: allHouses } = use(houses);
  // One drawing serves as the picture of every shop event; house events have none.
  const poster = use(uploads).storeDrawing('/uploads/events/die-44.svg', drawPiece('die', 44));

  // Spreading a falsy value adds nothing, so an event without a time zone or a house lacks that
  // key altogether. The critical misses' night comes out with kind 'house', a null image and its
  // houseId.
  const upcomingEvents = (): UpcomingEvent[] =>
    localEvents().map(({ source, id, title, startsAt, timeZone, houseId }) => ({
      kind: source,
      id,
      title,
      startsAt,
      ...(timeZone && { timeZone }),
      image: source === 'shop' ? poster : null,
      ...(houseId && { houseId }),
    }));

  http.get('/api/social/summary', use(sessions).member, (c) => {
    const { player } = c.var.account;
    // Only houses that the player is in are named, private ones included.
    return c.json<SocialSummary>({
      membersOnline: onlineCount(),
      gamesInProgress: count(),
      upcomingEvents: upcomingEvents(),
      yourHouses: allHouses
        .filter(({ members }) => members.has(player))
        .map(({ id, name }) => ({ id, name })),
    });
  });
}
