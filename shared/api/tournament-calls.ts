import {
  anything,
  date,
  filledText,
  flag,
  givenList,
  givenNumber,
  givenText,
  id,
  idOrNone,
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
import { StaffEntry } from './staff';

/** Answers to an organizer's calls, other than the tournament's record. */

/** The 409 response of POST `/api/tournament/tournaments/<id>/next-round`. */
export const NextRoundRefusal = record({
  /** "payments_pending", or a message to show. */
  error: text,
  /** Tables without a result. Only its presence is checked. */
  pendingTables: optional(anything),
  /** The number of players whose payment is still open. */
  pending: optional(number),
});
export type NextRoundRefusal = Read<typeof NextRoundRefusal>;

export const ENTRY_METHODS = ['online', 'cash', 'comp'] as const;
export type EntryMethod = (typeof ENTRY_METHODS)[number];

/** GET `/api/tournament/tournaments/<id>/entries`: payments and the seats they cover. */
export const EntriesReply = record({
  entries: givenList(
    record({
      entryId: id,
      names: list(givenText),
      seats: withDefault(givenNumber, 1),
      method: oneOf(ENTRY_METHODS, 'online'),
      /** "paid", "pending_payment", "refund_pending", "refunded", or one added later. */
      state: text,
      amountCents: number,
    }),
  ),
  /** Totals of the paid entries. */
  totals: record({ paidSeats: number, cashSeats: number, compSeats: number, onlineCents: number }),
  canRefund: flag,
  /** The shop that received the money. */
  shopId: orNull(text),
});
export type EntriesReply = Read<typeof EntriesReply>;

/** Answers POST `…/waitlist/<id>/promote`. */
export const PromoteAnswer = record({
  /** The player was sent a payment link. */
  paymentRequired: flag,
  /** ISO time until which the seat is held. */
  expiresAt: optional(date),
});
export type PromoteAnswer = Read<typeof PromoteAnswer>;

/** Answers POST `…/players` and `…/teams`. */
export const SignUpAnswer = record({
  id: idOrNone,
  /** All seats are taken, so the player is on the waiting list. */
  waitlisted: flag,
});
export type SignUpAnswer = Read<typeof SignUpAnswer>;

/** Answers PUT `…/banlist`: players who brought a hero that is now banned. */
export const BanListAnswer = record({
  affectedPlayers: list(record({ id, name: text, heroes: list(givenText) })),
});
export type BanListAnswer = Read<typeof BanListAnswer>;

/** Answers POST `…/players/<id>/hand-off`: a path on the service. */
export const HandOffAnswer = record({ seatLink: text });
export type HandOffAnswer = Read<typeof HandOffAnswer>;

/** Answers POST `/api/tournament/tournaments` with the new id and a key that identifies the owner. */
export const NewTournamentAnswer = record({ id, ownerKey: text });
export type NewTournamentAnswer = Read<typeof NewTournamentAnswer>;

/** The 400 response for invalid fields. */
export const FieldErrors = record({
  error: text,
  errors: list(record({ field: text, message: text })),
});
export type FieldErrors = Read<typeof FieldErrors>;

/** GET `…/organizers` */
export const TournamentStaff = record({ organizers: list(StaffEntry), primaryId: text });
export type TournamentStaff = Read<typeof TournamentStaff>;

/** GET `/api/tournament/demo/shops/<id>/screens` answers a list of them. */
export const DemoScreen = record({
  id,
  name: text,
  online: withDefault(flag, true),
  takeoverAllowed: withDefault(flag, true),
  /** What a tournament currently shows on the screen: one of `SCREEN_TAKEOVER_MODES`, or one added later. */
  takeover: orNull(filledText),
});
export type DemoScreen = Read<typeof DemoScreen>;

/**
 * Answers POST `/api/shops/<id>/tournaments/<id>/entries/<id>/refund`: "refunded", or "refund_pending" while it is
 * being processed.
 */
export const RefundAnswer = record({ state: text });
export type RefundAnswer = Read<typeof RefundAnswer>;

/** GET `/api/tournament/by-join/<join code>` */
export const JoinCodeAnswer = record({ id });
export type JoinCodeAnswer = Read<typeof JoinCodeAnswer>;
