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
  /** A user name or an e-mail address. */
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

/** Account fields that come with every answer that signs somebody in. */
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

/** Answers POST login, register and restore. */
export const LoginResponse = record({ token: filledText, player: AccountStanding });
export type LoginResponse = Read<typeof LoginResponse>;

/** Answers a login to an account that is scheduled for deletion. It carries no session. */
export const PendingDeletionAnswer = record({
  code: oneOf(['ACCOUNT_PENDING_DELETION']),
  restoreToken: filledText,
  /** ISO time. */
  deletesOn: date,
});
export type PendingDeletionAnswer = Read<typeof PendingDeletionAnswer>;

/** Whether the player may use webcams. The service omits a flag that it can't determine. */
export const AgeAnswer = record({ birthDateSet: optional(flag), webcamEligible: optional(flag) });
export type AgeAnswer = Read<typeof AgeAnswer>;

/** GET `/api/auth/me`. It includes the profile, which stands in when the player's own record can't be loaded. */
export const AuthMe = record({
  ...PlayerRecord.fields,
  ...AccountStanding.fields,
  ...AgeAnswer.fields,
  email: orNull(text),
  accountIntent: orNull(oneOf(ACCOUNT_INTENTS)),
  postalCode: orNull(text),
});
export type AuthMe = Read<typeof AuthMe>;

/** Like `AuthMe`, but the id may be missing: the caller already knows whose account it is. */
export const OwnAccount = record({ ...AuthMe.fields, id: idOrNone });

/** POST `/api/auth/accept-terms` */
export const AcceptTermsAnswer = record({ tosVersion: orNull(text) });
export type AcceptTermsAnswer = Read<typeof AcceptTermsAnswer>;

export interface ForgotPasswordRequest {
  email: string;
}

/** Known and unknown addresses get the same answer, so that nobody can find out who has an account. */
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
