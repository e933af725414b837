import { readRecord } from './answers';
import { authedFetch } from './authed-fetch';
import { SERVER_ORIGIN } from './origin';

/** Whether the player works at a shop; no, unless the service says so. */
export async function isStaffOfAShop(signal?: AbortSignal): Promise<boolean> {
  try {
    const response = await authedFetch(`${SERVER_ORIGIN}/api/me/shops`, { signal });
    const { shops } = response.ok ? await readRecord(response) : {};
    return Array.isArray(shops) && shops.length > 0;
  } catch {
    return false;
  }
}
