/*
 * Loads the shops that the player works for, and derives from the same request whether there are
 * any. A failed call rejects in both functions instead of passing for no shops.
 */
import { MyShopsAnswer } from '#shared/api/my-shops';
import { callService } from './call-service';

/** The shops that the player works for. */
export async function fetchStaffShops(signal?: AbortSignal): Promise<MyShopsAnswer['shops']> {
  return (await callService('/api/me/shops', MyShopsAnswer, { signal })).shops;
}

export async function isStaffOfAShop(signal?: AbortSignal): Promise<boolean> {
  return (await fetchStaffShops(signal)).length > 0;
}
