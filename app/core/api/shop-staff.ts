import { MyShopsAnswer } from '#shared/api/my-shops';
import { callService } from './call-service';

/** The shops at which the player works. */
export async function fetchStaffShops(signal?: AbortSignal): Promise<MyShopsAnswer['shops']> {
  return (await callService('/api/me/shops', MyShopsAnswer, { signal })).shops;
}

export async function isStaffOfAShop(signal?: AbortSignal): Promise<boolean> {
  return (await fetchStaffShops(signal)).length > 0;
}
