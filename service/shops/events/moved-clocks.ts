import { dateTimeField, zonedWallToUtc } from '#shared/times/wall-times';
import { shopTimeZone } from '#shared/times/zones';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { tournamentBook } from '../../tournaments/tournament-book';
import type { Shop } from '../shop';
import { eventTournaments } from './event-tournaments';

/** What a shop has planned was planned for the clock on its wall, and stays there when its time zone is corrected. */
export function movedClocks({ use }: Ground) {
  const { now } = use(clock);
  const { hostedAt } = use(tournamentBook);
  const { follow } = use(eventTournaments);

  return function setTimeZone(shop: Shop, timezone: string): void {
    const before = shopTimeZone(shop);
    shop.timezone = timezone;
    const after = shopTimeZone(shop);
    if (after === before) return;

    const isToCome = (instant: string) => Date.parse(instant) > now().getTime();
    const moved = (instant: string) => zonedWallToUtc(dateTimeField(instant, before), after) ?? instant;
    for (const event of shop.events) {
      if (event.timeZone || !isToCome(event.startDate)) continue;
      event.startDate = moved(event.startDate);
      event.endDate &&= moved(event.endDate);
      follow(event);
    }
    for (const series of shop.series) {
      series.startsOn = moved(series.startsOn);
      series.skips = series.skips.map(moved);
    }
    for (const tournament of hostedAt(shop)) {
      const { event, status, startsAt } = tournament;
      if (event || status !== 'registration' || !startsAt || startsAt <= now()) continue;
      tournament.startsAt = new Date(moved(startsAt.toISOString()));
    }
  };
}
