/*
 * Draws the payouts panel of the billing section and handles its buttons for connecting Stripe and
 * adding a card. The connection status from the billing record picks a badge and, where something
 * is left to do, the label of the next button. That label also decides whether the terms boxes
 * appear, since they have to be ticked before connecting. The panel loads nothing itself: it works
 * on the record it is given and on the state kept by `shopBilling`.
 */
import { isBusy } from '#modules/kit/frame/changes';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { icon } from '#modules/kit/pieces/icon';
import { panel } from '#modules/kit/pieces/panel';
import { type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { navButton } from '#modules/organizer-hub/hub-nav';
import { type ChipKind, hubChip } from '#modules/organizer-hub/hub-pieces';
import type { BillingRecord, PayoutStatus } from '#shared/api/shop-billing';
import { html, type Markup } from '#shared/lib/markup';
import { areTicked, BILLING, neededDocs, openPage } from './billing-changes';
import { isBlocked, seatFee, shopBilling } from './shop-billing';
import { termsBoxes } from './terms';

/**
 * A state without `next` has no step left to offer, and both the connect button and its terms
 * boxes disappear with it.
 */
interface PayoutState {
  badge: string;
  kind: ChipKind;
  /** Label of the button for the next step. */
  next?: string;
}

/**
 * Typed by the status, so a status added to `PayoutStatus` does not compile until it has an entry
 * here.
 */
const STATES: Readonly<Record<PayoutStatus, PayoutState>> = {
  none: { badge: 'Not started', kind: 'closed', next: 'Connect Stripe' },
  pending: { badge: 'Action needed', kind: 'warn', next: 'Finish Stripe setup' },
  restricted: { badge: 'Action needed', kind: 'warn', next: 'Finish Stripe setup' },
  enabled: { badge: 'Connected', kind: 'ok' },
  deauthorized: { badge: 'Action needed', kind: 'warn', next: 'Reconnect Stripe' },
};

/**
 * An absent status gets a neutral badge and no next step, so the user is not sent into a setup
 * whose state is unknown.
 */
function stateOf({ connect: { status } }: BillingRecord): PayoutState {
  return status ? STATES[status] : { badge: 'Status unavailable', kind: 'closed' };
}

const on = pageEvents<ShopVisit>()({
  actions: {
    'billing-connect': (_, visit) => openPage({ page: 'connect' }, visit),
    'billing-payment-method': (_, visit) => openPage({ page: 'payment-method' }, visit),
  },
});

/**
 * The billing section has to list these events among its own, or the buttons drawn here would do
 * nothing.
 */
export const payoutEvents = on;

/**
 * The hints are independent and can appear together. A restricted account with an expired link, no
 * card and an unpaid invoice gets three of them; the entries that are false are skipped when
 * drawing.
 */
function hints(visit: ShopVisit, record: BillingRecord): (string | false)[] {
  const { status } = record.connect;
  const fee = seatFee();
  return [
    status === 'deauthorized' &&
      'Your Stripe account was disconnected from Quillmoor. Reconnect to take paid sign-ups again. Players who already paid keep their seats.',
    shopBilling(visit).connectExpired &&
      status !== 'enabled' &&
      'That setup link expired. Start again with the button below.',
    !record.hasPaymentMethod &&
      `Add a card first (your card pays the ${fee || 'per-player'} cash walk-in fees).`,
    isBlocked(record) &&
      'New entry fees are paused until the usage invoice is paid; events already running finish normally.',
  ];
}

function drawFee(): Markup | false {
  const fee = seatFee();
  return (
    fee !== '' &&
    html`
      <p class="qlmr-oh-note">
        Players pay your shop directly through Stripe. We keep ${fee} per paying player; Stripe's card fee is also taken from each payment.
      </p>`
  );
}

/** The connection to the payment provider, through which players pay the shop. */
export function drawPayouts(visit: ShopVisit, record: BillingRecord): Markup {
  const { badge, kind } = stateOf(record);
  // Where paid entry is not offered, the badge, hints and buttons are all left out and a short
  // text takes their place.
  const isOffered = record.paidEntryAvailable;
  return panel(
    {
      title: html`<span class="qlmr-oh-money__title">${icon('trophy')}Payouts</span>`,
      actions: isOffered && hubChip(badge, kind),
      key: 'payouts',
    },
    html`
      <div class="qlmr-oh-money">
        ${isOffered ? drawConnecting(visit, record) : html`<p>Paid entry isn't available yet.</p>${drawFee()}`}
      </div>`,
  );
}

function drawConnecting(visit: ShopVisit, record: BillingRecord): Markup {
  const { status } = record.connect;
  const { next } = stateOf(record);
  const isResting = isBusy(visit, BILLING);
  // The same list feeds the boxes and the check on the button, so the button cannot wait for a
  // document that has no box.
  const docs = neededDocs(record, 'payouts');
  // Adding a card does not depend on the connection: both buttons show when both are missing. The
  // link to the entry fees needs an enabled account and the permission to manage those fees.
  return html`
    ${hints(visit, record).map((hint) => hint && html`<p>${hint}</p>`)}
    ${drawFee()}
    ${next && termsBoxes(visit, docs, 'payouts')}
    ${buttonRow(
      next &&
        button(next, {
          look: 'primary',
          disabled: isResting || !areTicked(visit, docs),
          on: on.action('billing-connect'),
        }),
      !record.hasPaymentMethod &&
        button('Add a Card', { disabled: isResting, on: on.action('billing-payment-method') }),
      status === 'enabled' &&
        shopAllows(visit.shop, 'entryFees.manage') &&
        navButton('Set Entry Fees', { tab: 'shop', view: 'entryfees', shop: visit.shop.id }),
    )}
    <p class="qlmr-oh-note">Players pay by card when they sign up. Stripe sends the money to your account.</p>`;
}
