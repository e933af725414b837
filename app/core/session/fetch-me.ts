import { AuthMe, type OwnAccount } from '#shared/api/accounts';
import { quietFetch } from '../api/authed-fetch';
import { callService, isRefusal } from '../api/call-service';
import { sessionToken } from './session';

/** Says nothing about the session, unlike any other refusal. */
const isInTrouble = (status: number) => status === 429 || status >= 500;

/**
 * The signed-in player's account; null when nobody is signed in or the service refuses the session. Rejects without a
 * proper answer: a service in trouble must sign nobody out.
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
