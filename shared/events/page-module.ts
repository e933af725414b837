import { installModule } from '#shared/lib/qlmr';
import { utcToZonedWall, zonedWallToUtc } from '#shared/times/wall-times';
import { resolveEventTimeZone } from '#shared/times/zones';
import { normalizeAgenda } from './agenda';
import { EVENT_TYPES, eventTypeLabel } from './event-types';
import { type EventWhenMode, formatEventWhen } from './event-when';

/** Callers outside of our code may pass an invalid time zone or none, so use the default. */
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

/** Installs `QLMR.events` with the functions that all page modules need. */
export function installEventTimeHelpers(): void {
  installModule('events', eventTimeHelpers, 'merge');
}

/** The complete `QLMR.events`, for hosts with pages to edit events. */
export const eventsModule = {
  ...eventTimeHelpers,
  EVENT_TYPES,
  eventTypeLabel,
  normalizeAgenda,
};
