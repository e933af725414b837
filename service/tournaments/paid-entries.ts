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
/** The simulated time that a refund to a card takes. */
const REFUND_MS = MINUTE_MS;

/** An entry with the shop that charged for it. */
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

/** Entries that hold a seat but aren't paid yet. */
export const unpaidOf = ({ entries }: Tournament) =>
  entries.filter((entry) => isUnpaid(entry) && entry.entrants.some(({ isDropped }) => !isDropped));

/**
 * Payments for seats. This local service can't charge cards, so online payments stay open until the seat is released.
 */
export function paidEntries({ use }: Ground) {
  const { now, after } = use(clock);
  /** Entries stay here even if their tournament is deleted, because bills are based on them. */
  const booked: BookedEntry[] = [];

  function giveUp(tournament: Tournament, entry: PaidEntry): void {
    tournament.entries = tournament.entries.filter((other) => other !== entry);
    remove(tournament, entry.entrants);
  }

  /** Records an entry. If it isn't paid in time, the seat is released. */
  function book(tournament: Tournament, entry: PaidEntry): void {
    if (tournament.host) booked.push({ shop: tournament.host.shop, tournament, entry });
    if (!entry.heldUntil) return;
    after(entry.heldUntil.getTime() - now().getTime(), () => {
      if (tournament.entries.includes(entry) && isUnpaid(entry)) giveUp(tournament, entry);
    });
  }

  function refund(entry: PaidEntry): void {
    if (entry.state !== 'paid' || entry.refundedAt) return;
    // Complimentary seats also get this date, so that they aren't counted any more.
    entry.refundedAt = now();
    if (entry.method === 'comp') return;
    entry.state = entry.method === 'online' ? 'refund_pending' : 'refunded';
    if (entry.method !== 'online') return;
    after(REFUND_MS, () => {
      entry.state = 'refunded';
    });
  }

  /** Refunds players who are removed from the tournament. Their unpaid and complimentary entries are deleted. */
  function release(tournament: Tournament, leaving: readonly Entrant[]): void {
    const left = tournament.entries.filter(({ entrants }) => entrants.some((one) => leaving.includes(one)));
    left.forEach(refund);
    tournament.entries = tournament.entries.filter(
      (entry) => !left.includes(entry) || !(isUnpaid(entry) || entry.method === 'comp'),
    );
  }

  return {
    /** All shops with paid entries, including deleted ones. */
    paidShops: () => new Set(booked.map(({ shop }) => shop)),
    /** All paid entries at the shop, including refunded ones. */
    paidAt: (shop: Shop) => booked.filter((one) => one.shop === shop && !isUnpaid(one.entry)),
    book,
    giveUp,
    refund,
    release,
    /** Refunds all paid entries and cancels open payments. */
    refundAll(tournament: Tournament): void {
      tournament.entries = tournament.entries.filter((entry) => !isUnpaid(entry));
      tournament.entries.forEach(refund);
    },
    /** Creates an entry for these players. Returns null if the tournament is free. */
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

/** Whether players must be refunded if the tournament leaves the shop. */
export const hasPaidEntries = ({ entries }: Tournament) =>
  entries.some(({ method, state }) => method !== 'comp' && state === 'paid');

/** The number of occupied seats by payment method. */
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

/** The entries as the organizers' console receives them. */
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
