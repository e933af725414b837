import type { BillingStatement } from '#shared/api/shop-billing';
import { DAY_MS } from '#shared/lib/dates';
import { isWholeBetween } from '#shared/lib/numbers';
import { sumOf } from '#shared/stats/measures';
import { billingModule } from '#shared/tournament/entry-fees';
import { sessions } from '../../accounts/sessions';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { queryNumber } from '../../core/search-query';
import type { PaidEntry, Tournament } from '../../tournaments/tournament';
import { tournamentBook } from '../../tournaments/tournament-book';
import type { Shop } from '../shop';
import { shopBook } from '../shop-book';
import { isBlocked } from './shop-billing';

const CYCLE_MS = 30 * DAY_MS;
/** What the service keeps of each seat that was paid for. */
export const SEAT_FEE_CENTS = billingModule.platformFeeCentsPerSeat;

interface Cycle {
  index: number;
  start: Date;
  end: Date;
}

export const seatsOf = (entries: readonly PaidEntry[]) =>
  sumOf(entries.map(({ entrants }) => entrants.length));
const centsOf = (entries: readonly PaidEntry[]) => sumOf(entries.map(({ amountCents }) => amountCents));
const isPaid = ({ state }: PaidEntry) => state === 'paid';
const by = (entries: readonly PaidEntry[], method: PaidEntry['method']) =>
  entries.filter((entry) => entry.method === method);

/** What players paid at a shop in a month of its own, and what the service keeps of it. */
export function billingStatements({ http, use }: Ground) {
  const { now } = use(clock);
  const { shopFor } = use(shopBook);
  const { hostedAt } = use(tournamentBook);

  function cashInvoice(shop: Shop, { end }: Cycle, amountCents: number) {
    if (end > now()) return null;
    const isDue = isBlocked(shop);
    const finalizedAt = end.toISOString();
    return {
      state: isDue ? ('open' as const) : ('paid' as const),
      amountCents,
      finalizedAt,
      paidAt: isDue ? null : finalizedAt,
    };
  }

  function tournamentRow({ name, entryFeeCents }: Tournament, entries: readonly PaidEntry[]) {
    const paid = entries.filter(isPaid);
    return {
      name,
      entryType: 'paid' as const,
      entryFee: entryFeeCents === null ? null : { cents: entryFeeCents },
      onlineSeats: seatsOf(by(paid, 'online')),
      cashSeats: seatsOf(by(paid, 'cash')),
      compSeats: seatsOf(by(paid, 'comp')),
      grossCents: centsOf(by(entries, 'online')),
      platformFeeCents: SEAT_FEE_CENTS * seatsOf(paid.filter(({ method }) => method !== 'comp')),
    };
  }

  http.get('/api/shops/:id/billing/statement', use(sessions).member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'entryFees.manage');
    const charged = hostedAt(shop).map((tournament) => ({
      tournament,
      entries: tournament.entries.filter(({ state }) => state !== 'pending_payment'),
    }));
    const times = charged.flatMap(({ entries }) => entries.map(({ enteredAt }) => enteredAt.getTime()));
    const anchor = times.length > 0 ? Math.min(...times) : now().getTime();
    const cycles = Array.from(
      { length: Math.floor((now().getTime() - anchor) / CYCLE_MS) + 1 },
      (_, index): Cycle => ({
        index,
        start: new Date(anchor + index * CYCLE_MS),
        end: new Date(anchor + (index + 1) * CYCLE_MS),
      }),
    );
    const wanted = queryNumber(c, 'cycle');
    const index = isWholeBetween(wanted, 0, cycles.length - 1) ? wanted : cycles.length - 1;
    const cycle = cycles[index] ?? { index, start: now(), end: now() };
    const inCycle = charged
      .map(({ tournament, entries }) => ({
        tournament,
        entries: entries.filter(({ enteredAt }) => enteredAt >= cycle.start && enteredAt < cycle.end),
      }))
      .filter(({ entries }) => entries.length > 0);
    const all = inCycle.flatMap(({ entries }) => entries);
    const online = by(all, 'online');
    const cashSeats = seatsOf(by(all.filter(isPaid), 'cash'));

    return c.json<BillingStatement>({
      anchorAt: times.length > 0 ? new Date(anchor).toISOString() : null,
      cycle: { index },
      cycles: cycles.map(({ start, end, ...rest }) => ({
        ...rest,
        start: start.toISOString(),
        end: end.toISOString(),
      })),
      online: {
        entries: online.length,
        seats: seatsOf(online),
        grossCents: centsOf(online),
        refundedCents: centsOf(online.filter((entry) => !isPaid(entry))),
        platformFeeCents: SEAT_FEE_CENTS * seatsOf(online.filter(isPaid)),
      },
      cash: {
        seats: cashSeats,
        platformFeeCents: SEAT_FEE_CENTS * cashSeats,
        invoice: cashInvoice(shop, cycle, SEAT_FEE_CENTS * cashSeats),
      },
      comps: { seats: seatsOf(by(all, 'comp')) },
      tournaments: inCycle.map(({ tournament, entries }) => tournamentRow(tournament, entries)),
    });
  });
}
