import { authedFetch } from '../../core/api/authed-fetch';
import { SERVER_ORIGIN } from '../../core/api/origin';

export const REQUESTS_URL = `${SERVER_ORIGIN}/api/evidence-requests`;

/** The evidence that reports wait for, unchecked; null when the service doesn't tell. */
export async function fetchPendingRequests(): Promise<readonly unknown[] | null> {
  const response = await authedFetch(`${REQUESTS_URL}/pending`);
  if (!response.ok) return null;
  const requests: unknown = await response.json();
  return Array.isArray(requests) ? requests : [];
}
