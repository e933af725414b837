/*
 * Registers the routes by which players join, leave, moderate and hand over a House. A handler
 * takes the caller from the session, has the house book look up the House, and then works on that
 * House object in place, so there is no separate saving step here. Management actions share one
 * PATCH route: the action name in the body picks a table entry, which names the permission to
 * check and the function to run. Refusals are thrown before the House is changed.
 */
import type { HouseBansAnswer, JoinAnswer } from '#shared/api/houses';
import type { PlayerRecord } from '#shared/api/players';
import { needsInviteCode } from '#shared/houses/join-action';
import { MINUTE_MS } from '#shared/lib/dates';
import { ownValue, type UnknownRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { PERMISSION_DOMAINS } from '#shared/permissions/domains';
import { canEditStaff } from '#shared/permissions/staff-permissions';
import { sessions } from '../accounts/sessions';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { staffRules } from '../core/staff-rules';
import { players } from '../players/players';
import {
  actionsOf,
  admit,
  type House,
  type HouseMember,
  handOver,
  isAskedIn,
  type mayDo,
  newMember,
  remove,
} from './house';
import { houseBook } from './house-book';
import { identityOf } from './house-records';

const MODERATORS_MAX = 10;

const { house: DOMAIN } = PERMISSION_DOMAINS;
const { requireRole, requireGrants } = staffRules(DOMAIN);

/**
 * Counts the exact role OFFICER only, so the owner and the other roles don't use up places under
 * MODERATORS_MAX.
 */
const moderators = ({ members }: House) => [...members.values()].filter(({ role }) => role === 'OFFICER');

/**
 * The staff rules want an isPrimary flag, which is derived from the role here so that the two
 * can't disagree. The result is a copy: changing it doesn't change the member.
 */
const principalOf = (member: HouseMember) => ({ ...member, isPrimary: member.role === 'OWNER' });

/** Joining and leaving a House, and the roles and permissions of its members. */
export function houseMembers({ http, use }: Ground) {
  const { now } = use(clock);
  const { member, verified } = use(sessions);
  const { existing: existingPlayer } = use(players);
  const { existing, houseFor, memberHouse } = use(houseBook);
  // Counted by player and not by House, so wrong codes tried on several Houses add up.
  const wrongCodes = attemptLimit(now, { most: 10, withinMs: 15 * MINUTE_MS });

  function checkCode(house: House, player: PlayerRecord, given: unknown): void {
    // Codes are compared in upper case without outer spaces, so " ab12 " matches "AB12". This
    // relies on stored codes being upper case.
    const code = textOf(given).trim().toUpperCase();
    // A request without a code is refused before the counter, so it doesn't use up an attempt.
    if (code === '') throw new Refusal(403, 'This House takes new members by invite code.');
    // The attempt counts before the comparison and is forgotten after a match. Two typing errors
    // followed by the right code leave nothing counted.
    wrongCodes.count(player.id);
    if (code !== house.code) throw new Refusal(403, 'This invite code is not valid.');
    wrongCodes.forget(player.id);
  }

  http.post('/api/groups/:id/join', verified, async (c) => {
    const { player } = c.var.account;
    const { code } = await bodyFields(c);
    const house = existing(c.req.param('id'));
    if (house.bans.has(player)) throw new Refusal(403, "You can't join this House.");
    // Joining again as a member changes nothing and simply answers ACTIVE.
    if (!house.members.has(player)) {
      // An open invitation from somebody who may approve members replaces both the code and the
      // approval. An invitation from any other member replaces neither.
      const isAgreed = isAskedIn(house, player, now());
      if (needsInviteCode(house) && !isAgreed) checkCode(house, player, code);
      // A correct code doesn't skip the approval: in a REQUEST House the player still waits.
      // Asking again only renews the time of the request.
      if (house.joinPolicy === 'REQUEST' && !isAgreed) house.requests.set(player, now());
      else admit(house, player, now());
    }
    return c.json<JoinAnswer>({ status: house.members.has(player) ? 'ACTIVE' : 'PENDING' });
  });

  http.delete('/api/groups/:id/members/me', member, (c) => {
    const { player } = c.var.account;
    const house = memberHouse(c.req.param('id'), player);
    // Every House needs exactly one owner, so the owner can't just leave.
    if (house.members.get(player)?.role === 'OWNER') {
      throw new Refusal(409, 'Hand the House over to somebody else first.');
    }
    remove(house, player);
    return c.body(null, 204);
  });

  /** Only members of a lower rank can be changed or removed. */
  function requireOutranked(house: House, editor: PlayerRecord, target: PlayerRecord): void {
    // Equal ranks are refused too, which also stops players from doing this to themselves. If the
    // target isn't a member there is no rank to compare and the check passes, so a pending request
    // can be turned down.
    const [own, other] = [house.members.get(editor), house.members.get(target)];
    if (own && other && DOMAIN.rank[own.role] <= DOMAIN.rank[other.role]) {
      throw new Refusal(403, 'You can only do this to members ranked below you.');
    }
  }

  function requireSomebody(house: House, player: PlayerRecord): void {
    if (house.members.has(player) || house.requests.has(player)) return;
    throw new Refusal(404, 'This player is not in this House.');
  }

  function changeRole(house: House, editor: PlayerRecord, edited: PlayerRecord, wanted: UnknownRecord): void {
    // Unlike kick and ban, this needs a real member; a pending request has no role to change.
    const [own, other] = [house.members.get(editor), house.members.get(edited)];
    if (!own || !other) throw new Refusal(404, 'This player is not in this House.');
    if (!canEditStaff(DOMAIN, principalOf(own), principalOf(other))) {
      throw new Refusal(403, 'You may not change this member.');
    }
    const role = requireRole(principalOf(own), wanted.role);
    const isNewRole = role !== other.role;
    // Only a new moderator is checked against the limit. With 10 moderators, the permissions of
    // one of them can still be edited.
    if (isNewRole && role === 'OFFICER' && moderators(house).length >= MODERATORS_MAX) {
      throw new Refusal(409, `A House has up to ${MODERATORS_MAX} moderators.`);
    }
    // A new role starts with its default permissions.
    const before = isNewRole ? newMember(role, now()).grants : other.grants;
    // Without grants in the body, the member keeps the current ones, or gets the defaults of a new
    // role.
    const grants =
      wanted.grants === undefined ? before : requireGrants(actionsOf(house, editor), before, wanted.grants);
    // Assigned last, so a refusal above leaves the member as they were. Changing the object in
    // place keeps joinedAt, which decides between equals in heirOf.
    Object.assign(other, { role, grants });
  }

  type Act = (house: House, editor: PlayerRecord, other: PlayerRecord, body: UnknownRecord) => void;

  const acts: Readonly<Record<string, { needs: Parameters<typeof mayDo>[2]; act: Act }>> = {
    approve: {
      needs: 'members.approve',
      act(house, _, other) {
        // Without this check, approving would make a member of a player who never asked, because
        // admit doesn't look for a request.
        if (!house.requests.has(other)) throw new Refusal(404, 'This request is gone.');
        admit(house, other, now());
      },
    },
    kick: {
      needs: 'members.kick',
      act(house, editor, other) {
        requireSomebody(house, other);
        requireOutranked(house, editor, other);
        remove(house, other);
      },
    },
    ban: {
      needs: 'members.ban',
      act(house, editor, other) {
        requireSomebody(house, other);
        requireOutranked(house, editor, other);
        remove(house, other);
        // remove leaves invitations alone, so they are dropped here.
        house.invites = house.invites.filter(({ player }) => player !== other);
        house.bans.set(other, now());
      },
    },
    unban: {
      needs: 'members.ban',
      act(house, _, other) {
        // Lifts the ban only; the player has to join again. Nothing happens if there was no ban.
        house.bans.delete(other);
      },
    },
    role: { needs: 'members.promote', act: changeRole },
  };

  http.patch('/api/groups/:id/members/:playerId', member, async (c) => {
    const { player } = c.var.account;
    const body = await bodyFields(c);
    const known = ownValue(acts, body.action);
    if (!known) throw new Refusal(400, 'There is no such action.');
    // The permission depends on the action, so the action is looked up first. The target player is
    // looked up only after this check.
    const house = houseFor(c.req.param('id'), player, known.needs);
    known.act(house, player, existingPlayer(c.req.param('playerId')), body);
    return c.body(null, 204);
  });

  http.get('/api/groups/:id/bans', member, (c) => {
    const { bans } = houseFor(c.req.param('id'), c.var.account.player, 'members.ban');
    return c.json<HouseBansAnswer>({
      bans: [...bans].map(([player, at]) => ({ ...identityOf(player), bannedAt: at.toISOString() })),
    });
  });

  http.post('/api/groups/:id/transfer', member, async (c) => {
    const { player } = c.var.account;
    const { playerId } = await bodyFields(c);
    const house = houseFor(c.req.param('id'), player, 'ownership.transfer');
    const owner = house.members.get(player);
    const heir = house.members.get(existingPlayer(textOf(playerId)));
    if (!heir || !owner || heir === owner) throw new Refusal(404, 'Choose another member of this House.');
    handOver(house, heir);
    // handOver has already made the old owner a MEMBER and the heir the OWNER. If the heir was one
    // of 10 moderators, 9 remain and the old owner takes the free place; if the heir was an
    // ordinary member, all 10 remain and the old owner stays a MEMBER.
    if (moderators(house).length < MODERATORS_MAX) owner.role = 'OFFICER';
    return c.body(null, 204);
  });
}
