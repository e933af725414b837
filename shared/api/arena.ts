import { date, list, number, optional, orNull, type Read, record, text } from '#shared/lib/reading';

/** Figures and events on the arena's start page. */

/** GET `/api/stats/platform` */
export const PlatformStats = record({
  activePlayers: optional(number),
  communities: optional(number),
  eventsThisMonth: optional(number),
  members: optional(number),
});
export type PlatformStats = Read<typeof PlatformStats>;

/** GET `/api/me/area`: the approximate location of the signed-in player, derived from the postal code. */
export const MyArea = record({ center: orNull(record({ lat: optional(number), lng: optional(number) })) });
export type MyArea = Read<typeof MyArea>;

/** The fields of an entry of GET `/api/events` that the arena needs. */
export const ArenaEvent = record({
  id: text,
  title: text,
  /** ISO time. */
  startDate: date,
  /** IANA name. If it is missing, the shop's zone applies. */
  timeZone: orNull(text),
  shop: orNull(record({ name: text, city: text, state: text, timeZone: orNull(text) })),
  /** In miles from the location given in the request. */
  distance: orNull(number),
  counts: orNull(record({ going: number })),
  capacity: orNull(number),
});
export type ArenaEvent = Read<typeof ArenaEvent>;

export const EventsAnswer = record({ events: list(ArenaEvent) });
export type EventsAnswer = Read<typeof EventsAnswer>;
