import { normalizeTheme } from '#shared/account/look';
import { isAccountIntent } from '#shared/account/signup-choices';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { booleanOr, textOr } from '../api/fields';
import { applyAccountTheme } from '../theme/theme-store';
import { authFlagsFromMe } from './age-flags';
import { type AuthState, storedTosVersion } from './auth-state';

/** An account as the service describes it, in answers to signing in as well as on its own. */
export type Account = UnknownRecord & { id: string };

export function isAccount(value: unknown): value is Account {
  return isRecord(value) && typeof value.id === 'string';
}

/** Signs the account's player in: what the store is to hold, while the theme and the terms are kept here. */
export function takeAccount(account: Account) {
  const themePreference = normalizeTheme(account.themePreference);
  applyAccountTheme(themePreference);
  const tosVersion = textOr(account.tosVersion, null);
  storedTosVersion.write(tosVersion);
  return {
    playerId: account.id,
    displayName: textOr(account.displayName, null),
    role: textOr(account.role, 'user'),
    themePreference,
    tosVersion,
    emailVerified: booleanOr(account.emailVerified, null),
    canReport: booleanOr(account.canReport, null),
    reportBlockedReason: textOr(account.reportBlockedReason, null),
    ...readConsent(account),
    isAuthenticated: true,
  } satisfies Partial<AuthState>;
}

export function readConsent(account: Account) {
  return { safetyCaptureConsentVersion: textOr(account.safetyCaptureConsentVersion, null) };
}

export function readPostalCode(account: Account) {
  return { postalCode: textOr(account.postalCode, null), ...authFlagsFromMe(account) };
}

/** An answer that leaves out the address or the intent says nothing about them. */
export function readEmail({ emailVerified, email, accountIntent }: Account) {
  return {
    emailVerified: booleanOr(emailVerified, null),
    ...(typeof email === 'string' && { email }),
    ...(isAccountIntent(accountIntent) && { accountIntent }),
  };
}
