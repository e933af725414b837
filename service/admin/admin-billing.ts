/*
 * Builds the monthly billing report for administrators. The requested month becomes a range in
 * UTC, and for each shop the tournaments held and the entries booked in that range are collected.
 * Totals, rows for shops, free seats and kinds of entry are all summed from those same lists, so
 * they agree with each other. Bills follow their own cycles and are read separately.
 */
import type { BillingReport } from '#shared/api/admin-billing';
import { groupBy } from '#shared/lib/lists';
import { sumOf } from '#shared/stats/measures';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bookedIn, shopAccounts, sumsIn } from '../shops/billing/shop-accounts';
import { isBlocked } from '../shops/billing/shop-billing';
import { shopBook } from '../shops/shop-book';
import { type BookedEntry, paidEntries } from '../tournaments/paid-entries';
import type { Tournament } from '../tournaments/tournament';
import { tournamentBook } from '../tournaments/tournament-book';
import { staffCalls } from './staff-calls';

type Month = Parameters<typeof sumsIn>[0];

/** Reads a month such as "2027-01"; its limits are in UTC. */
function readMonth(text = ''): Month {
  // A month that doesn't exist, such as "2027-13", gives an invalid date whose time is NaN and is
  // refused with 400.
  const start = new Date(`${text}-01T00:00:00Z`);
  if (Number.isNaN(start.getTime())) throw new Refusal(400, 'Say which month, like 2027-01.');
  // The end is the first moment of the next month and is itself excluded. For "2026-12" the month
  // index becomes 12, which `Date.UTC` carries over to January 2027.
  return { start, end: new Date(Date.UTC(start.getUTCFullYear(), start.getUTCMonth() + 1)) };
}

function feesIn(month: Month, booked: readonly BookedEntry[]) {
  // The two seat counts are taken out of the sums, so the report gets only their total.
  const { onlineSeats, cashSeats, ...sums } = sumsIn(month, booked);
  return { ...sums, paidSeats: onlineSeats + cashSeats };
}

/**
 * `held` are the tournaments of the month. `booked` may also contain entries to tournaments of other months that were
 * paid in this one.
 */
function entryTypes(month: Month, held: readonly Tournament[], booked: readonly BookedEntry[]) {
  const { paidSeats, keptCents, onlineFeeCents, cashFeeCents } = feesIn(month, booked);
  const paidFor = new Set(booked.map(({ tournament }) => tournament));
  // A tournament without a fee still counts as paid if an entry to it was booked this month, which
  // keeps the two groups apart.
  const free = held.filter((one) => one.entryFeeCents === null && !paidFor.has(one));
  // Subtracting works because every free tournament is among those held and none is in `paidFor`.
  // With A (free) and B held, and entries booked for B and C, the union has 3 events, 1 is free
  // and 2 are paid.
  return {
    free: {
      events: free.length,
      seats: sumOf(free.map(({ entrants }) => entrants.filter((one) => !one.isDropped).length)),
    },
    paid: {
      events: new Set([...held, ...paidFor]).size - free.length,
      seats: paidSeats,
      grossCents: keptCents,
      platformFeeCents: onlineFeeCents + cashFeeCents,
    },
  };
}

/** What players paid for entries in a month, and the service's fees on it, for each shop. */
export function adminBilling({ http, use }: Ground) {
  const { admin } = use(staffCalls);
  const { shops: listed } = use(shopBook);
  const { hostedAt } = use(tournamentBook);
  const { paidAt, paidShops } = use(paidEntries);
  const { billsOf } = use(shopAccounts);

  http.get('/api/admin/billing/report', admin, (c) => {
    const month = readMonth(c.req.query('month'));
    const isInMonth = (at: Date | null) => at !== null && at >= month.start && at < month.end;
    // Deleted shops stay in the report with what they have paid and owe.
    const shops = [...new Set([...listed, ...paidShops()])];
    // Tournaments count as held only if their host is verified, they are neither demos nor
    // cancelled, and they start within the month. Shops with neither such a tournament nor a
    // booked entry drop out.
    const byShop = shops
      .map((shop) => ({
        shopName: shop.name,
        held: hostedAt(shop).filter(
          ({ host, demo, status, startsAt }) =>
            host?.isVerified && !demo && status !== 'cancelled' && isInMonth(startsAt),
        ),
        booked: bookedIn(month, paidAt(shop)),
      }))
      .filter(({ held, booked }) => held.length + booked.length > 0);
    const paying = byShop.filter(({ booked }) => booked.length > 0);
    const all = byShop.flatMap(({ booked }) => booked);
    const total = feesIn(month, all);
    // Covers bills of all cycles, since blocked shops need older ones too; the month is applied
    // only to the invoices. Bills of zero are left out for shops no longer listed.
    const bills = shops
      .flatMap((shop) => billsOf(shop).map((bill) => ({ shop, ...bill })))
      .filter(({ shop, amountCents }) => amountCents !== 0 || listed.includes(shop));

    return c.json<BillingReport>({
      totals: { ...total, netFeeCents: total.onlineFeeCents + total.cashFeeCents },
      byShop: paying.map(({ shopName, booked }) => ({ shopName, ...feesIn(month, booked) })),
      comps: paying.flatMap(({ shopName, booked }) =>
        [...groupBy(booked, ({ tournament }) => tournament)]
          .map(([{ name }, own]) => ({ name, shopName, ...feesIn(month, own) }))
          .filter(({ compSeats }) => compSeats > 0),
      ),
      flags: [],
      failedRefunds: [],
      invoices: bills
        .filter(({ cycle }) => isInMonth(cycle.end))
        .map(({ shop, cycle, state, amountCents }) => ({
          shopName: shop.name,
          period: '',
          cycleStart: cycle.start.toISOString(),
          cycleEnd: cycle.end.toISOString(),
          state,
          amountCents,
        })),
      blockedShops: shops.filter(isBlocked).map((shop) => {
        // Open bills count here whatever their cycle, so a shop can owe for months outside the
        // report.
        const open = bills.filter((bill) => bill.shop === shop && bill.state === 'open');
        return {
          shopName: shop.name,
          since: open[0]?.dueAt.toISOString() ?? '',
          openInvoices: open.length,
          openCents: sumOf(open.map(({ amountCents }) => amountCents)),
        };
      }),
      entryTypes: {
        totals: entryTypes(
          month,
          byShop.flatMap(({ held }) => held),
          all,
        ),
        byShop: byShop.map(({ shopName, held, booked }) => ({
          shopName,
          ...entryTypes(month, held, booked),
        })),
      },
    });
  });
}
