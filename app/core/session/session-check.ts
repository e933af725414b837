import { SERVER_UNAVAILABLE } from '../api/answers';
import { readEmail, readPostalCode, takeAccount } from './account';
import { type AuthSlice, type AuthState, NOBODY } from './auth-state';
import { fetchMe } from './fetch-me';
import { endSession, sameSession, sessionToken, setSessionPlayerId } from './session';

async function confirmSession(): Promise<Partial<AuthState>> {
  const token = sessionToken();
  if (!token) return {};
  const isSameSession = sameSession();
  const account = await fetchMe().catch(() => undefined);
  // Another window has signed in or out in the meantime.
  if (!isSameSession()) return confirmSession();
  // Without an answer the token stays, so that the next start tries again.
  if (account === undefined) return { error: SERVER_UNAVAILABLE };
  if (account === null) {
    endSession();
    return NOBODY;
  }
  setSessionPlayerId(account.id);
  return { ...NOBODY, token, ...takeAccount(account), ...readPostalCode(account), ...readEmail(account) };
}

export const sessionCheckActions: AuthSlice<'checkAuth'> = (set, get) => ({
  async checkAuth() {
    set({ ...(await confirmSession()), isInitializing: false });
    if (get().isAuthenticated) void get().refreshServerTosVersion();
  },
});
