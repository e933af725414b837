import type { BillingReport } from '#shared/api/admin-billing';
import { sumOf } from '#shared/stats/measures';
import type { Ground } from '../core/family';
import { isBlocked } from '../shops/billing/shop-billing';
import { SEAT_FEE_CENTS, seatsOf } from '../shops/billing/statement';
import { shopBook } from '../shops/shop-book';
import type { PaidEntry, Tournament } from '../tournaments/tournament';
import { tournamentBook } from '../tournaments/tournament-book';
import { staffCalls } from './staff-calls';

const isRefund = ({ state }: PaidEntry) => state === 'refunded' || state === 'refund_pending';

/** What one month brought, of however many tournaments. */
function tally(entries: readonly PaidEntry[]) {
  const paid = entries.filter(({ state }) => state === 'paid');
  const by = (method: PaidEntry['method']) => seatsOf(paid.filter((entry) => entry.method === method));
  const [online, cash, comp] = [by('online'), by('cash'), by('comp')];
  return {
    onlineFeeCents: SEAT_FEE_CENTS * online,
    cashFeeCents: SEAT_FEE_CENTS * cash,
    refundedFeeCents: SEAT_FEE_CENTS * seatsOf(entries.filter(isRefund)),
    paidSeats: online + cash,
    compSeats: comp,
    grossCents: sumOf(paid.map(({ amountCents }) => amountCents)),
  };
}

function entryTypes(held: readonly { tournament: Tournament; entries: readonly PaidEntry[] }[]) {
  const free = held.filter(({ tournament }) => tournament.entryFeeCents === null);
  const paid = held.filter(({ tournament }) => tournament.entryFeeCents !== null);
  const { paidSeats, compSeats, grossCents, onlineFeeCents, cashFeeCents } = tally(
    paid.flatMap(({ entries }) => entries),
  );
  return {
    free: {
      events: free.length,
      seats: sumOf(free.map(({ tournament }) => tournament.entrants.filter((one) => !one.isDropped).length)),
    },
    paid: {
      events: paid.length,
      seats: paidSeats + compSeats,
      grossCents,
      platformFeeCents: onlineFeeCents + cashFeeCents,
    },
  };
}

/** What players of all shops paid in a month to play, and what the service keeps of it. */
export function adminBilling({ http, use }: Ground) {
  const { admin } = use(staffCalls);
  const { shops } = use(shopBook);
  const { hostedAt } = use(tournamentBook);

  http.get('/api/admin/billing/report', admin, (c) => {
    const month = c.req.query('month') ?? '';
    const isInMonth = (at: Date | null) => at?.toISOString().startsWith(month) ?? false;
    const byShop = shops
      .map((shop) => ({
        shop,
        held: hostedAt(shop)
          .map((tournament) => ({
            tournament,
            entries: tournament.entries.filter(({ enteredAt }) => isInMonth(enteredAt)),
          }))
          .filter(({ tournament, entries }) => entries.length > 0 || isInMonth(tournament.startsAt)),
      }))
      .filter(({ held }) => held.length > 0);
    const all = byShop.flatMap(({ held }) => held);
    const total = tally(all.flatMap(({ entries }) => entries));

    return c.json<BillingReport>({
      totals: { ...total, netFeeCents: total.onlineFeeCents + total.cashFeeCents },
      byShop: byShop
        .map(({ shop, held }) => ({ shop, entries: held.flatMap(({ entries }) => entries) }))
        .filter(({ entries }) => entries.length > 0)
        .map(({ shop, entries }) => ({ shopName: shop.name, ...tally(entries) })),
      comps: byShop.flatMap(({ shop, held }) =>
        held
          .map(({ tournament, entries }) => ({
            name: tournament.name,
            shopName: shop.name,
            ...tally(entries),
          }))
          .filter(({ compSeats }) => compSeats > 0),
      ),
      flags: [],
      failedRefunds: [],
      invoices: shops.flatMap((shop) =>
        shop.billing.overdue
          .filter(({ dueBlockAt }) => isInMonth(new Date(dueBlockAt)))
          .map(({ cycleStart, dueBlockAt, amountCents }) => ({
            shopName: shop.name,
            period: '',
            cycleStart,
            cycleEnd: dueBlockAt,
            state: 'open',
            amountCents,
          })),
      ),
      blockedShops: shops.filter(isBlocked).map(({ name, billing: { overdue } }) => ({
        shopName: name,
        since: overdue[0]?.dueBlockAt ?? '',
        openInvoices: overdue.length,
        openCents: sumOf(overdue.map(({ amountCents }) => amountCents)),
      })),
      entryTypes: {
        totals: entryTypes(all),
        byShop: byShop.map(({ shop, held }) => ({ shopName: shop.name, ...entryTypes(held) })),
      },
    });
  });
}
