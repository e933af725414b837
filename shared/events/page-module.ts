import { utcToZonedWall, zonedWallToUtc } from '#shared/times/wall-times';
import { resolveEventTimeZone } from '#shared/times/zones';
import { normalizeAgenda } from './agenda';
import { isEventDisplayable } from './event-lists';
import { EVENT_TYPES, eventTypeLabel } from './event-types';
import { formatEventWhen } from './event-when';

/** What every host of page modules puts on the `QLMR` namespace, as `events`. */
export const eventTimesModule = { formatEventWhen, resolveEventTimeZone, utcToZonedWall, zonedWallToUtc };

/** All of `events`, for hosts whose pages edit events. */
export const eventsModule = {
  ...eventTimesModule,
  EVENT_TYPES,
  eventTypeLabel,
  isEventDisplayable,
  normalizeAgenda,
};
