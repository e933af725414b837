import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { type ShopVisit, shopAllows, shopPath } from '#modules/organizer-hub/hub';
import { BillingRecord } from '#shared/api/shop-billing';
import { formatMoney } from '#shared/lib/money';
import { numberOr } from '#shared/lib/numbers';
import { billingErrorText } from './billing-errors';

export const shopBilling = kept((_: ShopVisit) => ({
  /** Null until it has come. */
  record: null as BillingRecord | null,
  error: '',
  isLoading: false,
  /** The documents that are ticked to be accepted. */
  termsTicked: new Set<string>(),
  /** The payment provider sent the shop back, as the address of its form had expired. */
  connectExpired: false,
}));

export async function loadBilling(visit: ShopVisit): Promise<void> {
  if (!shopAllows(visit.shop, 'billing.manage')) return;
  const own = shopBilling(visit);
  Object.assign(own, { isLoading: true, error: '' });
  const answer = await visit.frame.ask(visit.host.api('GET', shopPath(visit, '/billing')), 'billing');
  if (!answer) return;
  const record = broughtBy(answer, BillingRecord);
  own.isLoading = false;
  own.record = record;
  own.error = record ? '' : billingErrorText(answer);
}

/** While a monthly bill is overdue, the shop can charge for nothing new. */
export function isBlocked({ usage, cashBillingBlocked }: BillingRecord): boolean {
  return (usage ? usage.blocked : cashBillingBlocked) ?? false;
}

/** What the service keeps of each player's payment, as the shop's own record or else the library tells: "$0.50". */
export function seatFee(ofShop?: number): string {
  const fee = numberOr(ofShop, 0) || numberOr(library('billing').platformFeeCentsPerSeat, 0);
  return fee > 0 ? formatMoney(fee) : '';
}
