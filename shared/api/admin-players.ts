import { date, flag, id, list, number, oneOf, orNull, type Read, record, text } from '#shared/lib/reading';
import type { BanScope, PlatformRole } from '#shared/permissions/platform-roles';

/** Requests and answers of `/api/admin/players`, for the administrators and moderators of the service. */

/** A player who is mentioned in a record. The id is "" if there is none. */
export const AdminPlayerRef = record({ id: text, displayName: text });
export type AdminPlayerRef = Read<typeof AdminPlayerRef>;

export const PlayerBan = record({
  id: text,
  scope: oneOf(['ACCOUNT', 'CHAT'], 'ACCOUNT'),
  reason: text,
  /** ISO time; null for a permanent ban. */
  expiresAt: orNull(date),
});
export type PlayerBan = Read<typeof PlayerBan>;

/** GET `/api/admin/players?q=` answers a list of them. */
export const AdminPlayer = record({
  id,
  displayName: text,
  /** Not sent to moderators. */
  email: orNull(text),
  /** A `PlatformRole`, or "" if the service doesn't send it. */
  role: text,
  isStaff: flag,
  /** ISO time at which the account will be erased. */
  pendingDeletionUntil: orNull(date),
  _count: record({ reportsAgainst: number }),
  bans: list(PlayerBan),
});
export type AdminPlayer = Read<typeof AdminPlayer>;

/** POST `/api/admin/players/:id/ban`. DELETE with `?scope=` lifts it. */
export interface BanRequest {
  reason: string;
  /** ISO time. Omitted for a permanent ban. */
  expiresAt?: string;
  scope: BanScope;
}

/** PATCH `/api/admin/players/:id/role` */
export interface PlayerRoleRequest {
  role: PlatformRole;
}
