import { randomUUID } from 'node:crypto';
import type { EntriesReply, EntryMethod } from '#shared/api/tournament-calls';
import { HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { sumOf } from '#shared/stats/measures';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import type { Shop } from '../shops/shop';
import { remove } from './player-list';
import type { Entrant, PaidEntry, Tournament } from './tournament';

const SEAT_HELD_MS = 24 * HOUR_MS;
/** Money that was paid by card takes a while to go back. */
const REFUND_MS = MINUTE_MS;

/** An entry on the books of the shop that charged for it. */
export interface BookedEntry {
  readonly shop: Shop;
  readonly tournament: Tournament;
  readonly entry: PaidEntry;
}

export const seatsOf = (entries: readonly PaidEntry[]) =>
  sumOf(entries.map(({ entrants }) => entrants.length));
export const centsOf = (entries: readonly PaidEntry[]) =>
  sumOf(entries.map(({ amountCents }) => amountCents));

const isUnpaid = ({ state }: PaidEntry) => state === 'pending_payment';

/** Those who still have to pay for a seat that they want. */
export const unpaidOf = ({ entries }: Tournament) =>
  entries.filter((entry) => isUnpaid(entry) && entry.entrants.some(({ isDropped }) => !isDropped));

/** What players pay for their seats. No card can be charged here, so nobody gets further than a held seat online. */
export function paidEntries({ use }: Ground) {
  const { now, after } = use(clock);
  /** Stays, whatever becomes of the tournament: bills were written about it. */
  const booked: BookedEntry[] = [];

  function giveUp(tournament: Tournament, entry: PaidEntry): void {
    tournament.entries = tournament.entries.filter((other) => other !== entry);
    remove(tournament, entry.entrants);
  }

  /** Puts an entry of the tournament on the books. Whoever takes too long to pay loses the seat. */
  function book(tournament: Tournament, entry: PaidEntry): void {
    if (tournament.host) booked.push({ shop: tournament.host.shop, tournament, entry });
    if (!entry.heldUntil) return;
    after(entry.heldUntil.getTime() - now().getTime(), () => {
      if (tournament.entries.includes(entry) && isUnpaid(entry)) giveUp(tournament, entry);
    });
  }

  function refund(entry: PaidEntry): void {
    if (entry.state !== 'paid' || entry.refundedAt) return;
    // Also for a free seat, which isn't counted any more from then on.
    entry.refundedAt = now();
    if (entry.method === 'comp') return;
    entry.state = entry.method === 'online' ? 'refund_pending' : 'refunded';
    if (entry.method !== 'online') return;
    after(REFUND_MS, () => {
      entry.state = 'refunded';
    });
  }

  /** Whoever is taken off the list gets back what they paid. Entries that they didn't pay for go with them. */
  function release(tournament: Tournament, leaving: readonly Entrant[]): void {
    const left = tournament.entries.filter(({ entrants }) => entrants.some((one) => leaving.includes(one)));
    left.forEach(refund);
    tournament.entries = tournament.entries.filter(
      (entry) => !left.includes(entry) || !(isUnpaid(entry) || entry.method === 'comp'),
    );
  }

  return {
    /** All that were ever paid for a seat, also those deleted since. */
    paidShops: () => new Set(booked.map(({ shop }) => shop)),
    /** What was paid at the shop, and what of it went back since. */
    paidAt: (shop: Shop) => booked.filter((one) => one.shop === shop && !isUnpaid(one.entry)),
    book,
    giveUp,
    refund,
    release,
    /** Everybody has their money back, also those who were only about to pay. */
    refundAll(tournament: Tournament): void {
      tournament.entries = tournament.entries.filter((entry) => !isUnpaid(entry));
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
        refundedAt: null,
        heldUntil: isPaying ? new Date(now().getTime() + SEAT_HELD_MS) : null,
      };
      tournament.entries.push(entry);
      book(tournament, entry);
      return entry;
    },
  };
}

/** Whether anybody gets money back when the tournament leaves the shop. */
export const hasPaidEntries = ({ entries }: Tournament) =>
  entries.some(({ method, state }) => method !== 'comp' && state === 'paid');

/** The seats that are taken now, by how they were paid. */
export function seatsTaken({ entries }: Tournament) {
  const by = (method: EntryMethod) =>
    entries.filter((entry) => entry.method === method && entry.state === 'paid' && !entry.refundedAt);
  return {
    online: seatsOf(by('online')),
    onlineCents: centsOf(by('online')),
    cash: seatsOf(by('cash')),
    comp: seatsOf(by('comp')),
  };
}

/** The entries as organizers read them. */
export function entriesRecord(tournament: Tournament, canRefund: boolean): EntriesReply {
  const { online, onlineCents, cash, comp } = seatsTaken(tournament);
  return {
    entries: tournament.entries.map(({ id, entrants, method, state, amountCents }) => ({
      entryId: id,
      names: entrants.map(({ name }) => name),
      seats: entrants.length,
      method,
      state,
      amountCents,
    })),
    totals: { paidSeats: online, cashSeats: cash, compSeats: comp, onlineCents },
    canRefund,
    shopId: tournament.host?.shop.id ?? null,
  };
}
