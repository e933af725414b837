import {
  filledText,
  id,
  list,
  number,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

export const UpcomingEvent = record({
  kind: oneOf(['shop', 'house']),
  id,
  title: filledText,
  /** ISO time. */
  startsAt: text,
  /** Of the place, by whose clocks it begins. */
  timeZone: optional(text),
  image: orNull(text),
  /** Of a house's event. */
  houseId: optional(id),
});
export type UpcomingEvent = Read<typeof UpcomingEvent>;

/** GET `/api/social/summary`: what goes on around the player, as far as the service tells. */
export const SocialSummary = record({
  membersOnline: optional(number),
  gamesInProgress: optional(number),
  upcomingEvents: optional(list(UpcomingEvent)),
  /** Those that the player belongs to. */
  yourHouses: optional(list(record({ id, name: text }))),
});
export type SocialSummary = Read<typeof SocialSummary>;
