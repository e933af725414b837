/*
 * Signs players in and out, and restores accounts that are scheduled for deletion. Requests run
 * through `attemptSignIn`, which applies an answer only if no newer attempt has replaced it.
 * Signing in and restoring both finish in `enter`, while a login to an account awaiting deletion
 * first waits for the player's decision.
 */
import { storedFlag } from '#modules/kit/device/stored-value';
import {
  type LoginRequest,
  LoginResponse,
  PendingDeletionAnswer,
  type RestoreAccountRequest,
} from '#shared/api/accounts';
import { either } from '#shared/lib/reading';
import { callService } from '../api/call-service';
import { jsonRequest } from '../api/json-request';
import { refreshAfterSignIn } from './account-refresh';
import { type AuthSlice, NOBODY, storedTosVersion } from './auth-state';
import { attemptSignIn, cancelSignIn, sessionFromLogin } from './enter-session';
import { shareSession } from './other-windows';
import { endSession } from './session';

const storedRemember = storedFlag('device', 'vyr_rememberMe');

type SignInAction = 'login' | 'restoreAccount' | 'cancelRestore' | 'logout';

export const signInActions: AuthSlice<SignInAction> = (set, get) => {
  /**
   * Set when a player signs in to an account that is scheduled for deletion, until they decide whether to restore it.
   */
  let pending: { restoreToken: string; remember: boolean } | null = null;

  function enter(signIn: LoginResponse, remember: boolean) {
    storedRemember.write(remember);
    // This also begins the session and shares it with the other windows, so it must come before
    // the two refreshes, which aren't awaited.
    set(sessionFromLogin(signIn, remember));
    void get().refreshServerTosVersion();
    void refreshAfterSignIn(set);
  }

  return {
    login: (username, password, remember = true) =>
      attemptSignIn(set, async () => {
        const answer = await callService('/api/auth/login', either(PendingDeletionAnswer, LoginResponse), {
          ...jsonRequest<LoginRequest>('POST', { username, password }),
          via: fetch,
          failure: 'Login failed',
        });
        return () => {
          if ('token' in answer) return enter(answer, remember);
          const { restoreToken, deletesOn } = answer;
          pending = { restoreToken, remember };
          // The page learns only the date. The restore token stays in `pending`, outside the
          // state.
          set({ isLoading: false, pendingRestore: { deletesOn } });
        };
      }),

    restoreAccount() {
      const restore = pending;
      // A restore token can be used only once, even if the request fails.
      pending = null;
      return attemptSignIn(set, async () => {
        // Thrown inside the attempt, so that the sign-in page shows it like a failed request. This
        // happens on a second try, for instance, because the first one cleared `pending`.
        if (!restore) throw new Error('This restore link is invalid or has expired.');
        const { restoreToken, remember } = restore;
        const answer = await callService('/api/auth/restore-account', LoginResponse, {
          ...jsonRequest<RestoreAccountRequest>('POST', { restoreToken }),
          via: fetch,
          failure: 'Could not restore the account.',
        });
        return () => enter(answer, remember);
      });
    },

    cancelRestore() {
      pending = null;
      cancelSignIn(set);
    },

    logout() {
      pending = null;
      storedTosVersion.clear();
      // The session must end before it is shared: the other windows then receive null and sign out
      // too. In the reverse order they would get the token they already have and ignore it.
      endSession();
      shareSession();
      set(NOBODY);
    },
  };
};
