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

/** A tournament held at a shop, or one that has asked to be. */
export const StoreTournament = record({
  id,
  name: text,
  status: text,
  /** The shop's answer to the venue request: "approved", "pending" or another value. */
  tag: text,
  /** ISO time. */
  startsAt: orNull(date),
  /** If it is missing, the shop's zone applies. */
  timeZone: optional(text),
  players: optional(givenNumber),
  round: optional(givenNumber),
  rounds: optional(givenNumber),
  /** Tables of the current round. */
  tablesReported: optional(givenNumber),
  tablesTotal: optional(givenNumber),
  entryType: oneOf(['free', 'paid'], 'free'),
  entryFeeCents: optional(givenNumber),
  /** The number of the shop's screens that currently show it. */
  onScreens: number,
  viewerIsOrganizer: optional(flag),
});
export type StoreTournament = Read<typeof StoreTournament>;

/** The steps of the setup checklist that a new shop has completed. */
export const ShopSetup = record({
  profile: flag,
  hours: flag,
  logo: flag,
  event: flag,
  tournament: flag,
  /** Null if payouts aren't available. */
  payouts: withDefault(orNull(flag), false),
  screen: flag,
});
export type ShopSetup = Read<typeof ShopSetup>;

/** GET `/api/shops/<id>/hub-summary`, for the shop's staff. */
export const StoreSummary = record({
  shop: record({ name: text, timezone: text }),
  tournaments: list(StoreTournament),
  /** Open tasks. Only those that the viewer may handle are sent. */
  needs: record({
    venueRequests: optional(givenNumber),
    playersPaying: optional(givenNumber),
    offlineScreens: optional(givenNumber),
    storeTerms: optional(record({ changed: flag })),
  }),
  setup: optional(ShopSetup),
});
export type StoreSummary = Read<typeof StoreSummary>;
