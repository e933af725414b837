/*
 * Lets a shop set, change or remove the entry fee of tournaments it hosts, and lists those
 * tournaments with the bounds and the shop's readiness to charge. Both calls check the right to
 * manage fees first. A change then passes from the state of the tournament to the state of the
 * shop and last to the amount, and nothing is written until all checks have passed.
 */
import type { BillingErrorCode, EntryFeesRecord } from '#shared/api/shop-billing';
import { isWholeBetween } from '#shared/lib/numbers';
import { billingModule } from '#shared/tournament/entry-fees';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { chargingObstacle, isBlocked } from '../shops/billing/shop-billing';
import type { Shop } from '../shops/shop';
import { shopBook } from '../shops/shop-book';
import { seatsOf, seatsTaken, unpaidOf } from './paid-entries';
import { fillSeats, isListOpen } from './player-list';
import type { Tournament } from './tournament';
import { tournamentBook } from './tournament-book';

const { entryFeeMinCents, entryFeeMaxCents, platformFeeCentsPerSeat } = billingModule;

/**
 * An amount that isn't allowed is the sender's mistake (400); the other codes describe a state
 * that stands in the way (409). The return type `never` tells the compiler that code after a call
 * isn't reached, so `cents` is known to be a valid amount or null when it is stored.
 */
function refuse(code: BillingErrorCode): never {
  throw new Refusal(code === 'invalid_fee' ? 400 : 409, code);
}

/** Entry fees that shops charge for tournaments at their place. */
export function entryFees({ http, use }: Ground) {
  const { member } = use(sessions);
  const { hostedAt, existing } = use(tournamentBook);
  const { shopFor } = use(shopBook);

  http.get('/api/shops/:shop/entry-fees', member, (c) => {
    const shop = shopFor(c.req.param('shop'), c.var.account.player.id, 'entryFees.manage');
    // The same host check guards the change below, so a tournament whose place isn't verified is
    // neither listed nor given a fee.
    const tagged = hostedAt(shop).filter(
      ({ host, demo, status }) => host?.isVerified && !demo && status !== 'archived',
    );
    return c.json<EntryFeesRecord>({
      ready: readinessOf(shop),
      bounds: { minCents: entryFeeMinCents, maxCents: entryFeeMaxCents, platformFeeCentsPerSeat },
      tournaments: tagged.map(feeRow),
    });
  });

  http.put('/api/shops/:shop/tournaments/:id/entry-fee', member, async (c) => {
    const { cents } = await bodyFields(c);
    const shop = shopFor(c.req.param('shop'), c.var.account.player.id, 'entryFees.manage');
    const tournament = existing(c.req.param('id'));
    if (tournament.host?.shop !== shop || !tournament.host.isVerified) throw new Refusal(404, 'Not found');
    if (!isListOpen(tournament, false)) refuse('tournament_closed');
    // The fee can't change while a payment is open.
    if (paidSeatsIn(tournament) + unpaidOf(tournament).length > 0) refuse('fee_locked');
    // Null removes the fee and skips these checks, so a shop that can't charge at the moment can
    // still drop one. A missing field is undefined, not null, and therefore never removes a fee by
    // accident.
    if (cents !== null) {
      const obstacle = chargingObstacle(shop);
      if (obstacle) refuse(obstacle);
      if (!isWholeBetween(cents, entryFeeMinCents, entryFeeMaxCents)) refuse('invalid_fee');
    }
    tournament.entryFeeCents = cents;
    // Without a fee, players on the waiting list who were going to pay at the desk can get their seats at once.
    if (cents === null) fillSeats(tournament);
    return c.body(null, 204);
  });
}

/**
 * `chargesEnabled` is derived from the payout status, so the two can't contradict each other.
 */
function readinessOf(shop: Shop): EntryFeesRecord['ready'] {
  const { status, billing } = shop;
  return {
    paidEntryAvailable: billing.isOffered,
    shopApproved: status === 'APPROVED',
    hasPaymentMethod: billing.hasCard,
    connect: { status: billing.payouts, chargesEnabled: billing.payouts === 'enabled' },
    cashBillingBlocked: isBlocked(shop),
  };
}

/** After the first payment the fee can't change any more, so that all players pay the same. */
function paidSeatsIn(tournament: Tournament): number {
  // With 3 seats paid online and 2 in cash the result is 5.
  const { online, cash } = seatsTaken(tournament);
  return online + cash;
}

/**
 * A null fee stays null instead of becoming 0 cents. Seats with an open payment are counted apart
 * from the paid ones and don't set `locked`.
 */
function feeRow(tournament: Tournament): EntryFeesRecord['tournaments'][number] {
  const { id, name, status, entryFeeCents } = tournament;
  const paidSeats = paidSeatsIn(tournament);
  return {
    tournamentId: id,
    name,
    status,
    entryFee: entryFeeCents === null ? null : { cents: entryFeeCents },
    locked: paidSeats > 0,
    paidSeats,
    pendingSeats: seatsOf(unpaidOf(tournament)),
  };
}
