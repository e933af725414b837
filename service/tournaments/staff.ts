/*
 * Manages who runs a tournament: inviting organizers, changing their roles and permissions,
 * removing them and transferring ownership. An invitation is an entry in `tournament.staff` with
 * `isPending` set; accepting clears the flag and declining removes the entry. Edits by others pass
 * several checks in turn: the gate, the lookup of the entry, the rank of the editor, the role and
 * finally the single permissions. Helper links are separate from the staff list: they are random
 * keys in `helperKeys`, which only the owner can add or remove.
 */
import type { TournamentStaff } from '#shared/api/tournament-calls';
import { isOneOf, isRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { TOURNAMENT_DOMAIN, type TournamentRole } from '#shared/permissions/domains';
import {
  applyGrantEdit,
  assignableRoles,
  canEditStaff,
  normalizeGrants,
  type StaffGrants,
} from '#shared/permissions/staff-permissions';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { randomToken } from '../core/tokens';
import { players } from '../players/players';
import { tournamentGate } from './gate';
import { newOrganizer } from './new-tournament';
import { actionsOf, organizerOf } from './rights';
import type { Organizer, Tournament } from './tournament';
import { tournamentBook } from './tournament-book';

/**
 * This one object ends up in the `grants` of several organizers, so grants have to be replaced as
 * a whole and never changed in place.
 */
const NO_GRANTS: StaffGrants = { add: [], remove: [] };

/**
 * `permissions` holds only what was added to or removed from the defaults of the role, not the
 * full list of what the organizer can do.
 */
function asStaff({
  player,
  role,
  grants,
  isPrimary,
  isPending,
}: Organizer): TournamentStaff['organizers'][number] {
  return {
    playerId: player.id,
    displayName: player.displayName,
    avatarUrl: player.avatarUrl,
    role,
    isPrimary,
    status: isPending ? 'PENDING' : 'ACTIVE',
    permissions: grants,
  };
}

/** A tournament's organizers, with their roles and permissions. */
export function tournamentStaff({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { allowed } = use(tournamentGate);
  const { existing } = use(tournamentBook);
  const { existing: existingPlayer } = use(players);

  // Finds pending organizers as well, so invitations can be edited or withdrawn by the same
  // routes.
  function memberOf({ staff }: Tournament, playerId: string): Organizer {
    const found = staff.find(({ player }) => player.id === playerId);
    if (!found) throw new Refusal(404, 'This person does not run the tournament any more.');
    return found;
  }

  function requireRank(editor: Organizer | null, organizer: Organizer): void {
    if (canEditStaff(TOURNAMENT_DOMAIN, editor, organizer)) return;
    throw new Refusal(403, 'You can only edit people ranked below you.');
  }

  function readRole(editor: Organizer | null, role: unknown): TournamentRole {
    // The first test is the actual rule, which depends on the editor. The second only lets
    // TypeScript narrow the value to a role.
    const isAssignable = assignableRoles(TOURNAMENT_DOMAIN, editor).some((one) => one === role);
    if (isAssignable && isOneOf(TOURNAMENT_DOMAIN.roles, role)) return role;
    throw new Refusal(403, 'Pick a role you are allowed to assign.');
  }

  http.get('/api/tournament/tournaments/:id/organizers', member, allowed('staff.manage'), (c) => {
    const { staff } = c.var.tournament;
    const primaryId = staff.find(({ isPrimary }) => isPrimary)?.player.id ?? '';
    return c.json<TournamentStaff>({ organizers: staff.map(asStaff), primaryId });
  });

  http.post('/api/tournament/tournaments/:id/organizers', member, allowed('staff.manage'), async (c) => {
    const { playerId, role, grants } = await bodyFields(c);
    const { tournament, account } = c.var;
    const editor = organizerOf(tournament, account.player);
    const player = existingPlayer(textOf(playerId));
    // Compares the player objects themselves, so it relies on `existingPlayer` giving the same
    // object that the staff entry holds. Pending invitations count too.
    if (tournament.staff.some((other) => other.player === player)) {
      throw new Refusal(409, `${player.displayName} is on the staff already.`);
    }
    const organizer = newOrganizer(player, readRole(editor, role), now());
    organizer.grants = editedGrants(tournament, editor, NO_GRANTS, grants);
    // The entry is added last, so a refused role leaves no half-finished invitation behind.
    tournament.staff.push(organizer);
    return c.body(null, 201);
  });

  http.patch(
    '/api/tournament/tournaments/:id/organizers/:player',
    member,
    allowed('staff.manage'),
    async (c) => {
      const { role, grants } = await bodyFields(c);
      const { tournament, account } = c.var;
      const editor = organizerOf(tournament, account.player);
      const organizer = memberOf(tournament, c.req.param('player'));
      requireRank(editor, organizer);
      // Sending the current role again doesn't count as a change: the permissions are kept, and
      // the editor needn't be allowed to assign that role.
      const isNewRole = role !== undefined && role !== organizer.role;
      const nextRole = isNewRole ? readRole(editor, role) : organizer.role;
      // A new role starts with its default permissions.
      const before = isNewRole ? NO_GRANTS : organizer.grants;
      // With a new role and no `grants` in the body, earlier additions and removals are dropped.
      // With the same role and no `grants`, everything stays as it was.
      organizer.grants = isRecord(grants) ? editedGrants(tournament, editor, before, grants) : before;
      organizer.role = nextRole;
      return c.body(null, 204);
    },
  );

  /** Organizers can remove themselves; removing others needs a higher rank. */
  http.delete('/api/tournament/tournaments/:id/organizers/:player', member, (c) => {
    // There is no `allowed` on this route, since organizers without 'staff.manage' can leave too.
    // The rank check below therefore has to cover the removal of others.
    const tournament = existing(c.req.param('id'));
    const editor = organizerOf(tournament, c.var.account.player);
    const organizer = memberOf(tournament, c.req.param('player'));
    // Comes before the exception for oneself, so that owners can't leave either and the tournament
    // keeps an owner.
    if (organizer.isPrimary) throw new Refusal(409, 'Transfer the ownership first.');
    if (organizer !== editor) requireRank(editor, organizer);
    tournament.staff = tournament.staff.filter((other) => other !== organizer);
    return c.body(null, 204);
  });

  http.post('/api/tournament/tournaments/:id/transfer', member, allowed('ownership.transfer'), async (c) => {
    const { playerId } = await bodyFields(c);
    const { tournament, account } = c.var;
    const next = memberOf(tournament, textOf(playerId));
    // Also refuses a transfer to the present owner, and to a host who hasn't accepted the
    // invitation yet.
    if (next.role !== 'host' || next.isPending || next.isPrimary) {
      throw new Refusal(409, 'Only another host can become the owner.');
    }
    // Looked up before anything is written: if it throws, neither entry has changed. The caller's
    // entry is taken to be the owner's, which relies on the gate for 'ownership.transfer'.
    const owner = memberOf(tournament, account.player.id);
    // Both entries change together, so that there is one owner afterwards. Each of the two starts
    // again with the default permissions of a host.
    Object.assign(owner, { isPrimary: false, grants: NO_GRANTS });
    Object.assign(next, { isPrimary: true, grants: NO_GRANTS });
    // The former owner knows the old key, so the tournament gets a new one. The helper keys stay
    // and pass to the new owner's control.
    tournament.ownerKey = randomToken();
    return c.body(null, 204);
  });

  http.post('/api/tournament/tournaments/:id/organizers/accept', member, (c) => {
    invitationOf(existing(c.req.param('id')), c.var.account.player.id).isPending = false;
    return c.body(null, 204);
  });

  http.post('/api/tournament/tournaments/:id/organizers/decline', member, (c) => {
    const tournament = existing(c.req.param('id'));
    const invitation = invitationOf(tournament, c.var.account.player.id);
    tournament.staff = tournament.staff.filter((other) => other !== invitation);
    return c.body(null, 204);
  });

  // Matches only while the invitation is pending, so accepting or declining a second time gives a
  // 404.
  function invitationOf({ staff }: Tournament, playerId: string): Organizer {
    const invitation = staff.find(({ player, isPending }) => player.id === playerId && isPending);
    if (!invitation) throw new Refusal(404, 'This invitation does not stand any more.');
    return invitation;
  }

  // 'staff.manage' alone isn't enough for helper links, because other organizers can hold it as
  // well.
  function requirePrimary(tournament: Tournament, playerId: string): void {
    if (!memberOf(tournament, playerId).isPrimary)
      throw new Refusal(403, 'Only the owner hands out helper links.');
  }

  http.post('/api/tournament/tournaments/:id/staff', member, allowed('staff.manage'), (c) => {
    const { tournament, account } = c.var;
    requirePrimary(tournament, account.player.id);
    tournament.helperKeys.push(randomToken());
    return c.body(null, 201);
  });

  http.delete('/api/tournament/tournaments/:id/staff/:key', member, allowed('staff.manage'), (c) => {
    const { tournament, account } = c.var;
    requirePrimary(tournament, account.player.id);
    const key = c.req.param('key');
    if (!tournament.helperKeys.includes(key)) throw new Refusal(404, 'This link does not work any more.');
    tournament.helperKeys = tournament.helperKeys.filter((other) => other !== key);
    return c.body(null, 204);
  });
}

/** Nobody can grant or withdraw permissions that they don't hold themselves. */
function editedGrants(
  tournament: Tournament,
  editor: Organizer | null,
  before: StaffGrants,
  wanted: unknown,
): StaffGrants {
  // What the editor holds is worked out at the time of the edit. `applyGrantEdit` gets it along
  // with the earlier grants, and changes beyond it are left out without refusing the request.
  const held = actionsOf(tournament, editor?.player ?? null);
  return applyGrantEdit(TOURNAMENT_DOMAIN, held, before, normalizeGrants(TOURNAMENT_DOMAIN, wanted));
}
