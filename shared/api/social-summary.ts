import {
  anything,
  date,
  filledText,
  id,
  list,
  number,
  oneOf,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

export const UpcomingEvent = record({
  kind: oneOf(['shop', 'house']),
  id,
  title: filledText,
  /** ISO time. */
  startsAt: date,
  /** Of the place, by whose clocks it begins. */
  timeZone: optional(text),
  image: orNull(picture),
  /** Of a house's event. */
  houseId: optional(id),
});
export type UpcomingEvent = Read<typeof UpcomingEvent>;

/** Something that was written in a house of the player's. */
export const HouseWords = record({
  /** "post", "announcement" or what else there may be one day. */
  kind: text,
  id,
  title: text,
  houseName: text,
  /** ISO time. */
  at: date,
  houseId: id,
});
export type HouseWords = Read<typeof HouseWords>;

/** Something that happened there. */
export const HouseActivity = record({
  /** "join" is told by who joined, all others by their title. */
  kind: text,
  houseId: id,
  houseName: text,
  /** ISO time. */
  at: date,
  memberName: optional(text),
  title: optional(text),
});
export type HouseActivity = Read<typeof HouseActivity>;

/** GET `/api/social/summary`: what goes on around the player, as far as the service tells. */
export const SocialSummary = record(
  {
    membersOnline: optional(number),
    gamesInProgress: optional(number),
    upcomingEvents: optional(list(UpcomingEvent)),
    /** Includes events that this client can't show. */
    upcomingEventCount: optional(number),
    /** Those that the player belongs to. */
    yourHouses: optional(list(anything)),
    /** Latest first, as the next. */
    latestFromYourHouses: optional(list(HouseWords)),
    recentHouseActivity: optional(list(HouseActivity)),
  },
  ({ upcomingEvents, ...summary }) => ({
    ...summary,
    upcomingEvents,
    upcomingEventCount: Array.isArray(upcomingEvents) ? upcomingEvents.length : undefined,
  }),
);
export type SocialSummary = Read<typeof SocialSummary>;
