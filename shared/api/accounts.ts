import type { DELETE_CONFIRM_WORD } from '#shared/account/deletion';
import { LOOKS, type Look } from '#shared/account/look';
import { ACCOUNT_INTENTS } from '#shared/account/signup-choices';
import {
  date,
  filledText,
  flag,
  id,
  idOrNone,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
  where,
  withDefault,
} from '#shared/lib/reading';
import { PlayerRecord } from './players';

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
const AccountStanding = record({
  id,
  displayName: text,
  /** A `PlatformRole`. */
  role: withDefault(text, 'user'),
  tosVersion: orNull(text),
  themePreference: orNull(oneOf(LOOKS)),
  emailVerified: orNull(flag),
  canReport: orNull(flag),
  reportBlockedReason: orNull(text),
  safetyCaptureConsentVersion: orNull(text),
});
export type AccountStanding = Read<typeof AccountStanding>;

/** Answers signing in, signing up and restoring. */
export const LoginResponse = record({ token: filledText, player: AccountStanding });
export type LoginResponse = Read<typeof LoginResponse>;

/** Answers signing in to an account that is about to be deleted: nobody is signed in yet. */
export const PendingDeletionAnswer = record({
  code: oneOf(['ACCOUNT_PENDING_DELETION']),
  restoreToken: filledText,
  /** ISO time. */
  deletesOn: date,
});
export type PendingDeletionAnswer = Read<typeof PendingDeletionAnswer>;

/** Whether the player may play over webcams; a flag is left out while the service can't tell. */
export const AgeAnswer = record({ birthDateSet: optional(flag), webcamEligible: optional(flag) });
export type AgeAnswer = Read<typeof AgeAnswer>;

/** GET `/api/auth/me`. It carries the profile too, for players whose record can't be read. */
export const AuthMe = record({
  ...PlayerRecord.fields,
  ...AccountStanding.fields,
  ...AgeAnswer.fields,
  email: orNull(text),
  accountIntent: orNull(oneOf(ACCOUNT_INTENTS)),
  postalCode: orNull(text),
});
export type AuthMe = Read<typeof AuthMe>;

/** The same for whoever knows already whose account it is. */
export const OwnAccount = record({ ...AuthMe.fields, id: idOrNone });

/** POST `/api/auth/accept-terms` */
export const AcceptTermsAnswer = record({ tosVersion: orNull(text) });
export type AcceptTermsAnswer = Read<typeof AcceptTermsAnswer>;

export interface ForgotPasswordRequest {
  email: string;
}

/** The same for known and unknown addresses, so that nobody learns who has an account. */
export const ForgotPasswordAnswer = record({ message: text });
export type ForgotPasswordAnswer = Read<typeof ForgotPasswordAnswer>;

export interface BirthDateRequest {
  birthDate: string;
}

export interface DeleteAccountRequest {
  password: string;
  confirm: typeof DELETE_CONFIRM_WORD;
}

export const DeleteAccountAnswer = record({
  ok: where(flag, (ok) => ok),
  /** ISO time. */
  deletesOn: date,
});
export type DeleteAccountAnswer = Read<typeof DeleteAccountAnswer>;
