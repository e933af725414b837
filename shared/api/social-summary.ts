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
  /** The zone of the venue, in which the start time is shown. */
  timeZone: optional(text),
  image: orNull(picture),
  /** Set for a House's event. */
  houseId: optional(id),
});
export type UpcomingEvent = Read<typeof UpcomingEvent>;

/** A post or announcement in one of the player's Houses. */
export const HouseWords = record({
  /** "post", "announcement", or a value added later. */
  kind: text,
  id,
  title: text,
  houseName: text,
  /** ISO time. */
  at: date,
  houseId: id,
});
export type HouseWords = Read<typeof HouseWords>;

/** Something that happened in one of the player's Houses. */
export const HouseActivity = record({
  /** For "join", `memberName` is shown; for all other kinds, `title`. */
  kind: text,
  houseId: id,
  houseName: text,
  /** ISO time. */
  at: date,
  memberName: optional(text),
  title: optional(text),
});
export type HouseActivity = Read<typeof HouseActivity>;

/** GET `/api/social/summary`: the figures and lists of the social hub. Missing ones are hidden. */
export const SocialSummary = record(
  {
    membersOnline: optional(number),
    gamesInProgress: optional(number),
    upcomingEvents: optional(list(UpcomingEvent)),
    /** Includes events that this client can't display. */
    upcomingEventCount: optional(number),
    /** The Houses that the player belongs to. */
    yourHouses: optional(list(anything)),
    /** Newest first, as is `recentHouseActivity`. */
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
