import { ownValue } from '#shared/lib/records';
import type { StoreHubPageId, StoreHubParams } from '#shared/links/store-hub-routes';

interface Target {
  page: StoreHubPageId;
  params?: StoreHubParams;
}

const TARGETS: Readonly<Record<string, Target>> = {
  'shop/shop-edit': { page: 'profile' },
  'shop/staff': { page: 'staff' },
  'shop/billing': { page: 'billing', params: { tab: 'payouts' } },
  'shop/entryfees': { page: 'billing', params: { tab: 'entry-fees' } },
  'shop/statement': { page: 'billing', params: { tab: 'statement' } },
};

/** The page of the store hub that corresponds to a tab and view of the organizers' hub. */
export function hubTargetPage(tab: string, view: string | null): Target {
  if (tab === 'events') return { page: 'events' };
  return ownValue(TARGETS, `${tab}/${view}`) ?? { page: 'overview' };
}
