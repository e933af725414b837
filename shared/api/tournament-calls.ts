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

/** What the service answers to those who run a tournament, beside its record. */

/** Answers POST `/api/tournament/tournaments/<id>/next-round` with 409. */
export const NextRoundRefusal = record({
  /** "payments_pending" or text to show. */
  error: text,
  /** Tables without a result: it only counts whether there are any. */
  pendingTables: optional(anything),
  /** Players who are still paying. */
  pending: optional(number),
});
export type NextRoundRefusal = Read<typeof NextRoundRefusal>;

export const ENTRY_METHODS = ['online', 'cash', 'comp'] as const;
export type EntryMethod = (typeof ENTRY_METHODS)[number];

/** GET `/api/tournament/tournaments/<id>/entries`: who paid for which seats. */
export const EntriesReply = record({
  entries: givenList(
    record({
      entryId: id,
      names: list(givenText),
      seats: withDefault(givenNumber, 1),
      method: oneOf(ENTRY_METHODS, 'online'),
      /** "paid", "pending_payment", "refund_pending", "refunded", or a word that is new. */
      state: text,
      amountCents: number,
    }),
  ),
  /** Of what is paid. */
  totals: record({ paidSeats: number, cashSeats: number, compSeats: number, onlineCents: number }),
  canRefund: flag,
  /** That the money went to. */
  shopId: orNull(text),
});
export type EntriesReply = Read<typeof EntriesReply>;

/** Answers POST `…/waitlist/<id>/promote`. */
export const PromoteAnswer = record({
  /** The player was sent a link to pay by. */
  paymentRequired: flag,
  /** ISO time until which the seat is held. */
  expiresAt: optional(date),
});
export type PromoteAnswer = Read<typeof PromoteAnswer>;

/** Answers POST `…/players` and `…/teams`. */
export const SignUpAnswer = record({
  id: idOrNone,
  /** All seats are taken. */
  waitlisted: flag,
});
export type SignUpAnswer = Read<typeof SignUpAnswer>;

/** Answers PUT `…/banlist`: players who brought a hero that is banned now. */
export const BanListAnswer = record({
  affectedPlayers: list(record({ id, name: text, heroes: list(givenText) })),
});
export type BanListAnswer = Read<typeof BanListAnswer>;

/** Answers POST `…/players/<id>/hand-off`: a path of the service. */
export const HandOffAnswer = record({ seatLink: text });
export type HandOffAnswer = Read<typeof HandOffAnswer>;

/** Answers POST `/api/tournament/tournaments`, with the record's id and a key that stands for its owner. */
export const NewTournamentAnswer = record({ id, ownerKey: text });
export type NewTournamentAnswer = Read<typeof NewTournamentAnswer>;

/** The body of a 400 whose single fields are to be mended. */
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
  /** What a tournament shows on it now: one of `SCREEN_TAKEOVER_MODES`, or a word that is new. */
  takeover: orNull(filledText),
});
export type DemoScreen = Read<typeof DemoScreen>;

/** Answers POST `/api/shops/<id>/tournaments/<id>/entries/<id>/refund`: "refunded", or "refund_pending" for a while. */
export const RefundAnswer = record({ state: text });
export type RefundAnswer = Read<typeof RefundAnswer>;

/** GET `/api/tournament/by-join/<join code>` */
export const JoinCodeAnswer = record({ id });
export type JoinCodeAnswer = Read<typeof JoinCodeAnswer>;
