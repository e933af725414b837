/*
 * Serves two things over HTTP: figures about the whole service, counted on each request from the
 * players, houses, events and matches, and the centre of the signed-in player's area, derived from
 * the account's postal code.
 */
import type { MyArea, PlatformStats } from '#shared/api/arena';
import { dayIn } from '#shared/times/wall-times';
import { eventTimeZone } from '#shared/times/zones';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { pointOfPostalCode } from '../core/places';
import { houseBook } from '../houses/house-book';
import { matchBook } from '../matches/match-book';
import { players } from '../players/players';
import type { ShopEvent } from '../shops/shop';
import { shopBook } from '../shops/shop-book';

/** Statistics of the whole service, and the location around which a player looks for opponents. */
export function arenaFacts({ http, use }: Ground) {
  const { now } = use(clock);
  const { present } = use(players);
  const { signedIn } = use(sessions);
  const { publicEvents } = use(shopBook);
  const { all: houses } = use(houseBook);
  const { playsOf } = use(matchBook);
  /** Whether the event is in the current month, in its own time zone. */
  function isThisMonth(event: ShopEvent): boolean {
    // Both instants are read in the event's zone and cut to year and month. An event at 02:00 UTC
    // on April 1 falls on March 31 in New York and so counts for March.
    const monthOf = (instant: Date) => dayIn(eventTimeZone(event, event.shop), instant).slice(0, 7);
    return monthOf(new Date(event.startDate)) === monthOf(now());
  }

  // A player is active with at least one match in the 30-day window.
  http.get('/api/stats/platform', (c) =>
    c.json<PlatformStats>({
      activePlayers: present().filter((player) => playsOf(player, { window: '30d' }).length > 0).length,
      communities: houses().length,
      eventsThisMonth: publicEvents().filter(isThisMonth).length,
      members: present().length,
    }),
  );

  http.get('/api/me/area', signedIn, (c) =>
    c.json<MyArea>({ center: pointOfPostalCode(c.var.account.postalCode) }),
  );
}
