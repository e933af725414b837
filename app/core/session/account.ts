import type { AccountStanding, AuthMe } from '#shared/api/accounts';
import { applyAccountTheme } from '../theme/theme-store';
import { authFlagsFromMe } from './age-flags';
import { type AuthState, storedTosVersion } from './auth-state';

/** Signs the account's player in: what the store is to hold, while the theme and the terms are kept here. */
export function takeAccount(account: AccountStanding) {
  const { themePreference, tosVersion } = account;
  applyAccountTheme(themePreference);
  storedTosVersion.write(tosVersion);
  return {
    playerId: account.id,
    displayName: account.displayName || null,
    role: account.role,
    themePreference,
    tosVersion,
    emailVerified: account.emailVerified,
    canReport: account.canReport,
    reportBlockedReason: account.reportBlockedReason,
    ...readConsent(account),
    isAuthenticated: true,
  } satisfies Partial<AuthState>;
}

export function readConsent({ safetyCaptureConsentVersion }: AccountStanding) {
  return { safetyCaptureConsentVersion };
}

export function readPostalCode({ postalCode, ...account }: AuthMe) {
  return { postalCode, ...authFlagsFromMe(account) };
}

/** With what a confirmed address allows. What else an answer leaves out, it says nothing about. */
export function readEmail({ emailVerified, email, accountIntent, canReport, reportBlockedReason }: AuthMe) {
  return {
    emailVerified,
    ...(canReport !== null && { canReport, reportBlockedReason }),
    ...(email !== null && { email }),
    ...(accountIntent && { accountIntent }),
  };
}
