import {
  date,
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
  withDefault,
} from '#shared/lib/reading';

/** A tournament that is held at a shop, or wants to be. */
export const HubTournament = record({
  id,
  name: text,
  status: text,
  /** What the shop says to being the venue: "approved", "pending" or something else. */
  tag: text,
  /** ISO time. */
  startsAt: orNull(date),
  /** The shop's own counts where it is missing. */
  timeZone: optional(text),
  players: optional(givenNumber),
  round: optional(givenNumber),
  rounds: optional(givenNumber),
  /** Of the current round. */
  tablesReported: optional(givenNumber),
  tablesTotal: optional(givenNumber),
  entryType: oneOf(['free', 'paid'], 'free'),
  entryFeeCents: optional(givenNumber),
  /** How many screens of the shop show it now. */
  onScreens: number,
  viewerIsOrganizer: optional(flag),
});
export type HubTournament = Read<typeof HubTournament>;

/** What a new shop has done. */
export const ShopSetup = record({
  profile: flag,
  hours: flag,
  logo: flag,
  event: flag,
  tournament: flag,
  /** Null where payouts aren't offered. */
  payouts: withDefault(orNull(flag), false),
  screen: flag,
});
export type ShopSetup = Read<typeof ShopSetup>;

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
  setup: optional(ShopSetup),
});
export type HubSummary = Read<typeof HubSummary>;
