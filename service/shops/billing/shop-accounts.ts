import { DAY_MS } from '#shared/lib/dates';
import { billingModule } from '#shared/tournament/entry-fees';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { type BookedEntry, centsOf, paidEntries, seatsOf } from '../../tournaments/paid-entries';
import type { PaidEntry } from '../../tournaments/tournament';
import type { Shop } from '../shop';

const CYCLE_MS = 30 * DAY_MS;
/** How long a shop has for a bill before it can't host anything new. */
const GRACE_MS = 10 * DAY_MS;
/** What the service keeps of each seat that was paid for. */
const SEAT_FEE_CENTS = billingModule.platformFeeCentsPerSeat;

interface Period {
  start: Date;
  /** The first moment after it. */
  end: Date;
}

export interface Cycle extends Period {
  index: number;
}

/** What a shop owes the service for the players of a cycle who paid in cash. */
export interface Bill {
  cycle: Cycle;
  amountCents: number;
  state: 'paid' | 'open';
  dueAt: Date;
}

/**
 * What came in and went back in a period. Whatever went back later counts in the period in which it did, so that
 * nothing changes of one that is over.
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
    /** By card; cash never passes through here. */
    collectedCents,
    refundedCents,
    keptCents: collectedCents - refundedCents,
    onlineFeeCents: feeBy('online'),
    cashFeeCents: feeBy('cash'),
    refundedFeeCents: SEAT_FEE_CENTS * (seatsOf(gone) - seatsOf(by('comp', gone))),
  };
}

/** Those of which something was paid or went back in the period. */
export function bookedIn({ start, end }: Period, booked: readonly BookedEntry[]): BookedEntry[] {
  return booked.filter(({ entry: { enteredAt, refundedAt } }) =>
    [enteredAt, refundedAt].some((at) => at && at >= start && at < end),
  );
}

/** How shops stand with the service: the months by which they are billed, and the bills. */
export function shopAccounts({ use }: Ground) {
  const { now } = use(clock);
  const { paidAt } = use(paidEntries);

  /** They begin with the first player who paid. The last one is still running. */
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
