import { learnServiceTime } from '#shared/lib/now';
import { sessionSignal, sessionToken } from '../session/session';
import { readRecord } from './answers';
import { isServiceUrl } from './origin';
import { plainFetch } from './plain-fetch';
import { notifyRefusal } from './refusals';

function authHeader(): Record<string, string> {
  const token = sessionToken();
  return token ? { Authorization: `Bearer ${token}` } : {};
}

interface ServiceRequest extends RequestInit {
  /** For what is everybody's at this computer: it goes on when the player signs out. */
  outlivesSession?: boolean;
}

/**
 * A request in the player's name, which ends with their session and leaves no answer in the browser's cache. Its
 * refusal is no reason to interrupt them.
 */
export async function quietFetch(
  url: string,
  { outlivesSession = false, ...options }: ServiceRequest = {},
): Promise<Response> {
  if (!isServiceUrl(url)) return plainFetch(url, options);
  const headers = new Headers(options.headers);
  for (const [name, value] of Object.entries(authHeader())) headers.set(name, value);
  const signals = [
    ...(outlivesSession ? [] : [sessionSignal()]),
    ...(options.signal ? [options.signal] : []),
  ];
  const signal = AbortSignal.any(signals);
  const response = await plainFetch(url, { cache: 'no-store', ...options, headers, signal });
  learnServiceTime(Date.parse(response.headers.get('Date') ?? ''));
  return response;
}

/**
 * A request in the player's name. The answer is the service's own, whatever its status; refusals that the whole
 * client answers have raised their prompt by then. A request that was refused because of new terms is sent once more
 * when the player has accepted them, so that neither a screen nor what somebody wrote is lost to them.
 */
export async function authedFetch(url: string, options: ServiceRequest = {}): Promise<Response> {
  const response = await quietFetch(url, options);
  if (response.status !== 403 || !isServiceUrl(url)) return response;
  const sendsAgain = await notifyRefusal(await readRecord(response.clone()));
  return sendsAgain ? quietFetch(url, options) : response;
}
