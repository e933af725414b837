import {
  flag,
  givenNumber,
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

/** A tournament that is held at a shop, or wants to be. */
export const HubTournament = record({
  id,
  name: text,
  status: text,
  /** Whether the shop has agreed to be the venue. */
  tag: oneOf(['approved', 'pending'], 'pending'),
  /** ISO time. */
  startsAt: orNull(text),
  players: number,
  round: optional(givenNumber),
  rounds: optional(givenNumber),
  /** Of the current round. */
  tablesReported: optional(givenNumber),
  tablesTotal: optional(givenNumber),
  entryType: oneOf(['free', 'paid'], 'free'),
  entryFeeCents: optional(givenNumber),
  /** How many screens of the shop show it now. */
  onScreens: number,
  viewerIsOrganizer: flag,
});
export type HubTournament = Read<typeof HubTournament>;

/** GET `/api/shops/<id>/hub-summary`, for the shop's staff */
export const HubSummary = record({
  shop: record({ name: text, timezone: text }),
  tournaments: list(HubTournament),
  /** Only what the viewer may see to. */
  needs: record({
    venueRequests: optional(givenNumber),
    playersPaying: optional(givenNumber),
    offlineScreens: optional(givenNumber),
    storeTerms: optional(record({ changed: flag })),
  }),
  /** What a new shop has done. */
  setup: record({
    profile: flag,
    hours: flag,
    logo: flag,
    event: flag,
    tournament: flag,
    /** Null where payouts aren't offered. */
    payouts: orNull(flag),
    screen: flag,
  }),
});
export type HubSummary = Read<typeof HubSummary>;
