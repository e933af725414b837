import {
  anything,
  givenNumber,
  list,
  number,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

/** GET `/api/admin/billing/report?month=2027-01`: what players paid to play, and what the service keeps of it. */

/** Cents; what is none shows as a dash. */
const cents = orNull(givenNumber);
const seats = { paidSeats: orNull(givenNumber), compSeats: orNull(givenNumber) };

const entryTypeCounts = {
  free: record({ events: number, seats: number }),
  paid: record({ events: number, seats: number, grossCents: cents, platformFeeCents: cents }),
};

export const BillingReport = record({
  totals: record({ onlineFeeCents: cents, cashFeeCents: cents, refundedFeeCents: cents, netFeeCents: cents }),
  byShop: list(record({ shopName: text, onlineFeeCents: cents, cashFeeCents: cents, ...seats })),
  comps: list(record({ name: text, shopName: text, ...seats })),
  flags: list(record({ createdAt: text, shopName: text, action: text, details: optional(anything) })),
  failedRefunds: list(
    record({
      shopName: text,
      entryId: text,
      attempts: orNull(givenNumber),
      lastError: text,
      updatedAt: text,
    }),
  ),
  invoices: list(
    record({
      shopName: text,
      period: text,
      cycleStart: text,
      cycleEnd: text,
      state: text,
      amountCents: cents,
    }),
  ),
  blockedShops: list(
    record({ shopName: text, since: text, openInvoices: orNull(givenNumber), openCents: cents }),
  ),
  entryTypes: record({
    totals: record(entryTypeCounts),
    byShop: list(record({ shopName: text, ...entryTypeCounts })),
  }),
});
export type BillingReport = Read<typeof BillingReport>;
