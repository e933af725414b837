import { readRecord } from '../../core/api/answers';
import { authedFetch } from '../../core/api/authed-fetch';
import { SERVER_ORIGIN } from '../../core/api/origin';

/** Nobody is kept in the onboarding by a service that doesn't answer. */
const LOOKUP_TIMEOUT_MS = 3_000;

/** Where shop owners go on: to the shop that they work at already, or to handing one in. */
export async function shopOwnerPath(): Promise<string> {
  return (await worksAtShop().catch(() => false)) ? '/store' : '/local-shops/submit';
}

async function worksAtShop(): Promise<boolean> {
  const signal = AbortSignal.timeout(LOOKUP_TIMEOUT_MS);
  const response = await authedFetch(`${SERVER_ORIGIN}/api/me/shops`, { signal });
  const { shops } = response.ok ? await readRecord(response) : {};
  return Array.isArray(shops) && shops.length > 0;
}
