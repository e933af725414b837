import type { ApiResult } from '#modules/kit/frame/host-api';
import type { Problem } from '#modules/kit/frame/problem';
import type { Asking, Question } from '#modules/kit/frame/questions';
import { displayPlayerName } from '#shared/account/player-names';
import type { FoundPlayers } from '#shared/api/share-targets';
import type { StaffEntry } from '#shared/api/staff';
import type { PermissionDomainName } from '#shared/permissions/action-labels';
import type { StaffGrants } from '#shared/permissions/staff-permissions';

/** Somebody on the staff, or who may be taken into it. */
export interface StaffMember {
  id: string;
  name: string;
  avatarUrl: string | null;
  /** Null for whoever isn't on the staff yet. */
  role: string | null;
  isPrimary: boolean;
  /** Was invited and hasn't accepted yet. */
  isPending: boolean;
  /** Null where the service doesn't tell, and so can't be changed. */
  grants: StaffGrants | null;
}

export interface StaffChanges {
  role?: string;
  /** All that sets the member apart from the role, not only what was changed. */
  grants?: StaffGrants;
}

/**
 * The staff of a place, as its page hands them to the editor: one object for as long as the page is open, whose
 * properties are always the newest.
 */
export interface StaffOffice extends Asking {
  readonly kind: PermissionDomainName;
  readonly staff: readonly StaffMember[];
  /** Those among whom new members are chosen just now. */
  readonly candidates: readonly StaffMember[];
  readonly viewer: StaffViewer;
  readonly words: StaffWords;
  roleLabel(role: string): string;
  /** The address of a picture that data names. */
  picture(avatarUrl: string | null): string;
  /** Whether the place can be handed over to them. */
  mayOwn(member: StaffMember): boolean;

  add(playerId: string, changes: StaffChanges & { role: string }): Promise<ApiResult>;
  /** `changesOf` is given the member as others may have left them since the staff was loaded. */
  save(
    member: StaffMember,
    changesOf: (newest: StaffMember) => StaffChanges | Problem,
  ): Promise<ApiResult | Problem>;
  transfer(playerId: string): Promise<ApiResult>;
  /** Only where members are removed here. */
  remove?(playerId: string): Promise<ApiResult>;
  /** Once the viewer has left by themselves. */
  left?(): unknown;
  /** Once anything was changed: loads the staff anew, and what else may have changed. */
  refresh(): Promise<void>;
  /** Where the page says what came of staff changes, if not within the editor: as `say(page, place, …)`. */
  readonly notices?: Noticeboard;
}

export interface Noticeboard {
  readonly page: Asking & { refresh(): Promise<unknown> };
  readonly place: string;
}

export interface StaffViewer {
  playerId: string;
  /** For viewers who aren't on the list. */
  role: string;
  isPrimary: boolean;
  can: readonly string[];
  /** What the service says that the viewer may give; the viewer's own role decides without it. */
  assignable?: readonly string[] | null;
  grantable?: readonly string[] | null;
}

/** What the editor says that differs from place to place. */
export interface StaffWords {
  add: string;
  added(name: string, role: string): string;
  addFailed: string;
  save: string;
  transfer: string;
  transferQuestion(name: string): Question;
  /** Where members are removed here. */
  leave?: string;
  leaveQuestion?(): Question;
  /** What leaves somebody on the staff, in the questions of removing them. */
  keep?: string;
}

/** Accounts that were deleted have a name of their own. */
function nameOf(displayName: string): string {
  return displayPlayerName(displayName) || 'Unknown player';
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
