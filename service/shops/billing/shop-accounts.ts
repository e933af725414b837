import { DAY_MS } from '#shared/lib/dates';
import { billingModule } from '#shared/tournament/entry-fees';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { type BookedEntry, centsOf, paidEntries, seatsOf } from '../../tournaments/paid-entries';
import type { PaidEntry } from '../../tournaments/tournament';
import type { Shop } from '../shop';

const CYCLE_MS = 30 * DAY_MS;
/** How long after the end of a cycle its bill is due. */
const GRACE_MS = 10 * DAY_MS;
/** The service's fee for each paid seat. */
const SEAT_FEE_CENTS = billingModule.platformFeeCentsPerSeat;

interface Period {
  start: Date;
  /** Exclusive. */
  end: Date;
}

export interface Cycle extends Period {
  index: number;
}

/** The fees that a shop owes the service for the cash payments of a cycle. */
export interface Bill {
  cycle: Cycle;
  amountCents: number;
  state: 'paid' | 'open';
  dueAt: Date;
}

/**
 * Totals of the entries paid or refunded in a period. A later refund counts in the period in which it is made, so that
 * past periods never change.
 */
export function sumsIn({ start, end }: Period, booked: readonly BookedEntry[]) {
  const isIn = (at: Date | null) => at !== null && at >= start && at < end;
  const entries = booked.map(({ entry }) => entry);
  const came = entries.filter(({ enteredAt }) => isIn(enteredAt));
  const gone = entries.filter(({ refundedAt }) => isIn(refundedAt));
  const stayed = came.filter((entry) => !gone.includes(entry));
  const by = (method: PaidEntry['method'], among: readonly PaidEntry[]) =>
    among.filter((entry) => entry.method === method);
  const feeBy = (method: PaidEntry['method']) =>
    SEAT_FEE_CENTS * (seatsOf(by(method, came)) - seatsOf(by(method, gone)));
  const [collectedCents, refundedCents] = [centsOf(by('online', came)), centsOf(by('online', gone))];
  return {
    onlineEntries: by('online', stayed).length,
    onlineSeats: seatsOf(by('online', stayed)),
    cashSeats: seatsOf(by('cash', stayed)),
    compSeats: seatsOf(by('comp', stayed)),
    /** Only card payments; the shop keeps cash itself. */
    collectedCents,
    refundedCents,
    keptCents: collectedCents - refundedCents,
    onlineFeeCents: feeBy('online'),
    cashFeeCents: feeBy('cash'),
    refundedFeeCents: SEAT_FEE_CENTS * (seatsOf(gone) - seatsOf(by('comp', gone))),
  };
}

/** The entries that were paid or refunded in the period. */
export function bookedIn({ start, end }: Period, booked: readonly BookedEntry[]): BookedEntry[] {
  return booked.filter(({ entry: { enteredAt, refundedAt } }) =>
    [enteredAt, refundedAt].some((at) => at && at >= start && at < end),
  );
}

/** Billing cycles and bills of the shops. */
export function shopAccounts({ use }: Ground) {
  const { now } = use(clock);
  const { paidAt } = use(paidEntries);

  /** 30-day cycles from the shop's first paid entry until now; the last one is still running. */
  function cyclesOf(shop: Shop): Cycle[] {
    const times = paidAt(shop).map(({ entry }) => entry.enteredAt.getTime());
    if (times.length === 0) return [];
    const first = Math.min(...times);
    return Array.from({ length: Math.floor((now().getTime() - first) / CYCLE_MS) + 1 }, (_, index) => ({
      index,
      start: new Date(first + index * CYCLE_MS),
      end: new Date(first + (index + 1) * CYCLE_MS),
    }));
  }

  return {
    cyclesOf,
    billsOf: (shop: Shop): Bill[] =>
      cyclesOf(shop)
        .filter(({ end }) => end <= now())
        .map((cycle) => {
          const { cashFeeCents: amountCents } = sumsIn(cycle, paidAt(shop));
          const isOpen = shop.billing.isBehind && amountCents > 0;
          return {
            cycle,
            amountCents,
            state: isOpen ? 'open' : 'paid',
            dueAt: new Date(cycle.end.getTime() + GRACE_MS),
          };
        }),
  };
}
