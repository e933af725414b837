import { MyShopsAnswer } from '#shared/api/my-shops';
import { callService } from './call-service';

/** The shops at which the player works; none, unless the service says so. */
export function fetchStaffShops(signal?: AbortSignal): Promise<MyShopsAnswer['shops']> {
  return callService('/api/me/shops', MyShopsAnswer, { signal }).then(
    ({ shops }) => shops,
    () => [],
  );
}

export async function isStaffOfAShop(signal?: AbortSignal): Promise<boolean> {
  return (await fetchStaffShops(signal)).length > 0;
}
