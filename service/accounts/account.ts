import { isOldEnough, parseBirthDate } from '#shared/account/birth-date';
import type { Look } from '#shared/account/look';
import type { AccountIntent } from '#shared/account/signup-choices';
import type { AuthMe, LoginResponse } from '#shared/api/accounts';
import type { PlayerRecord } from '#shared/api/players';
import type { GameType } from '#shared/games/game-types';
import { DAY_MS } from '#shared/lib/dates';
import type { KnowledgeLevel } from '#shared/packs/knowledge-levels';
import type { PlatformRole } from '#shared/permissions/platform-roles';
import type { PasswordHash } from './passwords';

const REPORTING_FROM_DAY = 7;

export interface Account {
  player: PlayerRecord;
  /** The sign-in name; the display name may differ. */
  username: string;
  email: string;
  emailVerified: boolean;
  password: PasswordHash;
  role: PlatformRole;
  /** The version of the terms of service that the player accepted last. */
  tosVersion: string | null;
  /** YYYY-MM-DD */
  birthDate: string | null;
  postalCode: string | null;
  themePreference: Look | null;
  accountIntent: AccountIntent | null;
  preferredGames: GameType[];
  /** Pack id → how well the player knows its game. */
  knowledgeLevels: Map<string, KnowledgeLevel>;
  safetyCaptureConsentVersion: string | null;
  /** When the account will be erased; null unless the player has asked for it. */
  deletesOn: Date | null;
}

/** A new account with the defaults of a sign-up, apart from the given fields. */
export function newAccount(
  given: Pick<Account, 'player' | 'email' | 'password'> & Partial<Account>,
): Account {
  return {
    username: given.player.displayName,
    emailVerified: false,
    role: 'user',
    tosVersion: null,
    birthDate: null,
    postalCode: null,
    themePreference: null,
    accountIntent: null,
    preferredGames: [],
    knowledgeLevels: new Map(),
    safetyCaptureConsentVersion: null,
    deletesOn: null,
    ...given,
  };
}

function reportBlockedReason({ emailVerified, player }: Account, now: Date): string | null {
  if (!emailVerified) return 'EMAIL_UNVERIFIED';
  const age = now.getTime() - Date.parse(player.createdAt);
  return age < REPORTING_FROM_DAY * DAY_MS ? 'ACCOUNT_TOO_NEW' : null;
}

export function webcamEligible({ birthDate }: Account, now: Date): boolean {
  const birth = parseBirthDate(birthDate, now);
  return birth !== null && isOldEnough(birth, now);
}

/** The account's fields in every response that identifies the signed-in player. */
export function standingOf(account: Account, now: Date): LoginResponse['player'] {
  const { player, role, tosVersion, themePreference, emailVerified, safetyCaptureConsentVersion } = account;
  const blocked = reportBlockedReason(account, now);
  return {
    id: player.id,
    displayName: player.displayName,
    role,
    tosVersion,
    themePreference,
    emailVerified,
    canReport: blocked === null,
    reportBlockedReason: blocked,
    safetyCaptureConsentVersion,
  };
}

/** The account's data for its own player, not for others. */
export function ownAccount(account: Account, now: Date): AuthMe {
  const { player, email, accountIntent, postalCode, birthDate } = account;
  return {
    ...player,
    ...standingOf(account, now),
    email,
    accountIntent,
    postalCode,
    birthDateSet: birthDate !== null,
    webcamEligible: webcamEligible(account, now),
  };
}
