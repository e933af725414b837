import type { UnknownRecord } from '#shared/lib/records';
import { errorText, messageOf, SERVER_UNAVAILABLE } from '../api/answers';
import { latestRequest } from '../async/latest-request';
import { type Account, isAccount, takeAccount } from './account';
import { type AuthState, NOBODY, type SetAuthState } from './auth-state';
import { shareSession } from './other-windows';
import { beginSession } from './session';

/** What signing in, signing up and restoring have in common. */

export interface SignIn {
  token: string;
  account: Account;
}

/** Throws the text to show when nobody is signed in by the answer. */
export function readSignIn(body: UnknownRecord, failure: string): SignIn {
  const { token, player } = body;
  if (typeof token !== 'string' || !token || !isAccount(player)) throw new Error(errorText(body, failure));
  return { token, account: player };
}

export function sessionFromLogin({ token, account }: SignIn, remember: boolean): Partial<AuthState> {
  beginSession({ token, playerId: account.id, remember });
  shareSession();
  return { ...NOBODY, token, deletionNotice: null, ...takeAccount(account) };
}

const attempts = latestRequest();

/**
 * Asks the service, then does what `ask` answers, unless the player has tried something else in the meantime.
 * Whatever goes wrong is left in the state, for the sign-in page to show.
 */
export async function attemptSignIn(set: SetAuthState, ask: () => Promise<() => void>): Promise<void> {
  const isCurrent = attempts.begin();
  set({ isLoading: true, error: null });
  try {
    const enter = await ask();
    if (isCurrent()) enter();
  } catch (error) {
    if (isCurrent()) set({ isLoading: false, pendingRestore: null, error: failureText(error) });
  }
}

export function cancelSignIn(set: SetAuthState): void {
  attempts.cancel();
  set({ isLoading: false, pendingRestore: null, error: null });
}

function failureText(error: unknown): string {
  const message = messageOf(error);
  // Without an answer the platform says that it "failed to fetch".
  return message.includes('fetch') ? SERVER_UNAVAILABLE : message;
}
