/*
 * Changes a shop's time zone and rewrites the stored instants so that they show the same local
 * time as before. Events come first and pass their new start on to linked tournaments; series,
 * announcements, playlists, pictures and the remaining hosted tournaments follow.
 */
import { MINUTE_MS } from '#shared/lib/dates';
import { dateTimeField, zonedWallToUtc } from '#shared/times/wall-times';
import { shopTimeZone } from '#shared/times/zones';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { tournamentBook } from '../../tournaments/tournament-book';
import type { Shop } from '../shop';
import { eventTournaments } from './event-tournaments';

/** Corrects a shop's time zone. Everything planned keeps its local time, so the stored instants must be moved. */
export function movedClocks({ use }: Ground) {
  const { now } = use(clock);
  const { hostedAt } = use(tournamentBook);
  const { follow } = use(eventTournaments);

  return function setTimeZone(shop: Shop, timezone: string): void {
    // Has to be read before the assignment, since the conversion needs both zones.
    const before = shopTimeZone(shop);
    shop.timezone = timezone;
    const after = shopTimeZone(shop);
    if (after === before) return;

    const isToCome = (instant: string) => Date.parse(instant) > now().getTime();
    function moved(instant: string): string {
      // In January, 19:00 in Chicago is 01:00Z; read as New York time it becomes 00:00Z.
      const minute = zonedWallToUtc(dateTimeField(instant, before), after);
      // Keep the seconds, which the local time omits: "until the end of a day" is stored as 23:59:59.
      return minute
        ? new Date(Date.parse(minute) + (Date.parse(instant) % MINUTE_MS)).toISOString()
        : instant;
    }
    /** Moves the start and end, if they are in the future. */
    function moveTimes(shown: { startsAt: string | null; endsAt: string | null }): void {
      const { startsAt, endsAt } = shown;
      if (startsAt && isToCome(startsAt)) shown.startsAt = moved(startsAt);
      if (endsAt && isToCome(endsAt)) shown.endsAt = moved(endsAt);
    }
    for (const event of shop.events) {
      // Events with a time zone of their own don't depend on the shop's, and those that have
      // started keep their times.
      if (event.timeZone || !isToCome(event.startDate)) continue;
      event.startDate = moved(event.startDate);
      event.endDate &&= moved(event.endDate);
      follow(event);
    }
    for (const series of shop.series) {
      // Moved even if past: series are compared by local day, and an unmoved instant could fall on
      // a neighbouring one.
      series.startsOn = moved(series.startsOn);
      series.skips = series.skips.map(moved);
    }
    shop.announcements.forEach(moveTimes);
    for (const { items } of shop.playlists) items.forEach(moveTimes);
    for (const picture of shop.media) {
      if (picture.expiresAt && isToCome(picture.expiresAt)) picture.expiresAt = moved(picture.expiresAt);
    }
    for (const tournament of hostedAt(shop)) {
      const { event, status, startsAt } = tournament;
      // Tournaments with an event were handled above, so moving them here would shift them twice.
      if (event || status !== 'registration' || !startsAt || startsAt <= now()) continue;
      tournament.startsAt = new Date(moved(startsAt.toISOString()));
    }
  };
}
