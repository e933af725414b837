import { storedFlag, storedText } from '#modules/kit/device/stored-value';
import type { Look } from '#shared/account/look';
import type { AccountIntent } from '#shared/account/signup-choices';
import type { AgeFlags } from './age-flags';
import { sessionPlayerId, sessionToken } from './session';

/** What is known of the signed-in player. All of it goes when the session ends. */
interface PlayerState extends AgeFlags {
  token: string | null;
  playerId: string | null;
  displayName: string | null;
  /** A `PlatformRole`. */
  role: string | null;
  themePreference: Look | null;
  isAuthenticated: boolean;
  /** A sign-in, a sign-up or a restoring is under way. */
  isLoading: boolean;
  /** The account was created in this run, so onboarding follows. */
  isNewUser: boolean;
  /** The version that the player accepted. */
  tosVersion: string | null;
  /** The service has refused a request until the terms are accepted. */
  tosRequired: boolean;
  emailVerified: boolean | null;
  email: string | null;
  accountIntent: AccountIntent | null;
  canReport: boolean | null;
  reportBlockedReason: string | null;
  safetyCaptureConsentVersion: string | null;
  postalCode: string | null;
  /** For the sign-in page to show. */
  error: string | null;
  /** Set while the player decides whether to restore an account that is about to be deleted. */
  pendingRestore: ScheduledDeletion | null;
}

interface ScheduledDeletion {
  /** ISO time, or "" when the service didn't tell. */
  deletesOn: string;
}

export interface AuthState extends PlayerState {
  /** The session found at the start hasn't been confirmed or refused yet. */
  isInitializing: boolean;
  hasCompletedOnboarding: boolean;
  /** The service's current version, once known. */
  serverTosVersion: string | null;
  /** Outlives the session, since it is shown to the player who has just been signed out. */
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

  /** Confirms with the service the session that was found at the start. */
  checkAuth(): Promise<void>;
  /** The refreshers answer whether the service told; without its answer nothing changes. */
  refreshEmailVerified(): Promise<boolean>;
  refreshPostalCode(): Promise<boolean>;
  refreshSafetyCaptureConsent(): Promise<boolean>;
  setPostalCode(postalCode: string | null): void;
  setSafetyCaptureConsentVersion(version: string | null): void;

  markTosRequired(): void;
  /** Rejects with the text to show. */
  acceptTerms(): Promise<void>;
  refreshServerTosVersion(): Promise<void>;

  submitBirthDate(birthDate: string): Promise<{ ok: true } | { ok: false; status: number; error: string }>;
  /** Rejects with the text to show. */
  resendVerification(): Promise<void>;
  /** Answers the text to show, or rejects with it. */
  requestPasswordReset(email: string): Promise<string>;
  deleteAccount(password: string): Promise<{ ok: true } | { ok: false; error: string }>;
}

export type AuthStore = AuthState & AuthActions;

export type SetAuthState = (changes: Partial<AuthState>) => void;

/** Some of the store's actions, made where their concern is. */
export type AuthSlice<Name extends keyof AuthActions> = (
  set: SetAuthState,
  get: () => AuthStore,
) => Pick<AuthActions, Name>;

export const storedTosVersion = storedText('device', 'vyr_tosVersion');
export const storedOnboarding = storedFlag('device', 'vyr_onboarding_complete');

/** The state while nobody is signed in. */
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
    // Without a session there is nothing to wait for, and the sign-in page comes first.
    isInitializing: token !== null,
    hasCompletedOnboarding: storedOnboarding.read(),
    serverTosVersion: null,
    deletionNotice: null,
  };
}
