import type { ApiResult } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import type { Problem } from '#modules/kit/frame/problem';
import type { Asking, Question } from '#modules/kit/frame/questions';
import type { FoundPlayers } from '#shared/api/share-targets';
import type { StaffEntry } from '#shared/api/staff';
import type { PermissionDomainName } from '#shared/permissions/action-labels';
import type { StaffGrants } from '#shared/permissions/staff-permissions';

/** A member of the staff, or a candidate. */
export interface StaffMember {
  id: string;
  name: string;
  avatarUrl: string | null;
  /** Null for candidates. */
  role: string | null;
  isPrimary: boolean;
  /** Invited, but hasn't accepted yet. */
  isPending: boolean;
  /**
   * Permissions that differ from the role's defaults. Null if the service doesn't send them; they can't be edited then.
   */
  grants: StaffGrants | null;
}

export interface StaffChanges {
  role?: string;
  /** The complete difference from the role's defaults, not only the latest changes. */
  grants?: StaffGrants;
}

/**
 * The staff of a shop, House or tournament, as the page passes it to the editor. The page keeps one object while it is
 * open, with getters for current data.
 */
export interface StaffOffice extends Asking {
  readonly kind: PermissionDomainName;
  readonly staff: readonly StaffMember[];
  /** The current search results. */
  readonly candidates: readonly StaffMember[];
  readonly viewer: StaffViewer;
  readonly words: StaffWords;
  roleLabel(role: string): string;
  /** Resolves a picture URL from the service's data. */
  picture(avatarUrl: string | null): string;
  /** Whether the ownership can be transferred to the member. */
  mayOwn(member: StaffMember): boolean;

  add(playerId: string, changes: StaffChanges & { role: string }): Promise<ApiResult>;
  /** `changesOf` gets the member's current record, which others may have changed since the staff was loaded. */
  save(
    member: StaffMember,
    changesOf: (newest: StaffMember) => StaffChanges | Problem,
  ): Promise<ApiResult | Problem>;
  transfer(playerId: string): Promise<ApiResult>;
  /** Omit if members can't be removed here. */
  remove?(playerId: string): Promise<ApiResult>;
  /** Called after the viewer has removed themselves. */
  left?(): unknown;
  /** Called after each change, to reload the staff and whatever depends on it. */
  refresh(): Promise<void>;
  /** Where to show the results of changes, if not in the editor: the arguments of `say(page, place, …)`. */
  readonly notices?: Noticeboard;
}

export interface Noticeboard {
  readonly page: Asking & { refresh(): Promise<unknown> };
  readonly place: string;
}

export interface StaffViewer {
  playerId: string;
  /** Used if the viewer isn't on the list. */
  role: string;
  isPrimary: boolean;
  can: readonly string[];
  /** Roles and permissions that the viewer may give, if the service sends them. Otherwise the viewer's role decides. */
  assignable?: readonly string[] | null;
  grantable?: readonly string[] | null;
}

/** Texts that differ between kinds of staff. */
export interface StaffWords {
  add: string;
  added(name: string, role: string): string;
  addFailed: string;
  save: string;
  transfer: string;
  transferQuestion(name: string): Question;
  /** Needed if members can be removed here. */
  leave?: string;
  leaveQuestion?(): Question;
  /** Label of the button that declines to remove a member. */
  keep?: string;
}

/** `hostRules.displayPlayerName` replaces the names of deleted accounts. */
function nameOf(displayName: string): string {
  return hostRules.displayPlayerName(displayName) || 'Unknown player';
}

export function staffMember(entry: StaffEntry): StaffMember {
  const { playerId, displayName, avatarUrl, role, isPrimary, status, permissions } = entry;
  return {
    id: playerId,
    name: nameOf(displayName),
    avatarUrl,
    role,
    isPrimary,
    isPending: status.toUpperCase() === 'PENDING',
    grants: permissions,
  };
}

export function candidate({ id, displayName, avatarUrl }: FoundPlayers[number]): StaffMember {
  const name = nameOf(displayName);
  return { id, name, avatarUrl, role: null, isPrimary: false, isPending: false, grants: null };
}
