import type { AuthMe } from '#shared/api/accounts';
import { SERVER_UNAVAILABLE } from '../api/answers';
import { readEmail, readPostalCode, takeAccount } from './account';
import { type AuthSlice, type AuthState, NOBODY } from './auth-state';
import { fetchMe } from './fetch-me';
import { endSession, sameSession, sessionToken, setSessionPlayerId } from './session';

/** The client shows nothing until the stored session is checked, so the request needs a time limit. */
const CHECK_TIMEOUT_MS = 30_000;

/** Applies the service's answer: the account, or null if the session is no longer valid. */
function settle(account: AuthMe | null): Partial<AuthState> {
  if (account === null) {
    console.warn('[session] The service no longer accepts the stored session.');
    endSession();
    return NOBODY;
  }
  setSessionPlayerId(account.id);
  return {
    ...NOBODY,
    token: sessionToken(),
    ...takeAccount(account),
    ...readPostalCode(account),
    ...readEmail(account),
  };
}

async function confirmSession(): Promise<Partial<AuthState>> {
  if (!sessionToken()) return {};
  const isSameSession = sameSession();
  const signal = AbortSignal.timeout(CHECK_TIMEOUT_MS);
  const account = await fetchMe({ signal }).catch(() => undefined);
  // Another window has signed in or out meanwhile: check that session instead.
  if (!isSameSession()) return confirmSession();
  // No valid answer: keep the token, so that the player can try again.
  if (account === undefined) return { token: sessionToken(), error: SERVER_UNAVAILABLE };
  return settle(account);
}

export const sessionCheckActions: AuthSlice<'checkAuth'> = (set, get) => ({
  async checkAuth() {
    set({ ...(await confirmSession()), isInitializing: false });
    if (get().isAuthenticated) void get().refreshServerTosVersion();
  },
});
