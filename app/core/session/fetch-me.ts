import { readRecord } from '../api/answers';
import { authHeader } from '../api/authed-fetch';
import { SERVER_ORIGIN } from '../api/origin';
import { type Account, isAccount } from './account';
import { sessionToken } from './session';

/**
 * The signed-in player's account; null when nobody is signed in or the service refuses the session. Rejects without
 * a proper answer.
 */
export async function fetchMe(): Promise<Account | null> {
  if (!sessionToken()) return null;
  const response = await fetch(`${SERVER_ORIGIN}/api/auth/me`, { headers: authHeader(), cache: 'no-store' });
  if (!response.ok) return null;
  const body = await readRecord(response);
  if (!isAccount(body)) throw new Error('The service answered without an account');
  return body;
}
