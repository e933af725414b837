import type { LoginResponse } from '#shared/api/accounts';
import { messageOf, SERVER_UNAVAILABLE } from '../api/answers';
import { latestRequest } from '../async/latest-request';
import { takeAccount } from './account';
import { type AuthState, NOBODY, type SetAuthState } from './auth-state';
import { shareSession } from './other-windows';
import { beginSession } from './session';

/** What signing in, signing up and restoring have in common. */

export function sessionFromLogin({ token, player }: LoginResponse, remember: boolean): Partial<AuthState> {
  beginSession({ token, playerId: player.id, remember });
  shareSession();
  return { ...NOBODY, token, deletionNotice: null, ...takeAccount(player) };
}

/** A service that can't reach its own parts passes on their errors, which tell a player nothing. */
function textToShow(error: unknown): string {
  const message = messageOf(error);
  return message.includes('fetch') ? SERVER_UNAVAILABLE : message;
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
    if (isCurrent()) set({ isLoading: false, pendingRestore: null, error: textToShow(error) });
  }
}

export function cancelSignIn(set: SetAuthState): void {
  attempts.cancel();
  set({ isLoading: false, pendingRestore: null, error: null });
}
