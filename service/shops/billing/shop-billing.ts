import { SHOP_BILLING_DOCS } from '#shared/account/legal';
import type { BillingErrorCode, StoreTerms } from '#shared/api/shop-billing';
import type { Shop } from '../shop';

/** The version of the terms for shops, which are separate from the terms for players. */
export const STORE_TERMS_VERSION = '1.2';

export const isBlocked = ({ billing }: Shop) => billing.isBehind;

/** The reason why the shop can't charge an entry fee, or null if it can. */
export function chargingObstacle(shop: Shop): BillingErrorCode | null {
  const { isOffered, hasCard, payouts } = shop.billing;
  if (!isOffered) return 'billing_unavailable';
  if (shop.status !== 'APPROVED') return 'shop_not_approved';
  if (!hasCard) return 'no_payment_method';
  if (payouts !== 'enabled') return 'connect_not_ready';
  return isBlocked(shop) ? 'shop_billing_blocked' : null;
}

export function termsOf({ billing }: Shop): StoreTerms {
  const { accepted } = billing;
  const current = accepted.filter(({ version }) => version === STORE_TERMS_VERSION);
  const needed = SHOP_BILLING_DOCS.filter((doc) => !current.some((acceptance) => acceptance.doc === doc));
  return {
    version: STORE_TERMS_VERSION,
    needed,
    changed: needed.some((doc) => accepted.some((acceptance) => acceptance.doc === doc)),
    accepted,
  };
}
