/*
 * Answers one request with the figures and news of the social hub. It keeps no state of its own:
 * the numbers, events and Houses are read from the other services at each request, so they are as
 * current as those are. Just the picture for shop events is prepared in advance.
 */
import type { PlayerRecord } from '#shared/api/players';
import type { SocialSummary, UpcomingEvent } from '#shared/api/social-summary';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { uploads } from '../core/uploads';
import { houseBook } from '../houses/house-book';
import { houseNews } from '../houses/house-news';
import { drawPiece } from '../players/draw-piece';
import { presence } from '../realtime/presence';
import { liveGames } from '../rooms/live-games';
import { homeFeed } from './home-feed';

/** The figures and news on the social hub. */
export function socialSummary({ http, use }: Ground) {
  const { onlineCount } = use(presence);
  const { count } = use(liveGames);
  const { localEvents } = use(homeFeed);
  const { of: housesOf } = use(houseBook);
  const { latestWords, recentActivity } = use(houseNews);
  // Stored once during setup, so that requests merely pass on its address.
  const poster = use(uploads).storeDrawing('/uploads/events/die-44.svg', drawPiece('die', 44));

  // A missing time zone or House leaves the field out altogether instead of sending it empty.
  const upcomingEvents = (player: PlayerRecord): UpcomingEvent[] =>
    localEvents(player).map(({ source, id, title, startsAt, timeZone, houseId }) => ({
      kind: source,
      id,
      title,
      startsAt,
      ...(timeZone && { timeZone }),
      image: source === 'shop' ? poster : null,
      ...(houseId && { houseId }),
    }));

  // The member check runs first and provides the account that the handler reads.
  http.get('/api/social/summary', use(sessions).member, (c) => {
    const { account } = c.var;
    const { player } = account;
    return c.json<SocialSummary>({
      membersOnline: onlineCount(),
      gamesInProgress: count(),
      upcomingEvents: upcomingEvents(player),
      yourHouses: housesOf(player).map(({ id, name }) => ({ id, name })),
      latestFromYourHouses: latestWords(account),
      recentHouseActivity: recentActivity(account),
    });
  });
}
