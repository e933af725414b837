/*
 * Handles invitations to Houses from sending to answering. They are stored on the House, so a
 * player's own list is gathered by going through all Houses. Accepting either admits the player or
 * files a join request, while declining only marks the invitation. Staff can list and withdraw
 * open ones, and a returned function answers for companions. Removing or adding an invitation
 * gives the House a new array, so read `house.invites` afresh after a change.
 */
import type { AcceptInviteAnswer, HouseInvitesAnswer } from '#shared/api/house-invites';
import type { PendingInvitesAnswer } from '#shared/api/houses';
import type { PlayerRecord } from '#shared/api/players';
import { shareToken } from '#shared/chat/message-tokens';
import { needsInviteCode } from '#shared/houses/join-action';
import { DAY_MS } from '#shared/lib/dates';
import { textOf } from '#shared/lib/texts';
import { sessions } from '../accounts/sessions';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { players, summaryOf } from '../players/players';
import { rootNamespace } from '../realtime/root-namespace';
import { conversations } from '../social/conversations/conversations';
import { friends } from '../social/friends';
import { admit, type House, type HouseInvite, isAskedIn, isOpen, mayDo, ownerOf } from './house';
import { houseBook } from './house-book';
import { newInvite } from './seed-houses';

/** Invitations of players to Houses. */
export function houseInvites({ http, use }: Ground) {
  const { now } = use(clock);
  const { member, verified } = use(sessions);
  const { find: findPlayer } = use(players);
  const { areFriends } = use(friends);
  const { tell } = use(conversations);
  const { all: allHouses, find: findHouse, houseFor } = use(houseBook);
  const { io } = use(rootNamespace);
  // Counted by the inviting player over all Houses together, not for each House.
  const pace = attemptLimit(now, { most: 20, withinMs: DAY_MS });

  /** The player's unanswered invitations, including expired ones. */
  const invitesOf = (player: PlayerRecord) =>
    allHouses().flatMap((house) =>
      house.invites
        .filter((invite) => invite.player === player && !invite.isDeclined)
        .map((invite) => ({ house, invite })),
    );

  // Compares by identity, so it needs the very object from the House's list and not a copy.
  function drop(house: House, gone: HouseInvite): void {
    house.invites = house.invites.filter((invite) => invite !== gone);
  }

  /** The invitation that the player answers. Refuses expired ones and deletes them. */
  function answered(player: PlayerRecord, id: string) {
    // `invitesOf` leaves out declined invitations, so answering one again ends in 404, as does the
    // id of an invitation to somebody else.
    const found = invitesOf(player).find(({ invite }) => invite.id === id);
    if (!found) throw new Refusal(404, 'Nobody has invited you.');
    if (isOpen(found.invite, now())) return found;
    // Deleted before the refusal, so a second attempt gets 404 instead of 410.
    drop(found.house, found.invite);
    throw new Refusal(410, 'This was too long ago.');
  }

  http.get('/api/me/house-invites', member, (c) =>
    c.json<HouseInvitesAnswer>({
      invites: invitesOf(c.var.account.player).map(({ house, invite: { id, inviter, expiresAt } }) => ({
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
    }),
  );

  // Serves both the call of a player and `welcomeEverybody`. It throws through `answered` when the
  // invitation is unknown or expired, and then nobody is admitted.
  function accept(player: PlayerRecord, id: string): AcceptInviteAnswer {
    const { house, invite } = answered(player, id);
    // An ordinary member's invitation becomes a join request, unless the House is open to everybody.
    const isOpenToAll = house.joinPolicy === 'OPEN' && !needsInviteCode(house);
    // Must be worked out before `drop`, because `isAskedIn` gets only the House and the player and
    // needs the invitation to be there still. In a private House with the policy `OPEN`, an
    // ordinary member's invitation makes this false, and the player has to wait as `PENDING`.
    const isAgreed = isOpenToAll || isAskedIn(house, player, now());
    drop(house, invite);
    if (isAgreed) admit(house, player, now());
    else house.requests.set(player, now());
    return { status: isAgreed ? 'ACTIVE' : 'PENDING', houseId: house.id };
  }

  http.post('/api/me/house-invites/:id/accept', verified, (c) =>
    c.json<AcceptInviteAnswer>(accept(c.var.account.player, c.req.param('id'))),
  );

  http.post('/api/me/house-invites/:id/decline', member, (c) => {
    // Marked instead of dropped, because the check for a new invitation looks for this entry until
    // it expires.
    answered(c.var.account.player, c.req.param('id')).invite.isDeclined = true;
    return c.body(null, 204);
  });

  http.get('/api/groups/:id/invites', member, (c) => {
    const { invites } = houseFor(c.req.param('id'), c.var.account.player, 'members.approve');
    return c.json<PendingInvitesAnswer>({
      invites: invites
        .filter((invite) => isOpen(invite, now()))
        .map(({ id, player, inviter, expiresAt }) => ({
          id,
          invitee: summaryOf(player),
          inviter: { displayName: inviter.displayName },
          expiresAt: expiresAt.toISOString(),
        })),
    });
  });

  http.delete('/api/groups/:id/invites/:inviteId', member, (c) => {
    const { id, inviteId } = c.req.param();
    const house = houseFor(id, c.var.account.player, 'members.approve');
    // An invitation that is no longer open gets the same 404 as an unknown id.
    const invite = house.invites.find((one) => one.id === inviteId && isOpen(one, now()));
    if (!invite) throw new Refusal(404, 'This invitation is gone.');
    drop(house, invite);
    return c.body(null, 204);
  });

  http.post('/api/groups/:id/invites', member, async (c) => {
    const { player } = c.var.account;
    // `find` gives null where `houseFor` would throw, so an unknown House and an unknown player
    // share one answer below.
    const house = findHouse(c.req.param('id'));
    const invited = findPlayer(textOf((await bodyFields(c)).playerId));
    if (!house || !invited) throw new Refusal(404, 'There is no such House or player.');
    const isStaff = mayDo(house, player, 'members.approve');
    // Staff may invite to any House of theirs, but ordinary members only to a public one.
    const mayInvite = mayDo(house, player, 'members.invite') && (isStaff || house.visibility === 'PUBLIC');
    const isFriend = areFriends(player, invited);
    // The staff needn't be friends with the player. A ban from the House holds against everybody's
    // invitation, including the staff's.
    if (!mayInvite || (!isStaff && !isFriend) || house.bans.has(invited)) {
      throw new Refusal(403, 'You may not invite this player.');
    }
    // After declining, a player can't be invited to this House again until the invitation would have expired.
    const isKnown = house.invites.some((invite) => invite.player === invited && invite.expiresAt > now());
    if (isKnown || house.members.has(invited)) throw new Refusal(409, 'This player knows already.');
    // Comes after the checks, so refused calls don't use up any of the 20 invitations a day.
    pace.count(player.id);
    // Send the message first: it is refused when the inviting player is muted, and then there must be no invitation.
    if (isFriend) tell(player, invited, shareToken('house', house.id));

    // An entry for this player that got past the check above has expired, so it is replaced. The
    // player then has just one invitation to this House.
    house.invites = [
      ...house.invites.filter((late) => late.player !== invited),
      newInvite({ inviter: player, player: invited }, now()),
    ];
    // Sent once the invitation is stored, so a client that reloads its list on this event finds it
    // there.
    io.to(invited.id).emit('house:invite', { house: { name: house.name } });
    return c.body(null, 201);
  });

  return {
    /** Accepts all invitations to the player, and all requests to join a House that the player owns. For companions. */
    welcomeEverybody(player: PlayerRecord): void {
      // `invitesOf` builds an array of its own, so `accept` can drop invitations during the loop.
      // Expired ones are skipped, because `accept` would throw for them and end the loop early.
      for (const { invite } of invitesOf(player)) if (isOpen(invite, now())) accept(player, invite.id);
      for (const house of allHouses()) {
        if (ownerOf(house) !== player) continue;
        // A Map allows entries to be deleted while its keys are walked, so `admit` may clear the
        // request it has just answered.
        for (const asking of house.requests.keys()) admit(house, asking, now());
      }
    },
  };
}
