import { MyShopsAnswer } from '#shared/api/my-shops';
import { callService } from './call-service';

/** Whether the player works at a shop; no, unless the service says so. */
export function isStaffOfAShop(signal?: AbortSignal): Promise<boolean> {
  return callService('/api/me/shops', MyShopsAnswer, { signal }).then(
    ({ shops }) => shops.length > 0,
    () => false,
  );
}
