import { installModule } from '#shared/lib/qlmr';
import { utcToZonedWall, zonedWallToUtc } from '#shared/times/wall-times';
import { resolveEventTimeZone } from '#shared/times/zones';
import { normalizeAgenda } from './agenda';
import { isEventDisplayable } from './event-lists';
import { EVENT_TYPES, eventTypeLabel } from './event-types';
import { formatEventWhen } from './event-when';

const eventTimeHelpers = { formatEventWhen, resolveEventTimeZone, utcToZonedWall, zonedWallToUtc };

/** Puts on the `QLMR` namespace what every page module finds there as `events`. */
export function installEventTimeHelpers(): void {
  installModule('events', eventTimeHelpers, { whenPresent: 'merge' });
}

/** All of `events`, for hosts whose pages edit events. */
export const eventsModule = {
  ...eventTimeHelpers,
  EVENT_TYPES,
  eventTypeLabel,
  isEventDisplayable,
  normalizeAgenda,
};
