import { isStaffOfAShop } from '../../core/api/shop-staff';

/** If the service doesn't answer in time, the onboarding ends anyway. */
const LOOKUP_TIMEOUT_MS = 3_000;

/**
 * Where a shop owner goes after the onboarding: to the hub if they already work for a shop, otherwise to the form to
 * submit one.
 */
export async function shopOwnerPath(): Promise<string> {
  const isStaff = await isStaffOfAShop(AbortSignal.timeout(LOOKUP_TIMEOUT_MS)).catch(() => false);
  return isStaff ? '/store' : '/local-shops/submit';
}
