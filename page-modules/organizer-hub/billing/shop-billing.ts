import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { shopPath } from '#modules/kit/frame/shop-path';
import { type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { BillingRecord } from '#shared/api/shop-billing';
import { formatMoney } from '#shared/lib/money';
import { numberOr } from '#shared/lib/numbers';
import { billingErrorText } from './billing-errors';

export const shopBilling = kept((_: ShopVisit) => ({
  /** Null until loaded. */
  record: null as BillingRecord | null,
  error: '',
  isLoading: false,
  /** The documents whose check boxes are ticked. */
  termsTicked: new Set<string>(),
  /** The payment provider has sent the user back because the link to its form had expired. */
  connectExpired: false,
}));

export async function loadBilling(visit: ShopVisit): Promise<void> {
  if (!shopAllows(visit.shop, 'billing.manage')) return;
  const own = shopBilling(visit);
  Object.assign(own, { isLoading: true, error: '' });
  const answer = await visit.frame.ask(visit.host.api('GET', shopPath(visit.shop.id, 'billing')), 'billing');
  if (!answer) return;
  const record = broughtBy(answer, BillingRecord);
  own.isLoading = false;
  own.record = record;
  own.error = record ? '' : billingErrorText(answer);
}

/** Whether new entry fees are blocked by an overdue bill. */
export function isBlocked({ usage, cashBillingBlocked }: BillingRecord): boolean {
  return (usage ? usage.blocked : cashBillingBlocked) ?? false;
}

/** The service's fee per paying player, such as "$0.50": the shop's own, or the default of the host's library. */
export function seatFee(ofShop?: number): string {
  const fee = numberOr(ofShop, 0) || numberOr(library('billing').platformFeeCentsPerSeat, 0);
  return fee > 0 ? formatMoney(fee) : '';
}
