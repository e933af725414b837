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
  /** What the player signs in with; the name that is shown may differ. */
  username: string;
  email: string;
  emailVerified: boolean;
  password: PasswordHash;
  role: PlatformRole;
  /** The version of the terms that the player accepted. */
  tosVersion: string | null;
  /** YYYY-MM-DD */
  birthDate: string | null;
  postalCode: string | null;
  themePreference: Look | null;
  accountIntent: AccountIntent | null;
  preferredGames: GameType[];
  /** How well the player knows the games, by the ids of their packs. */
  knowledgeLevels: Map<string, KnowledgeLevel>;
  safetyCaptureConsentVersion: string | null;
  /** When the account is erased, if it is going to be. */
  deletesOn: Date | null;
}

/** An account as signing up leaves it, but for what is given. */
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

/** What is told of an account whenever its player is named. */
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

/** All that players may know of their own account. */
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
