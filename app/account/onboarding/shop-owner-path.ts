import { isStaffOfAShop } from '../../core/api/shop-staff';

/** Nobody is kept in the onboarding by a service that doesn't answer. */
const LOOKUP_TIMEOUT_MS = 3_000;

/** Where shop owners go on: to the shop that they work at already, or to handing one in. */
export async function shopOwnerPath(): Promise<string> {
  const isStaff = await isStaffOfAShop(AbortSignal.timeout(LOOKUP_TIMEOUT_MS)).catch(() => false);
  return isStaff ? '/store' : '/local-shops/submit';
}
