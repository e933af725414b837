/*
 * Loads the account again and merges the parts that a caller asks for into the auth state. One
 * shared function does the request and the checks, and the callers differ only in the reader they
 * pass to it.
 */
import { type AuthMe, OwnAccount } from '#shared/api/accounts';
import { applyAccountTheme, useThemeStore } from '../theme/theme-store';
import { readConsent, readEmail, readPostalCode } from './account';
import type { AuthSlice, AuthState, SetAuthState } from './auth-state';
import { fetchMe } from './fetch-me';
import { sameSession } from './session';

type Changes = Partial<AuthState>;

/**
 * Loads the account and applies what `read` returns. Returns false if the request failed or the session has changed.
 */
async function refresh(set: SetAuthState, read: (account: AuthMe) => Changes): Promise<boolean> {
  // Remembered before the request, so that an answer arriving after the player signed out or
  // changed isn't written into the next state.
  const isSameSession = sameSession();
  const account = await fetchMe({}, OwnAccount).catch(() => null);
  if (!account || !isSameSession()) return false;
  set(read(account));
  return true;
}

function takeTheme({ themePreference }: AuthMe): Changes {
  if (!themePreference) return {};
  applyAccountTheme(themePreference);
  return { themePreference };
}

/** Loads what the answer to signing in doesn't contain. */
export function refreshAfterSignIn(set: SetAuthState): Promise<boolean> {
  // If the player picks a theme while the account is loading, `choices` differs afterwards and the
  // theme of the account is skipped.
  const { choices } = useThemeStore.getState();
  return refresh(set, (account) => {
    // A null here means that the answer lacks the field. It is left out to keep the value from
    // signing in.
    const { emailVerified, ...email } = readEmail(account);
    return {
      ...(choices === useThemeStore.getState().choices && takeTheme(account)),
      ...(emailVerified !== null && { emailVerified }),
      ...email,
      ...readConsent(account),
      ...readPostalCode(account),
    };
  });
}

type RefreshAction = 'refreshEmailVerified' | 'refreshPostalCode' | 'refreshSafetyCaptureConsent';

export const accountRefreshActions: AuthSlice<RefreshAction> = (set) => ({
  refreshEmailVerified: () => refresh(set, readEmail),
  refreshPostalCode: () => refresh(set, readPostalCode),
  refreshSafetyCaptureConsent: () => refresh(set, readConsent),
});
