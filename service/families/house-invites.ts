/*
 * Keeps the open invitations in memory and lets players list, accept, decline and send them.
 * Sending checks the house, the friend, the sender's role and their friendship before invite
 * stores the entry and tells the player over the socket. Accepting and declining both go through
 * settle, which uses an invitation up. Accepting may then write into the member map of the house
 * itself, which the houses family reads too.
 */
import { randomUUID } from 'node:crypto';
import type { AcceptInviteAnswer, HouseInvitesAnswer } from '#shared/api/house-invites';
import type { PlayerRecord } from '#shared/api/players';
import { DAY_MS } from '#shared/lib/dates';
import { textOf } from '#shared/lib/texts';
import { sessions } from '../accounts/sessions';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { players } from '../players/players';
import { rootNamespace } from '../realtime/root-namespace';
import { friends } from './friends';
import { type House, houses } from './houses';

const INVITE_LIFETIME_DAYS = 7;

interface Invite {
  id: string;
  house: House;
  inviter: PlayerRecord;
  player: PlayerRecord;
  expiresAt: Date;
}

/** Players ask their friends into their houses. */
export function houseInvites({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { cast, find } = use(players);
  const { areFriends } = use(friends);
  const { find: findHouse, sleeves } = use(houses);
  const { io } = use(rootNamespace);
  // Counted by the inviter's id, over a day.
  const pace = attemptLimit(now, { most: 20, withinMs: DAY_MS });
  // Reassigned by settle, which filters into a new array, so nothing should hold on to an earlier
  // one.
  let invites: Invite[] = [];

  // Checks nothing itself: the route below has to rule out strangers, members and repeated
  // invitations first. The message goes to the room named after the player's id.
  function invite(house: House, inviter: PlayerRecord, player: PlayerRecord): void {
    const expiresAt = new Date(now().getTime() + INVITE_LIFETIME_DAYS * DAY_MS);
    invites.push({ id: randomUUID(), house, inviter, player, expiresAt });
    io.to(player.id).emit('house:invite', { house: { name: house.name } });
  }
  // Has to come after the declaration of invites, which this call pushes to.
  invite(sleeves, cast.wren, cast.juniper);

  /** Takes the invitation out of the list, whatever the player says to it. */
  function settle(player: PlayerRecord, id: string): Invite {
    // Both the id and the player must match, so somebody else's invitation is answered like one
    // that doesn't exist.
    const open = invites.find((candidate) => candidate.id === id && candidate.player === player);
    if (!open) throw new Refusal(404, 'Nobody has invited you.');
    // Removed before the expiry is looked at, so a late answer clears the entry as well: the first
    // try gets 410, the next one 404.
    invites = invites.filter((other) => other !== open);
    // The very moment of expiry already counts as too late.
    if (open.expiresAt <= now()) throw new Refusal(410, 'This was too long ago.');
    return open;
  }

  http.get('/api/me/house-invites', member, (c) => {
    const mine = invites.filter(({ player }) => player === c.var.account.player);
    // The fields are picked one by one because the house holds its member map and the inviter a
    // whole player record, neither of which belongs in the answer.
    return c.json<HouseInvitesAnswer>({
      invites: mine.map(({ id, house, inviter, expiresAt }) => ({
        id,
        house: {
          id: house.id,
          name: house.name,
          tag: house.tag,
          emblemColor: house.emblemColor,
          imageUrl: house.imageUrl,
        },
        inviter: { displayName: inviter.displayName },
        expiresAt: expiresAt.toISOString(),
      })),
    });
  });

  http.post('/api/me/house-invites/:id/accept', member, (c) => {
    const { player } = c.var.account;
    // The invitation is spent here, even if the outcome below is only PENDING.
    const { house, inviter } = settle(player, c.req.param('id'));
    // The staff has agreed by inviting; what a member asks for is still theirs to decide.
    const status = house.members.get(inviter) === 'MEMBER' ? 'PENDING' : 'ACTIVE';
    // Wren owns her house, so her invitation makes the player a member at once. One from Saffron,
    // a plain member there, gives PENDING and leaves the map as it was. The role that counts is
    // the one held at the time of accepting.
    if (status === 'ACTIVE') house.members.set(player, 'MEMBER');
    return c.json<AcceptInviteAnswer>({ status, houseId: house.id });
  });

  http.post('/api/me/house-invites/:id/decline', member, (c) => {
    settle(c.var.account.player, c.req.param('id'));
    return c.body(null, 204);
  });

  http.post('/api/groups/:id/invites', member, async (c) => {
    const { player } = c.var.account;
    const house = findHouse(c.req.param('id'));
    const friend = find(textOf((await bodyFields(c)).playerId));
    if (!house || !friend) throw new Refusal(404, 'There is no such house or player.');
    const role = house.members.get(player);
    // No role means that the sender is not in the house. Owners and officers may invite into any
    // house of theirs, plain members only into a public one.
    const mayInvite = role && (role !== 'MEMBER' || house.isPublic);
    if (!mayInvite || !areFriends(player, friend)) throw new Refusal(403, 'You may not invite this player.');
    // From here to the push nothing is awaited, so two requests at once can't both pass this
    // check. An await in between would open that gap.
    const isInvited = invites.some((open) => open.house === house && open.player === friend);
    if (isInvited || house.members.has(friend)) throw new Refusal(409, 'This player knows already.');
    // Counted after all the checks, so that refused requests don't use up the day's allowance, and
    // before the invitation goes out.
    pace.count(player.id);
    invite(house, player, friend);
    return c.body(null, 201);
  });
}
