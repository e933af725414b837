import { randomUUID } from 'node:crypto';
import type { EntriesReply, EntryMethod } from '#shared/api/tournament-calls';
import { HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { sumOf } from '#shared/stats/measures';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { remove } from './player-list';
import { type Entrant, nameOf, type PaidEntry, type Tournament } from './tournament';

const SEAT_HELD_MS = 24 * HOUR_MS;
/** Money that was paid by card takes a while to go back. */
const REFUND_MS = MINUTE_MS;

/** What players pay for their seats. No card can be charged here, so nobody gets further than a held seat online. */
export function paidEntries({ use }: Ground) {
  const { now, after } = use(clock);

  function giveUp(tournament: Tournament, entry: PaidEntry): void {
    tournament.entries = tournament.entries.filter((other) => other !== entry);
    remove(tournament, entry.entrants);
  }

  /** Whoever takes too long to pay loses the seat. */
  function holdSeat(tournament: Tournament, entry: PaidEntry): void {
    if (!entry.heldUntil) return;
    after(entry.heldUntil.getTime() - now().getTime(), () => {
      if (tournament.entries.includes(entry) && entry.state === 'pending_payment') giveUp(tournament, entry);
    });
  }

  function refund(entry: PaidEntry): void {
    if (entry.state !== 'paid' || entry.method === 'comp') return;
    entry.state = entry.method === 'online' ? 'refund_pending' : 'refunded';
    if (entry.method !== 'online') return;
    after(REFUND_MS, () => {
      entry.state = 'refunded';
    });
  }

  /** Whoever is taken off the list gets back what they paid, and what they didn't pay isn't waited for. */
  function release(tournament: Tournament, leaving: readonly Entrant[]): void {
    const left = tournament.entries.filter(({ entrants }) => entrants.some((one) => leaving.includes(one)));
    left.forEach(refund);
    tournament.entries = tournament.entries.filter(
      (entry) => entry.state !== 'pending_payment' || !left.includes(entry),
    );
  }

  return {
    /** Those who still have to pay for a seat that they want. */
    unpaidOf: ({ entries }: Tournament) =>
      entries.filter(
        ({ state, entrants }) => state === 'pending_payment' && entrants.some(({ isDropped }) => !isDropped),
      ),
    holdSeat,
    giveUp,
    refund,
    release,
    /** Everybody has their money back, also those who were only about to pay. */
    refundAll(tournament: Tournament): void {
      tournament.entries = tournament.entries.filter(({ state }) => state !== 'pending_payment');
      tournament.entries.forEach(refund);
    },
    /** Nothing for a tournament without a fee. */
    enter(tournament: Tournament, entrants: Entrant[], method: EntryMethod): PaidEntry | null {
      const { entryFeeCents } = tournament;
      if (entryFeeCents === null) return null;
      const isPaying = method === 'online';
      const entry: PaidEntry = {
        id: randomUUID(),
        entrants,
        method,
        state: isPaying ? 'pending_payment' : 'paid',
        amountCents: method === 'comp' ? 0 : entryFeeCents * entrants.length,
        enteredAt: now(),
        heldUntil: isPaying ? new Date(now().getTime() + SEAT_HELD_MS) : null,
      };
      tournament.entries.push(entry);
      holdSeat(tournament, entry);
      return entry;
    },
  };
}

/** The entries as organizers read them. */
export function entriesRecord({ entries, host }: Tournament, canRefund: boolean): EntriesReply {
  const paid = entries.filter(({ state }) => state === 'paid');
  const seatsBy = (method: EntryMethod) =>
    sumOf(paid.filter((entry) => entry.method === method).map(({ entrants }) => entrants.length));
  return {
    entries: entries.map(({ id, entrants, method, state, amountCents }) => ({
      entryId: id,
      names: entrants.map(nameOf),
      seats: entrants.length,
      method,
      state,
      amountCents,
    })),
    totals: {
      paidSeats: seatsBy('online'),
      cashSeats: seatsBy('cash'),
      compSeats: seatsBy('comp'),
      onlineCents: sumOf(
        paid.filter(({ method }) => method === 'online').map(({ amountCents }) => amountCents),
      ),
    },
    canRefund,
    shopId: host?.shop.id ?? null,
  };
}
