import { sameSession, sessionToken } from '../session/session';
import { readRecord } from './answers';
import { SERVER_ORIGIN } from './origin';
import { notifyRefusal } from './refusals';

export function authHeader(): Record<string, string> {
  const token = sessionToken();
  return token ? { Authorization: `Bearer ${token}` } : {};
}

/** The token is for the service alone: a request to any other place goes out as it is. */
function isServiceUrl(url: string): boolean {
  return url.startsWith(`${SERVER_ORIGIN}/`);
}

/**
 * A request in the player's name. The answer is the service's own, whatever its status; refusals that the whole
 * client answers have raised their prompt by then.
 */
export async function authedFetch(url: string, options: RequestInit = {}): Promise<Response> {
  if (!isServiceUrl(url)) return fetch(url, options);
  const isSameSession = sameSession();
  const headers = new Headers(options.headers);
  for (const [name, value] of Object.entries(authHeader())) headers.set(name, value);
  const response = await fetch(url, { ...options, headers });
  if (response.status === 403) {
    const body = await readRecord(response.clone());
    if (isSameSession()) notifyRefusal(body);
  }
  return response;
}
