import type { LoginResponse } from '#shared/api/accounts';
import { messageOf, SERVER_UNAVAILABLE } from '../api/answers';
import { latestRequest } from '../async/latest-request';
import { takeAccount } from './account';
import { type AuthState, NOBODY, type SetAuthState } from './auth-state';
import { shareSession } from './other-windows';
import { beginSession } from './session';

/** Begins a session with the answer to signing in, signing up or restoring an account. */

export function sessionFromLogin({ token, player }: LoginResponse, remember: boolean): Partial<AuthState> {
  beginSession({ token, playerId: player.id, remember });
  shareSession();
  return { ...NOBODY, token, deletionNotice: null, ...takeAccount(player) };
}

/**
 * A service that can't reach its database or other servers forwards errors such as "fetch failed", which players
 * wouldn't understand.
 */
function textToShow(error: unknown): string {
  const message = messageOf(error);
  return message.includes('fetch') ? SERVER_UNAVAILABLE : message;
}

const attempts = latestRequest();

/**
 * Runs an attempt to sign in: sends the request and then calls the function that `ask` returned, unless the player has
 * started another attempt. Errors are put into the state, for the sign-in page.
 */
export async function attemptSignIn(set: SetAuthState, ask: () => Promise<() => void>): Promise<void> {
  const isCurrent = attempts.begin();
  set({ isLoading: true, error: null });
  try {
    const enter = await ask();
    if (isCurrent()) enter();
  } catch (error) {
    if (isCurrent()) set({ isLoading: false, pendingRestore: null, error: textToShow(error) });
  }
}

export function cancelSignIn(set: SetAuthState): void {
  attempts.cancel();
  set({ isLoading: false, pendingRestore: null, error: null });
}
