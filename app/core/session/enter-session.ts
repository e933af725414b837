import type { UnknownRecord } from '#shared/lib/records';
import { errorText, messageOf, SERVER_UNAVAILABLE } from '../api/answers';
import { type Account, isAccount, takeAccount } from './account';
import { type AuthState, NOBODY, type SetAuthState } from './auth-state';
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

export function enterSession({ token, account }: SignIn, remember: boolean): Partial<AuthState> {
  beginSession({ token, playerId: account.id, remember });
  return { ...NOBODY, token, deletionNotice: null, ...takeAccount(account) };
}

/** Leaves whatever goes wrong in the state, for the sign-in page to show. */
export async function attemptSignIn(set: SetAuthState, signIn: () => Promise<void>): Promise<void> {
  set({ isLoading: true, error: null });
  try {
    await signIn();
  } catch (error) {
    set({ isLoading: false, error: failureText(error) });
  }
}

function failureText(error: unknown): string {
  const message = messageOf(error);
  // Without an answer the platform says that it "failed to fetch".
  return message.includes('fetch') ? SERVER_UNAVAILABLE : message;
}
