import { learnServiceTime } from '#shared/lib/now';
import { sessionSignal, sessionToken } from '../session/session';
import { readRecord } from './answers';
import { isServiceUrl } from './origin';
import { notifyRefusal } from './refusals';

function authHeader(): Record<string, string> {
  const token = sessionToken();
  return token ? { Authorization: `Bearer ${token}` } : {};
}

interface ServiceRequest extends RequestInit {
  /** Don't abort the request when the player signs out, e.g. for what all players of this device share. */
  outlivesSession?: boolean;
}

/**
 * Sends a request with the player's token. It is aborted when the session ends, and the browser doesn't cache the
 * response. Unlike `authedFetch`, it opens no prompt if the service refuses, so use it for requests that the player
 * didn't cause.
 */
export async function quietFetch(
  url: string,
  { outlivesSession = false, ...options }: ServiceRequest = {},
): Promise<Response> {
  if (!isServiceUrl(url)) return fetch(url, options);
  const headers = new Headers(options.headers);
  for (const [name, value] of Object.entries(authHeader())) headers.set(name, value);
  const signals = [
    ...(outlivesSession ? [] : [sessionSignal()]),
    ...(options.signal ? [options.signal] : []),
  ];
  const signal = AbortSignal.any(signals);
  const response = await fetch(url, { cache: 'no-store', ...options, headers, signal });
  learnServiceTime(Date.parse(response.headers.get('Date') ?? ''));
  return response;
}

/**
 * Sends a request with the player's token and returns the response, whatever its status. A refusal for terms that
 * aren't accepted or an e-mail address that isn't verified opens its prompt. After the player has accepted new terms
 * the request is sent again, so that the caller doesn't fail and no typed text is lost.
 */
export async function authedFetch(url: string, options: ServiceRequest = {}): Promise<Response> {
  const response = await quietFetch(url, options);
  if (response.status !== 403 || !isServiceUrl(url)) return response;
  const sendsAgain = await notifyRefusal(await readRecord(response.clone()));
  return sendsAgain ? quietFetch(url, options) : response;
}
