import { installModule } from '#shared/lib/qlmr';
import { utcToZonedWall, zonedWallToUtc } from '#shared/times/wall-times';
import { resolveEventTimeZone } from '#shared/times/zones';
import { normalizeAgenda } from './agenda';
import { EVENT_TYPES, eventTypeLabel } from './event-types';
import { type EventWhenMode, formatEventWhen } from './event-when';

/** Pages from elsewhere name any zone here, or none; then it is a shop's usual one. */
const eventTimeHelpers = {
  resolveEventTimeZone,
  formatEventWhen(start: unknown, end: unknown, zone: unknown, mode?: EventWhenMode | 'block') {
    const clock = resolveEventTimeZone(zone);
    return mode === 'block'
      ? formatEventWhen(start, end, clock, mode)
      : formatEventWhen(start, end, clock, mode);
  },
  utcToZonedWall: (instant: unknown, zone?: unknown) => utcToZonedWall(instant, resolveEventTimeZone(zone)),
  zonedWallToUtc: (wall: unknown, zone?: unknown) => zonedWallToUtc(wall, resolveEventTimeZone(zone)),
};

/** Puts on the `QLMR` namespace what every page module finds there as `events`. */
export function installEventTimeHelpers(): void {
  installModule('events', eventTimeHelpers, 'merge');
}

/** All of `events`, for hosts whose pages edit events. */
export const eventsModule = {
  ...eventTimeHelpers,
  EVENT_TYPES,
  eventTypeLabel,
  normalizeAgenda,
};
