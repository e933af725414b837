import type { StoreLegalDoc } from '#shared/account/legal';
import type { AdTerms } from '#shared/api/shop-ads';
import { Refusal } from '../../core/refusal';
import { termsOf } from '../billing/shop-billing';
import { effectiveActions, type Shop } from '../shop';

const DOC: StoreLegalDoc = 'advertiser';

/** The terms that the shop must accept before it can show ads, and whether this player may accept them. */
export function adTermsOf(shop: Shop, playerId: string): AdTerms {
  const { version, needed } = termsOf(shop);
  return {
    version,
    needed: needed.filter((doc) => doc === DOC),
    canAccept: effectiveActions(shop, playerId).includes('billing.manage'),
  };
}

/** Refuses the request while the terms for ads aren't accepted. */
export function requireAdTerms(shop: Shop, playerId: string): void {
  const { needed, canAccept } = adTermsOf(shop, playerId);
  if (needed.length === 0) return;
  const refusal = new Refusal(409, 'store_terms_required');
  Object.assign(refusal.body, { ownerMustAccept: !canAccept });
  throw refusal;
}
