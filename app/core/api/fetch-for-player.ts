import { sameSession } from '../session/session';
import { authHeader } from './authed-fetch';
import { SERVER_ORIGIN } from './origin';

/**
 * What the service tells the signed-in player, or null when it doesn't: then what is known stays. Loads that
 * repeat by themselves go this way, because their refusals must not open a prompt each time.
 */
export async function fetchForPlayer(path: string): Promise<unknown> {
  const isSameSession = sameSession();
  try {
    const response = await fetch(`${SERVER_ORIGIN}${path}`, { headers: authHeader(), cache: 'no-store' });
    const body: unknown = response.ok ? await response.json() : null;
    return isSameSession() ? body : null;
  } catch {
    return null;
  }
}
