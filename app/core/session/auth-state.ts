import { storedFlag, storedText } from '#modules/kit/device/stored-value';
import type { Look } from '#shared/account/look';
import type { AccountIntent } from '#shared/account/signup-choices';
import type { AgeFlags } from './age-flags';
import { sessionPlayerId, sessionToken } from './session';

/** The data of the signed-in player. It is cleared when the session ends. */
interface PlayerState extends AgeFlags {
  token: string | null;
  playerId: string | null;
  displayName: string | null;
  /** A `PlatformRole`. */
  role: string | null;
  themePreference: Look | null;
  isAuthenticated: boolean;
  /** True while signing in, signing up or restoring an account. */
  isLoading: boolean;
  /** The account was created since the start of the client, so onboarding follows. */
  isNewUser: boolean;
  /** The version that the player accepted. */
  tosVersion: string | null;
  /** The service refused a request because the player hasn't accepted the current terms. */
  tosRequired: boolean;
  emailVerified: boolean | null;
  email: string | null;
  accountIntent: AccountIntent | null;
  canReport: boolean | null;
  reportBlockedReason: string | null;
  safetyCaptureConsentVersion: string | null;
  postalCode: string | null;
  /** Shown on the sign-in page. */
  error: string | null;
  /** Set while the player decides whether to restore an account that is scheduled for deletion. */
  pendingRestore: ScheduledDeletion | null;
}

interface ScheduledDeletion {
  /** An ISO time, or "" if the service didn't send it. */
  deletesOn: string;
}

export interface AuthState extends PlayerState {
  /** The stored session wasn't confirmed or refused by the service yet. */
  isInitializing: boolean;
  hasCompletedOnboarding: boolean;
  /** The version of the current terms, or null until loaded. */
  serverTosVersion: string | null;
  /** Kept when the session ends, because it is shown after the player was signed out. */
  deletionNotice: ScheduledDeletion | null;
}

interface AuthActions {
  isAdmin(): boolean;
  needsTosAcceptance(): boolean;
  getToken(): string | null;

  login(username: string, password: string, remember?: boolean): Promise<void>;
  register(
    username: string,
    email: string,
    password: string,
    acceptedTos: boolean | undefined,
    postalCode: string | null | undefined,
    birthDate: string,
    theme?: unknown,
  ): Promise<void>;
  restoreAccount(): Promise<void>;
  cancelRestore(): void;
  logout(): void;
  clearError(): void;
  clearDeletionNotice(): void;
  completeOnboarding(): void;

  /** Checks the stored session with the service. Called at the start. */
  checkAuth(): Promise<void>;
  /** The `refresh…` functions return whether the service answered. Otherwise nothing changes. */
  refreshEmailVerified(): Promise<boolean>;
  refreshPostalCode(): Promise<boolean>;
  refreshSafetyCaptureConsent(): Promise<boolean>;
  setPostalCode(postalCode: string | null): void;
  setSafetyCaptureConsentVersion(version: string | null): void;

  markTosRequired(): void;
  /** Rejects with an error text that can be shown. */
  acceptTerms(): Promise<void>;
  refreshServerTosVersion(): Promise<void>;

  submitBirthDate(birthDate: string): Promise<{ ok: true } | { ok: false; status: number; error: string }>;
  /** Rejects with an error text that can be shown. */
  resendVerification(): Promise<void>;
  /** Resolves to the text to show, or rejects with an error text that can be shown. */
  requestPasswordReset(email: string): Promise<string>;
  deleteAccount(password: string): Promise<{ ok: true } | { ok: false; error: string }>;
}

export type AuthStore = AuthState & AuthActions;

export type SetAuthState = (changes: Partial<AuthState>) => void;

/** A part of the store's actions. Each is defined in the file of its topic. */
export type AuthSlice<Name extends keyof AuthActions> = (
  set: SetAuthState,
  get: () => AuthStore,
) => Pick<AuthActions, Name>;

export const storedTosVersion = storedText('device', 'vyr_tosVersion');
export const storedOnboarding = storedFlag('device', 'vyr_onboarding_complete');

/** The state when nobody is signed in. */
export const NOBODY: Readonly<PlayerState> = {
  token: null,
  playerId: null,
  displayName: null,
  role: null,
  themePreference: null,
  isAuthenticated: false,
  isLoading: false,
  isNewUser: false,
  tosVersion: null,
  tosRequired: false,
  emailVerified: null,
  email: null,
  accountIntent: null,
  canReport: null,
  reportBlockedReason: null,
  safetyCaptureConsentVersion: null,
  postalCode: null,
  birthDateSet: undefined,
  webcamEligible: undefined,
  error: null,
  pendingRestore: null,
};

export function initialAuthState(): AuthState {
  const token = sessionToken();
  return {
    ...NOBODY,
    token,
    playerId: sessionPlayerId(),
    tosVersion: storedTosVersion.read(),
    // Without a stored session there is nothing to check, and the sign-in page is shown immediately.
    isInitializing: token !== null,
    hasCompletedOnboarding: storedOnboarding.read(),
    serverTosVersion: null,
    deletionNotice: null,
  };
}
