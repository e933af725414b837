import { AuthMe, type OwnAccount } from '#shared/api/accounts';
import { quietFetch } from '../api/authed-fetch';
import { callService, FailedCall } from '../api/call-service';
import { sessionToken } from './session';

/** Server errors don't mean that the session is invalid, nor does the 403 of a proxy, whose body has no `error`. */
const isSessionRefused = ({ status, body }: FailedCall) =>
  status === 401 || (status >= 400 && status < 500 && status !== 429 && 'error' in body);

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
    if (error instanceof FailedCall && isSessionRefused(error)) return null;
    throw error;
  });
}
