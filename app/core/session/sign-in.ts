import type { LoginRequest, PendingDeletionAnswer, RestoreAccountRequest } from '#shared/api/accounts';
import { textOf } from '#shared/lib/texts';
import { textOrNull } from '../api/fields';
import { postUnsigned } from '../api/json-request';
import { storedFlag } from '../device/stored-value';
import { refreshAfterSignIn } from './account-refresh';
import { type AuthSlice, NOBODY, storedTosVersion } from './auth-state';
import { attemptSignIn, cancelSignIn, readSignIn, type SignIn, sessionFromLogin } from './enter-session';
import { shareSession } from './other-windows';
import { endSession } from './session';

const storedRemember = storedFlag('vyr_rememberMe');

const PENDING_DELETION: PendingDeletionAnswer['code'] = 'ACCOUNT_PENDING_DELETION';

type SignInAction = 'login' | 'restoreAccount' | 'cancelRestore' | 'logout';

export const signInActions: AuthSlice<SignInAction> = (set, get) => {
  /** Left by signing in to an account that is about to be deleted, until the player decides. */
  let pending: { restoreToken: string; remember: boolean } | null = null;

  function enter(signIn: SignIn, remember: boolean) {
    storedRemember.write(remember);
    set(sessionFromLogin(signIn, remember));
    void get().refreshServerTosVersion();
    void refreshAfterSignIn(set);
  }

  return {
    login: (username, password, remember = true) =>
      attemptSignIn(set, async () => {
        const failure = 'Login failed';
        const body = await postUnsigned<LoginRequest>('/api/auth/login', { username, password }, failure);
        return () => {
          if (body.code !== PENDING_DELETION) return enter(readSignIn(body, failure), remember);

          const restoreToken = textOrNull(body.restoreToken);
          if (!restoreToken) throw new Error(failure);
          pending = { restoreToken, remember };
          set({ isLoading: false, pendingRestore: { deletesOn: textOf(body.deletesOn) } });
        };
      }),

    restoreAccount() {
      const restore = pending;
      // The token serves once, whatever the answer.
      pending = null;
      return attemptSignIn(set, async () => {
        if (!restore) throw new Error('This restore link is invalid or has expired.');
        const { restoreToken, remember } = restore;
        const failure = 'Could not restore the account.';
        const body = await postUnsigned<RestoreAccountRequest>(
          '/api/auth/restore-account',
          { restoreToken },
          failure,
        );
        return () => enter(readSignIn(body, failure), remember);
      });
    },

    cancelRestore() {
      pending = null;
      cancelSignIn(set);
    },

    logout() {
      pending = null;
      storedTosVersion.clear();
      endSession();
      shareSession();
      set(NOBODY);
    },
  };
};
