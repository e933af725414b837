import type { DELETE_CONFIRM_WORD } from '#shared/account/deletion';
import type { Look } from '#shared/account/look';
import type { AccountIntent } from '#shared/account/signup-choices';
import type { PlayerRecord } from './players';

/** Requests and answers of `/api/auth/*` and the account's own part of `/api/me/*`. */

export interface LoginRequest {
  /** Or the e-mail address. */
  username: string;
  password: string;
}

export interface RegisterRequest {
  username: string;
  email: string;
  password: string;
  acceptedTos: boolean;
  /** YYYY-MM-DD */
  birthDate: string;
  theme?: Look;
  /** Five digits. */
  postalCode?: string;
}

export interface RestoreAccountRequest {
  restoreToken: string;
}

/** What the service tells of an account whenever it names its player. */
interface AccountStanding {
  id: string;
  displayName: string;
  role?: string;
  tosVersion?: string | null;
  themePreference?: Look | null;
  emailVerified?: boolean;
  canReport?: boolean;
  reportBlockedReason?: string | null;
  safetyCaptureConsentVersion?: string | null;
}

/** Answers signing in, signing up and restoring. */
export interface LoginResponse {
  token: string;
  player: AccountStanding;
}

/** Answers signing in to an account that is about to be deleted: nobody is signed in yet. */
export interface PendingDeletionAnswer {
  code: 'ACCOUNT_PENDING_DELETION';
  restoreToken: string;
  /** ISO time. */
  deletesOn: string;
}

/** GET `/api/auth/me`. It carries the profile too, for players whose record can't be read. */
export interface AuthMe extends AccountStanding, Partial<Omit<PlayerRecord, 'id' | 'displayName'>> {
  email?: string | null;
  accountIntent?: AccountIntent | null;
  postalCode?: string | null;
  birthDateSet?: boolean;
  webcamEligible?: boolean;
}

export interface AcceptTermsAnswer {
  tosVersion: string;
}

export interface ForgotPasswordRequest {
  email: string;
}

/** The same for known and unknown addresses, so that nobody learns who has an account. */
export interface ForgotPasswordAnswer {
  message: string;
}

export interface BirthDateRequest {
  birthDate: string;
}

export interface BirthDateAnswer {
  webcamEligible: boolean;
}

export interface DeleteAccountRequest {
  password: string;
  confirm: typeof DELETE_CONFIRM_WORD;
}

export interface DeleteAccountAnswer {
  ok: true;
  /** ISO time. */
  deletesOn: string;
}
