import { date, list, number, optional, orNull, type Read, record, text } from '#shared/lib/reading';

/** What the arena tells of the community around it. */

/** GET `/api/stats/platform` */
export const PlatformStats = record({
  activePlayers: optional(number),
  communities: optional(number),
  eventsThisMonth: optional(number),
  members: optional(number),
});
export type PlatformStats = Read<typeof PlatformStats>;

/** GET `/api/me/area`: where the signed-in player is at home, as far as a postal code tells. */
export const MyArea = record({ center: orNull(record({ lat: optional(number), lng: optional(number) })) });
export type MyArea = Read<typeof MyArea>;

/** As much of an entry of GET `/api/events` as the arena reads. */
export const ArenaEvent = record({
  id: text,
  title: text,
  /** ISO time. */
  startDate: date,
  /** IANA name; the shop's own counts where it is missing. */
  timeZone: orNull(text),
  shop: orNull(record({ name: text, city: text, state: text, timeZone: orNull(text) })),
  /** In miles, from the place that was asked for. */
  distance: orNull(number),
  counts: orNull(record({ going: number })),
  capacity: orNull(number),
});
export type ArenaEvent = Read<typeof ArenaEvent>;

export const EventsAnswer = record({ events: list(ArenaEvent) });
export type EventsAnswer = Read<typeof EventsAnswer>;
