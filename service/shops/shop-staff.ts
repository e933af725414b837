/*
 * Lists, invites, edits and removes the staff of a shop and hands over its ownership. Handlers
 * look up the shop with the right they need, then compare the rank of the acting member with the
 * one they touch. Invited players sit in the same `staff` array as active ones: `inStaff` finds
 * both, whereas `memberOf` skips those who haven't accepted.
 */
import type { StaffRow } from '#shared/api/shops';
import { textOf } from '#shared/lib/texts';
import { PERMISSION_DOMAINS } from '#shared/permissions/domains';
import { canEditStaff } from '#shared/permissions/staff-permissions';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { staffRules } from '../core/staff-rules';
import { players } from '../players/players';
import { newMember } from './new-shop';
import { effectiveActions, memberOf, type Shop, type StaffMember } from './shop';
import { shopBook } from './shop-book';

const { shop: DOMAIN } = PERMISSION_DOMAINS;
const { requireRole, requireGrants } = staffRules(DOMAIN);

/** The staff of a shop with their roles and permissions. */
export function shopStaff({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { existing: existingPlayer } = use(players);
  const { existing, shopFor } = use(shopBook);

  // Includes open invitations, so these can be edited or withdrawn like memberships.
  function inStaff({ staff }: Shop, playerId: string): StaffMember {
    const found = staff.find(({ player }) => player.id === playerId);
    if (!found) throw new Refusal(404, 'This player is not part of the staff.');
    return found;
  }

  http.get('/api/shops/:id/staff', member, (c) => {
    const { staff } = shopFor(c.req.param('id'), c.var.account.player.id, 'staff.view');
    return c.json<StaffRow[]>(
      staff.map(({ player, role, isPrimary, invitation, grants }) => ({
        playerId: player.id,
        displayName: player.displayName,
        avatarUrl: player.avatarUrl,
        role,
        isPrimary,
        status: invitation ? 'PENDING' : 'ACTIVE',
        permissions: grants,
      })),
    );
  });

  http.post('/api/shops/:id/staff', member, async (c) => {
    const { player } = c.var.account;
    // The body is read before the shop is looked up. From there to the push nothing is awaited, so
    // two simultaneous invitations can't both pass the check for duplicates.
    const { playerId, role: wanted, grants } = await bodyFields(c);
    const shop = shopFor(c.req.param('id'), player.id, 'staff.manage');
    const editor = memberOf(shop, player.id);
    const role = requireRole(editor, wanted);
    const invited = existingPlayer(textOf(playerId));
    if (shop.staff.some((one) => one.player === invited)) {
      throw new Refusal(409, 'This player works here or is invited already.');
    }
    // The later fields replace those of `newMember`. While `invitation` is set, the entry gives no
    // access.
    shop.staff.push({
      ...newMember(invited, role),
      grants: requireGrants(effectiveActions(shop, player.id), { add: [], remove: [] }, grants),
      invitation: { by: player, at: now() },
    });
    return c.body(null, 201);
  });

  http.patch('/api/shops/:id/staff/:playerId', member, async (c) => {
    const { player } = c.var.account;
    const changes = await bodyFields(c);
    const shop = shopFor(c.req.param('id'), player.id, 'staff.manage');
    const editor = memberOf(shop, player.id);
    const edited = inStaff(shop, c.req.param('playerId'));
    if (!canEditStaff(DOMAIN, editor, edited)) throw new Refusal(403, 'You may not change this member.');

    // Without a role in the request the current one stays, and `requireRole` isn't asked.
    const role = changes.role === undefined ? edited.role : requireRole(editor, changes.role);
    // A new role starts with its default permissions.
    const before = role === edited.role ? edited.grants : { add: [], remove: [] };
    // Sending the role that the member already has keeps the individual grants; a different one
    // starts from empty lists. Grants in the same request are then checked against the editor's
    // own actions.
    edited.grants =
      changes.grants === undefined
        ? before
        : requireGrants(effectiveActions(shop, player.id), before, changes.grants);
    // Assigned last, after the checks, so a refusal changes neither role nor grants.
    edited.role = role;
    return c.body(null, 204);
  });

  http.delete('/api/shops/:id/staff/:playerId', member, (c) => {
    const { player } = c.var.account;
    // Uses `existing` instead of `shopFor`, because leaving needs no right to manage the staff.
    const shop = existing(c.req.param('id'));
    const removed = inStaff(shop, c.req.param('playerId'));
    // Players may remove their own entry, even an open invitation, unless they are the primary
    // owner.
    const isLeaving = removed.player === player && !removed.isPrimary;
    if (!isLeaving && !canEditStaff(DOMAIN, memberOf(shop, player.id), removed)) {
      throw new Refusal(403, 'You may not take this member out of the staff.');
    }
    shop.staff = shop.staff.filter((one) => one !== removed);
    return c.body(null, 204);
  });

  http.post('/api/shops/:id/transfer', member, async (c) => {
    const { player } = c.var.account;
    const { playerId } = await bodyFields(c);
    const shop = shopFor(c.req.param('id'), player.id, 'ownership.transfer');
    const heir = memberOf(shop, textOf(playerId));
    const owner = memberOf(shop, player.id);
    // An invited player who hasn't accepted can't take over, as `memberOf` returns null for them.
    if (!heir || !owner || heir === owner) throw new Refusal(404, 'Choose somebody else of the staff.');
    // Both end up as OWNER with empty grants, but only the heir is primary. The literal is created
    // anew in each round, so the two don't share their lists.
    for (const one of [owner, heir]) {
      Object.assign(one, { role: 'OWNER', grants: { add: [], remove: [] }, isPrimary: one === heir });
    }
    return c.body(null, 204);
  });
}
