import { readEmail, readPostalCode, takeAccount } from './account';
import { type AuthSlice, type AuthState, NOBODY } from './auth-state';
import { fetchMe } from './fetch-me';
import { endSession, sameSession, sessionToken, setSessionPlayerId } from './session';

async function confirmSession(): Promise<Partial<AuthState>> {
  const token = sessionToken();
  if (!token) return {};
  const isSameSession = sameSession();
  try {
    const account = await fetchMe();
    if (!isSameSession()) return {};
    if (!account) {
      endSession();
      return NOBODY;
    }
    setSessionPlayerId(account.id);
    return { token, ...takeAccount(account), ...readPostalCode(account), ...readEmail(account) };
  } catch {
    // Without an answer the token stays, so that the next start tries again.
    return {};
  }
}

export const sessionCheckActions: AuthSlice<'checkAuth'> = (set, get) => ({
  async checkAuth() {
    set({ ...(await confirmSession()), isInitializing: false });
    if (get().isAuthenticated) void get().refreshServerTosVersion();
  },
});
