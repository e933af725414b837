/*
 * Talks to the service on behalf of a shop's page. Each request builds its path with `pathOf` and
 * passes `callService` a schema for the answer, and the reading functions then unwrap the one part
 * their callers use. Claiming and reporting go through `postShopAction`, so they send JSON and
 * word failures alike.
 */
import { ClaimAnswer, ShopRecord, ShopTournamentsAnswer, ShopTournamentTag } from '#shared/api/shops';
import { StoreSummary } from '#shared/api/store-summary';
import { list, nothing, orNull, record, type Schema } from '#shared/lib/reading';
import type { ShopReportReason } from '#shared/shops/shop-labels';
import { callService, FailedCall } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';

/**
 * Encodes the id so that a slash in it can't add a path segment: "a/b" gives `/api/shops/a%2Fb`.
 * `rest` is appended as it is, so callers must encode ids they put there.
 */
const pathOf = (shopId: string, rest = '') => `/api/shops/${encodeURIComponent(shopId)}${rest}`;

/** Returns null if there is no shop with this id. */
export async function fetchShop(shopId: string, signal?: AbortSignal): Promise<ShopRecord | null> {
  try {
    const shop = await callService(pathOf(shopId), orNull(ShopRecord), { signal });
    // The requested id replaces any id in the answer; a null answer stays null.
    return shop && { ...shop, id: shopId };
  } catch (error) {
    // Only a 404 means that there is no shop. Other errors are rethrown, so callers can tell a
    // failed request from a missing shop.
    if (error instanceof FailedCall && error.status === 404) return null;
    throw error;
  }
}

export async function fetchShopTournaments(shopId: string) {
  return (await callService(pathOf(shopId, '/tournaments'), ShopTournamentsAnswer, { via: fetch }))
    .tournaments;
}

export async function fetchVenueRequests(shopId: string) {
  const answer = record({ tags: list(ShopTournamentTag) });
  return (await callService(pathOf(shopId, '/tournament-tags'), answer)).tags;
}

export function reviewVenueRequest(shopId: string, tournamentId: string, verdict: 'approve' | 'reject') {
  const path = pathOf(shopId, `/tournament-tags/${encodeURIComponent(tournamentId)}/${verdict}`);
  return callService(path, nothing, { method: 'POST' });
}

export async function fetchSetup(shopId: string) {
  return (await callService(pathOf(shopId, '/hub-summary'), StoreSummary)).setup;
}

function postShopAction<S extends Schema>(
  shopId: string,
  action: 'claim' | 'claim/verify' | 'report',
  body: object,
  answer: S,
) {
  return callService(pathOf(shopId, `/${action}`), answer, {
    ...jsonRequest('POST', body),
    // A status of 409, for example, gives "HTTP 409".
    failure: (status) => `HTTP ${status}`,
  });
}

export function sendClaimCode(shopId: string) {
  return postShopAction(shopId, 'claim', {}, ClaimAnswer);
}

export function verifyClaimCode(shopId: string, code: string) {
  return postShopAction(shopId, 'claim/verify', { code }, nothing);
}

export function reportShop(shopId: string, report: { reason: ShopReportReason; description: string }) {
  return postShopAction(shopId, 'report', report, nothing);
}
