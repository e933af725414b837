import { SHOP_BILLING_DOCS } from '#shared/account/legal';
import { DAY_MS } from '#shared/lib/dates';
import { STORE_TERMS_VERSION } from '../billing/shop-billing';
import type { ShopBilling } from '../shop';

const SETTLED: Omit<ShopBilling, 'accepted'> = {
  isOffered: true,
  hasCard: true,
  payouts: 'enabled',
  isBehind: false,
};

/** Sample billing data for each state that a shop can be in. */
const STATES = {
  ready: {},
  new: { hasCard: false, payouts: 'none' },
  pending: { payouts: 'pending' },
  restricted: { hasCard: false, payouts: 'restricted' },
  disconnected: { payouts: 'deauthorized' },
  unpaid: { isBehind: true },
  unavailable: { isOffered: false, hasCard: false, payouts: 'none' },
} as const satisfies Record<string, Partial<ShopBilling>>;

export type BillingState = keyof typeof STATES;

export function billingIn(state: BillingState, owner: string, now: Date): ShopBilling {
  const daysAgo = (days: number) => new Date(now.getTime() - days * DAY_MS).toISOString();
  const hasAccepted = state !== 'new' && state !== 'unavailable';
  // This state also covers a shop that has accepted only an older version of the terms.
  const version = state === 'restricted' ? '1.0' : STORE_TERMS_VERSION;
  return {
    ...SETTLED,
    ...STATES[state],
    accepted: hasAccepted
      ? SHOP_BILLING_DOCS.map((doc) => ({ doc, version, by: owner, at: daysAgo(120) }))
      : [],
  };
}
