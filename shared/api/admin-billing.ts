/*
 * Describes the monthly billing report as nested readers, from which the type is derived. The
 * readers for figures and the groups of seat and entry counts are defined once and spread into
 * several sections, so changing one changes each section that uses it.
 */
import {
  anything,
  date,
  givenNumber,
  list,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

/** GET `/api/admin/billing/report?month=2027-01`: entry fees that players paid, and the service's share. */

/** A missing figure is shown as a dash. */
const count = orNull(givenNumber);
/**
 * Amounts are in cents and may be null, so check for null before adding or formatting them; null
 * is not the same as 0.
 */
const cents = orNull(givenNumber);
const seats = { paidSeats: count, compSeats: count };

/**
 * Used for the totals as well as for each shop. Only paid entries carry amounts.
 */
const entryTypeCounts = {
  free: record({ events: count, seats: count }),
  paid: record({ events: count, seats: count, grossCents: cents, platformFeeCents: cents }),
};

/**
 * Within `entryTypes`, `totals` can be null as a whole, in addition to the single figures inside
 * it.
 */
export const BillingReport = record({
  totals: record({ onlineFeeCents: cents, cashFeeCents: cents, refundedFeeCents: cents, netFeeCents: cents }),
  byShop: list(record({ shopName: text, onlineFeeCents: cents, cashFeeCents: cents, ...seats })),
  comps: list(record({ name: text, shopName: text, ...seats })),
  flags: list(record({ createdAt: date, shopName: text, action: text, details: optional(anything) })),
  failedRefunds: list(
    record({
      shopName: text,
      entryId: text,
      attempts: count,
      lastError: text,
      updatedAt: date,
    }),
  ),
  invoices: list(
    record({
      shopName: text,
      period: text,
      cycleStart: date,
      cycleEnd: text,
      state: text,
      amountCents: cents,
    }),
  ),
  blockedShops: list(record({ shopName: text, since: date, openInvoices: count, openCents: cents })),
  entryTypes: record({
    totals: orNull(record(entryTypeCounts)),
    byShop: list(record({ shopName: text, ...entryTypeCounts })),
  }),
});
export type BillingReport = Read<typeof BillingReport>;
