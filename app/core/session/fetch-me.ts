import { AuthMe, type OwnAccount } from '#shared/api/accounts';
import { quietFetch } from '../api/authed-fetch';
import { callService, isRefusal } from '../api/call-service';
import { sessionToken } from './session';

/** These statuses say nothing about the session. Any other refusal means that it is invalid. */
const isInTrouble = (status: number) => status === 429 || status >= 500;

/**
 * The signed-in player's account. Null if nobody is signed in or the service refuses the session. Rejects if there is
 * no valid answer, so that a server error signs nobody out.
 */
export async function fetchMe(
  options: Pick<RequestInit, 'signal'> = {},
  schema: typeof AuthMe | typeof OwnAccount = AuthMe,
): Promise<AuthMe | null> {
  if (!sessionToken()) return null;
  return callService('/api/auth/me', schema, { ...options, via: quietFetch }).catch((error) => {
    if (isRefusal(error) && !isInTrouble(error.status)) return null;
    throw error;
  });
}
