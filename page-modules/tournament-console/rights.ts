import { library } from '#modules/kit/frame/libraries';
import type { TournamentRecord, TournamentRow } from '#shared/api/tournaments';
import { ownValue } from '#shared/lib/records';
import type { TournamentAction } from '#shared/permissions/action-labels';
import { TOURNAMENT_ROLE_LABELS } from '#shared/permissions/role-labels';

type Rights = Pick<TournamentRow, 'role' | 'viewerCan' | 'isPrimary'>;

/** Whether the viewer may do `action`. Used to hide controls; the service checks the right again. */
export function consoleCan(tournament: Rights | null | undefined, action: TournamentAction): boolean {
  if (!tournament) return false;
  const { role, viewerCan } = tournament;
  return viewerCan
    ? viewerCan.includes(action)
    : (library('organizerRoles').roleCan?.(role, action) ?? false);
}

export function mayAny(tournament: Rights, actions: readonly TournamentAction[] | undefined): boolean {
  return !actions || actions.some((action) => consoleCan(tournament, action));
}

/** Whether the viewer owns the tournament. */
export function consoleIsPrimary(tournament: Rights): boolean {
  const { isPrimary, viewerCan } = tournament;
  return isPrimary ?? (!viewerCan && consoleCan(tournament, 'staff.manage'));
}

/** Only the creator of a demo may run it. */
export function isOwnDemo({ isDemo, canSimulate }: TournamentRecord): boolean {
  return isDemo && canSimulate;
}

export function consoleRoleLabel(role: string | null | undefined): string {
  return ownValue(TOURNAMENT_ROLE_LABELS, role) ?? (role || 'Unknown role');
}
