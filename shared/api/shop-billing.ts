import {
  flag,
  givenNumber,
  givenText,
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

/** What shops take for entry, and what they owe: money in cents, times as ISO times. */

/** How far a shop has come with the account that its players' payments go to. */
export const PAYOUT_STATUSES = ['none', 'pending', 'restricted', 'enabled', 'deauthorized'] as const;
export type PayoutStatus = (typeof PAYOUT_STATUSES)[number];

const connect = record({ status: oneOf(PAYOUT_STATUSES, 'none') });

export const StoreTerms = record({
  version: text,
  /** Documents that the shop still has to accept. */
  needed: list(givenText),
  /** Since the shop last accepted them. */
  changed: flag,
  accepted: list(record({ doc: givenText, version: text, by: text, at: text })),
});
export type StoreTerms = Read<typeof StoreTerms>;

/** GET `/api/shops/<id>/billing` */
export const BillingRecord = record({
  enabled: flag,
  shopApproved: flag,
  hasPaymentMethod: flag,
  paidEntryAvailable: flag,
  connect,
  /** The monthly bill for players who paid in cash. The shop is blocked while one is overdue. */
  usage: record({
    blocked: flag,
    openInvoices: list(record({ cycleStart: text, dueBlockAt: text, amountCents: number })),
  }),
  terms: StoreTerms,
});
export type BillingRecord = Read<typeof BillingRecord>;

/** POST `/api/shops/<id>/billing/terms` */
export const AcceptTermsRequest = record({ version: text, docs: list(givenText) });
export const AcceptTermsAnswer = record({ terms: StoreTerms });
export type AcceptTermsAnswer = Read<typeof AcceptTermsAnswer>;

const entryFee = orNull(record({ cents: givenNumber }));

/** GET `/api/shops/<id>/entry-fees` */
export const EntryFeesRecord = record({
  ready: record({
    paidEntryAvailable: withDefault(flag, true),
    shopApproved: flag,
    hasPaymentMethod: flag,
    connect: record({ ...connect.fields, chargesEnabled: flag }),
    cashBillingBlocked: flag,
  }),
  bounds: record({ minCents: number, maxCents: number, platformFeeCentsPerSeat: optional(givenNumber) }),
  tournaments: list(
    record({
      tournamentId: id,
      name: text,
      status: text,
      entryFee,
      /** Somebody has paid. */
      locked: flag,
      paidSeats: number,
      pendingSeats: number,
    }),
  ),
});
export type EntryFeesRecord = Read<typeof EntryFeesRecord>;

const INVOICE_STATES = ['open', 'paid', 'void', 'uncollectible'] as const;

/** GET `/api/shops/<id>/billing/statement` */
export const BillingStatement = record({
  /** When the first player paid, from which the cycles are counted. */
  anchorAt: orNull(text),
  cycle: orNull(record({ index: givenNumber })),
  cycles: list(record({ index: givenNumber, start: text, end: text })),
  online: record({
    entries: number,
    seats: number,
    grossCents: number,
    refundedCents: number,
    platformFeeCents: number,
  }),
  cash: record({
    seats: number,
    platformFeeCents: number,
    /** Null until the cycle is billed. */
    invoice: orNull(
      record({
        state: oneOf(INVOICE_STATES, 'open'),
        amountCents: number,
        finalizedAt: orNull(text),
        paidAt: orNull(text),
      }),
    ),
  }),
  comps: record({ seats: number }),
  tournaments: list(
    record({
      name: text,
      entryType: oneOf(['free', 'paid'], 'paid'),
      entryFee,
      onlineSeats: number,
      cashSeats: number,
      compSeats: number,
      grossCents: number,
      platformFeeCents: number,
    }),
  ),
});
export type BillingStatement = Read<typeof BillingStatement>;

/** What the service says in `error` instead of a text. */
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
