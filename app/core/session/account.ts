import type { AccountStanding, AuthMe } from '#shared/api/accounts';
import { applyAccountTheme } from '../theme/theme-store';
import { authFlagsFromMe } from './age-flags';
import { type AuthState, storedTosVersion } from './auth-state';

/** Returns the state for the account's player and stores their theme and terms version on this device. */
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

/**
 * The e-mail address, whether it is verified, and the rights that depend on that. Fields that the answer doesn't
 * contain are left out.
 */
export function readEmail({ emailVerified, email, accountIntent, canReport, reportBlockedReason }: AuthMe) {
  return {
    emailVerified,
    ...(canReport !== null && { canReport, reportBlockedReason }),
    ...(email !== null && { email }),
    ...(accountIntent && { accountIntent }),
  };
}
