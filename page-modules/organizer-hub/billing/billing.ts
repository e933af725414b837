/*
 * Draws a shop's billing section and handles its refresh, account and invoice buttons. Loading and
 * drawing both branch on the `billing.manage` permission: with it the billing record is fetched
 * and shown, without it the staff list, to name the person in charge. The record is passed down to
 * the unpaid notice, the terms, the card and the payouts. The buttons drawn here share the place
 * `BILLING`, so a change running there disables them together, and its outcome appears above the
 * record.
 */
import { isBusy, outcome, say } from '#modules/kit/frame/changes';
import { hostRules } from '#modules/kit/frame/host-rules';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { empty, failed, loading } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { type Section, type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { formatHubDate } from '#modules/organizer-hub/hub-texts';
import { loadShopStaff, shopStaff } from '#modules/organizer-hub/staff/shop-office';
import type { BillingRecord } from '#shared/api/shop-billing';
import { html, type Markup } from '#shared/lib/markup';
import { formatMoney } from '#shared/lib/money';
import { BILLING, openPage } from './billing-changes';
import { drawPayouts, payoutEvents } from './payouts';
import { isBlocked, loadBilling, shopBilling } from './shop-billing';
import { drawTerms, termsEvents } from './terms';
import './billing.css';

/**
 * Paying an invoice opens the same portal page as managing the account; the two actions differ in
 * name alone.
 */
const on = pageEvents<ShopVisit>()({
  actions: {
    'billing-refresh'(_, visit) {
      // Clears the last message before loading, so that it does not stand beside newer data.
      say(visit, BILLING, null);
      return loadBilling(visit);
    },
    'billing-portal': (_, visit) => openPage({ page: 'portal' }, visit),
    'billing-pay-invoice': (_, visit) => openPage({ page: 'portal' }, visit),
  },
});

/** For staff who may not manage the billing: names the primary owner, who may. */
function drawManager(visit: ShopVisit): Markup {
  // A primary owner counts with an empty status or with ACTIVE in upper or lower case. With
  // another status nobody is named.
  const owner = shopStaff(visit).staff?.find(
    ({ isPrimary, status }) => isPrimary && ['', 'ACTIVE'].includes(status.toUpperCase()),
  );
  const name = hostRules.displayPlayerName(owner?.displayName);
  // A deleted player still gets a displayed name, but no link to a profile.
  const hasProfile = owner && name && !hostRules.isDeletedPlayerName(owner.displayName);
  const profile = hasProfile ? visit.host.link('playerProfile', owner.playerId) : '';
  // Falls back from link to plain name to a general wording, which also covers the time before the
  // staff list has arrived.
  const shown = profile ? html`<a href="${profile}">${name}</a>` : name || 'the shop owner';
  return panel(
    {},
    empty('Ask them about the card on file or payouts.', { title: html`Billing is managed by ${shown}.` }),
  );
}

function drawUnpaid(visit: ShopVisit, { usage }: BillingRecord): Markup {
  // The notice appears even if the record lists no invoices; then just the list is left out.
  const invoices = (usage?.openInvoices ?? []).map(({ cycleStart, dueBlockAt, amountCents }) => {
    // A date that formats to nothing is dropped from the line: without a start the invoice gets a
    // general name, without a due date the bracket disappears.
    const [start, due] = [formatHubDate(cycleStart), formatHubDate(dueBlockAt)];
    const name = start ? `Cycle starting ${start}` : 'Usage invoice';
    return html`<li>${name}: ${formatMoney(amountCents)}${due && ` (was due ${due})`}</li>`;
  });
  return html`
    <div class="qlmr-oh-unpaid" role="alert" data-key="unpaid">
      <div>
        <b>Usage invoice unpaid — pay to keep hosting events</b>
        ${invoices.length > 0 && html`<ul>${invoices}</ul>`}
      </div>
      ${button('Pay Invoice', {
        look: 'primary',
        disabled: isBusy(visit, BILLING),
        on: on.action('billing-pay-invoice'),
      })}
    </div>`;
}

/**
 * The account button needs a card on file, whereas refreshing is possible without one.
 */
function drawCard(visit: ShopVisit, { hasPaymentMethod }: BillingRecord): Markup {
  const disabled = isBusy(visit, BILLING);
  return panel(
    { title: 'Card and account', key: 'card' },
    html`
      <div class="qlmr-oh-money">
        <p class="qlmr-oh-note">Payments are handled by Stripe. Status updates a few seconds after you return.</p>
        ${buttonRow(
          hasPaymentMethod && button('Manage Billing', { disabled, on: on.action('billing-portal') }),
          button('Refresh', { disabled, on: on.action('billing-refresh') }),
        )}
      </div>`,
  );
}

function drawBilling(visit: ShopVisit, record: BillingRecord): Markup {
  // Availability is checked before approval, so a shop waiting for approval is not promised a
  // feature that is switched off.
  if (!record.enabled) return empty("Billing isn't available yet.");
  if (!record.shopApproved) {
    return empty('Billing opens once your shop is approved.', { title: 'Your shop is still being reviewed' });
  }
  return html`
    ${isBlocked(record) && drawUnpaid(visit, record)}
    ${drawTerms(visit, record)}
    ${drawCard(visit, record)}
    ${drawPayouts(visit, record)}`;
}

/** Payouts to the shop and the shop's own bills. */
export const billing: Section = {
  draw(visit) {
    if (!shopAllows(visit.shop, 'billing.manage')) return drawManager(visit);
    const { record, error, isLoading } = shopBilling(visit);
    // An error replaces the whole section, even if a record from an earlier load is at hand.
    if (error) return failed(error, on.action('billing-refresh'), 'Try Again');
    // During a reload the existing record stays visible below the loading line.
    return html`
      ${(isLoading || !record) && loading('Loading billing...')}
      ${record && html`${outcome(visit, BILLING)} ${drawBilling(visit, record)}`}`;
  },
  on: [on, termsEvents, payoutEvents],
  load(visit) {
    // Set before the request starts, so the payouts can show the hint as soon as the record is
    // drawn. The refresh action calls `loadBilling` directly and does not pass through here.
    shopBilling(visit).connectExpired = visit.host.takeConnect() === 'refresh';
    return shopAllows(visit.shop, 'billing.manage') ? loadBilling(visit) : loadShopStaff(visit);
  },
};
