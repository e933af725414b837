/*
 * Answers with a shop's statement for one 30-day cycle. The cycles are derived from the shop's
 * paid entries, the chosen one narrows the entries down, and the same sums are then taken for the
 * whole shop and for each tournament. Nothing is stored, so a past statement stays the same only
 * because later refunds are counted in the cycle in which they are made.
 */
import type { BillingStatement } from '#shared/api/shop-billing';
import { groupBy } from '#shared/lib/lists';
import { sessions } from '../../accounts/sessions';
import type { Ground } from '../../core/family';
import { queryNumber } from '../../core/search-query';
import { type BookedEntry, paidEntries } from '../../tournaments/paid-entries';
import type { Tournament } from '../../tournaments/tournament';
import { shopBook } from '../shop-book';
import { type Bill, bookedIn, type Cycle, shopAccounts, sumsIn } from './shop-accounts';

/**
 * The answer for a shop without paid entries: its first cycle starts with the first entry, so
 * until then there is no cycle to report.
 */
const NOTHING_YET: BillingStatement = {
  anchorAt: null,
  cycle: null,
  cycles: [],
  online: { entries: 0, seats: 0, grossCents: 0, refundedCents: 0, platformFeeCents: 0 },
  cash: { seats: 0, platformFeeCents: 0, invoice: null },
  comps: { seats: 0 },
  tournaments: [],
};

/**
 * A bill is final when its cycle ends, and a paid one counts as paid at that same moment.
 */
function invoiceOf({ state, amountCents, cycle }: Bill): BillingStatement['cash']['invoice'] {
  const finalizedAt = cycle.end.toISOString();
  return { state, amountCents, finalizedAt, paidAt: state === 'paid' ? finalizedAt : null };
}

function tournamentRow(cycle: Cycle, { name, entryFeeCents }: Tournament, booked: readonly BookedEntry[]) {
  // A row can be negative. If a seat of 1500 cents was paid online in cycle 0 and refunded in
  // cycle 1, cycle 1 shows no seat, -1500 cents and a negative fee.
  const sums = sumsIn(cycle, booked);
  // Use the price that was actually paid, as the fee may have changed since.
  const priced = booked.findLast(({ entry }) => entry.method !== 'comp')?.entry;
  // An entry can hold several players: 3000 cents for two entrants give a price of 1500. With only
  // complimentary entries, the tournament's present fee is used, which may be null.
  const cents = priced ? priced.amountCents / priced.entrants.length : entryFeeCents;
  return {
    name,
    entryType: 'paid' as const,
    entryFee: cents === null ? null : { cents },
    onlineSeats: sums.onlineSeats,
    cashSeats: sums.cashSeats,
    compSeats: sums.compSeats,
    grossCents: sums.keptCents,
    platformFeeCents: sums.onlineFeeCents + sums.cashFeeCents,
  };
}

/** A shop's statement for one billing cycle: payments of players and the service's fees. */
export function billingStatements({ http, use }: Ground) {
  const { shopFor } = use(shopBook);
  const { paidAt } = use(paidEntries);
  const { cyclesOf, billsOf } = use(shopAccounts);

  http.get('/api/shops/:id/billing/statement', use(sessions).member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'entryFees.manage');
    const cycles = cyclesOf(shop);
    // If no cycle has the requested index, the last one is taken: with two cycles, `?cycle=7`
    // gives the one with index 1.
    const cycle = cycles.find(({ index }) => index === queryNumber(c, 'cycle')) ?? cycles.at(-1);
    if (!cycle) return c.json<BillingStatement>(NOTHING_YET);
    const booked = bookedIn(cycle, paidAt(shop));
    const sums = sumsIn(cycle, booked);
    // The running cycle has no bill yet, so its invoice is null.
    const bill = billsOf(shop).find((one) => one.cycle.index === cycle.index);

    return c.json<BillingStatement>({
      anchorAt: cycles[0]?.start.toISOString() ?? null,
      cycle: { index: cycle.index },
      cycles: cycles.map(({ index, start, end }) => ({
        index,
        start: start.toISOString(),
        end: end.toISOString(),
      })),
      online: {
        entries: sums.onlineEntries,
        seats: sums.onlineSeats,
        grossCents: sums.collectedCents,
        refundedCents: sums.refundedCents,
        platformFeeCents: sums.onlineFeeCents,
      },
      cash: {
        seats: sums.cashSeats,
        platformFeeCents: sums.cashFeeCents,
        invoice: bill ? invoiceOf(bill) : null,
      },
      comps: { seats: sums.compSeats },
      tournaments: [...groupBy(booked, ({ tournament }) => tournament)].map(([tournament, own]) =>
        tournamentRow(cycle, tournament, own),
      ),
    });
  });
}
