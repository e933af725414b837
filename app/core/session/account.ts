import { normalizeTheme } from '#shared/account/look';
import { isAccountIntent } from '#shared/account/signup-choices';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { booleanOrNull, textOrNull } from '../api/fields';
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
  const tosVersion = textOrNull(account.tosVersion);
  storedTosVersion.write(tosVersion);
  return {
    playerId: account.id,
    displayName: textOrNull(account.displayName),
    role: textOrNull(account.role) ?? 'user',
    themePreference,
    tosVersion,
    emailVerified: booleanOrNull(account.emailVerified),
    canReport: booleanOrNull(account.canReport),
    reportBlockedReason: textOrNull(account.reportBlockedReason),
    ...readConsent(account),
    isAuthenticated: true,
  } satisfies Partial<AuthState>;
}

export function readConsent(account: Account) {
  return { safetyCaptureConsentVersion: textOrNull(account.safetyCaptureConsentVersion) };
}

export function readPostalCode(account: Account) {
  return { postalCode: textOrNull(account.postalCode), ...authFlagsFromMe(account) };
}

/** An answer that leaves out the address or the intent says nothing about them. */
export function readEmail({ emailVerified, email, accountIntent }: Account) {
  return {
    emailVerified: booleanOrNull(emailVerified),
    ...(typeof email === 'string' && { email }),
    ...(isAccountIntent(accountIntent) && { accountIntent }),
  };
}
