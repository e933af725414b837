import {
  date,
  flag,
  given,
  givenNumber,
  givenText,
  id,
  list,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';
import { TOURNAMENT_STATUSES } from './tournaments';

/** Entry fees and the shop's bills. Amounts are in cents, times are ISO times. */

/** The setup state of the shop's payout account. */
export const PAYOUT_STATUSES = ['none', 'pending', 'restricted', 'enabled', 'deauthorized'] as const;
export type PayoutStatus = (typeof PAYOUT_STATUSES)[number];

/** Null for a status that this client doesn't know. */
const connect = record({ status: orNull(oneOf(PAYOUT_STATUSES)) });

/** Null if the service doesn't know the amount. That is not the same as 0. */
const amount = orNull(givenNumber);

export const StoreTerms = record({
  version: text,
  /** Documents that the shop hasn't accepted yet. */
  needed: list(givenText),
  /** The terms have changed since the shop last accepted them. */
  changed: flag,
  accepted: list(record({ doc: givenText, version: text, by: text, at: date })),
});
export type StoreTerms = Read<typeof StoreTerms>;

/** GET `/api/shops/<id>/billing` */
export const BillingRecord = record({
  enabled: flag,
  shopApproved: flag,
  hasPaymentMethod: flag,
  paidEntryAvailable: flag,
  connect,
  /** The monthly bill for cash entries. The shop is blocked while one is overdue. */
  usage: optional(
    record({
      blocked: flag,
      openInvoices: list(record({ cycleStart: date, dueBlockAt: date, amountCents: amount })),
    }),
  ),
  /** Sent instead of `usage.blocked` by services without such a bill. */
  cashBillingBlocked: optional(flag),
  terms: StoreTerms,
});
export type BillingRecord = Read<typeof BillingRecord>;

/** POST `/api/shops/<id>/billing/terms` */
export const AcceptTermsRequest = record({ version: text, docs: list(givenText) });
export const AcceptStoreTermsAnswer = record({ terms: given(StoreTerms) });
export type AcceptStoreTermsAnswer = Read<typeof AcceptStoreTermsAnswer>;

/** A fee without a known amount still counts as a fee. */
const entryFee = orNull(record({ cents: amount }));

/** GET `/api/shops/<id>/entry-fees` */
export const EntryFeesRecord = record({
  ready: record({
    paidEntryAvailable: optional(flag),
    shopApproved: flag,
    hasPaymentMethod: flag,
    connect: record({ ...connect.fields, chargesEnabled: flag }),
    /** The tournament console offers paid entry only if this is exactly false. */
    cashBillingBlocked: optional(flag),
  }),
  bounds: record({ minCents: amount, maxCents: amount, platformFeeCentsPerSeat: optional(givenNumber) }),
  tournaments: list(
    record({
      tournamentId: id,
      name: text,
      status: orNull(oneOf(TOURNAMENT_STATUSES)),
      entryFee,
      /** The fee can't be changed any more, because somebody has paid. */
      locked: flag,
      paidSeats: amount,
      pendingSeats: amount,
    }),
  ),
});
export type EntryFeesRecord = Read<typeof EntryFeesRecord>;

/** GET `/api/shops/<id>/billing/statement` */
export const BillingStatement = record({
  /** When the first player paid. Billing cycles are counted from here. */
  anchorAt: orNull(date),
  cycle: orNull(record({ index: givenNumber })),
  cycles: list(record({ index: givenNumber, start: text, end: text })),
  online: record({
    entries: amount,
    seats: amount,
    grossCents: amount,
    refundedCents: amount,
    platformFeeCents: amount,
  }),
  cash: record({
    seats: amount,
    platformFeeCents: amount,
    /** Null until the cycle has been billed. */
    invoice: orNull(
      record({
        /** "paid", "void", or another value while the invoice is open. */
        state: text,
        amountCents: amount,
        finalizedAt: orNull(date),
        paidAt: orNull(date),
      }),
    ),
  }),
  comps: record({ seats: amount }),
  tournaments: list(
    record({
      name: text,
      entryType: optional(oneOf(['free', 'paid'])),
      entryFee,
      onlineSeats: amount,
      cashSeats: amount,
      compSeats: amount,
      grossCents: amount,
      platformFeeCents: amount,
    }),
  ),
});
export type BillingStatement = Read<typeof BillingStatement>;

/** Codes that the service sends in `error` instead of a message. */
export type BillingErrorCode =
  | 'billing_unavailable'
  | 'billing_provider_error'
  | 'store_terms_required'
  | 'terms_version_changed'
  | 'no_payment_method'
  | 'connect_not_ready'
  | 'shop_billing_blocked'
  | 'shop_not_approved'
  | 'fee_locked'
  | 'invalid_fee'
  | 'tournament_closed';
