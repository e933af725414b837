/*
 * Follows House invitations through one running service with its sample players and Houses. The
 * steps build on each other, since memberships, invitations and settings from earlier calls decide
 * later answers, so their order matters. Most steps go over HTTP, but a few reach into the house
 * book or move the clock to set up a case.
 */
import { expect, test } from 'vitest';
import { DAY_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import { signInAs, startTestService } from '../testing/visitors';
import { houseBook } from './house-book';
import { newInvite } from './seed-houses';

test('members may invite their friends, and an invitation by the staff lets a player in at once', async () => {
  const service = await startTestService();
  const juniper = signInAs(service, 'JuniperVale');
  const marlo = signInAs(service, 'MarloTinderbox');
  const hollis = signInAs(service, 'WardenHollis');
  const invites = async ({ call }: typeof juniper) => (await call('GET /api/me/house-invites')).body.invites;
  const invite = async (from: typeof juniper, houseId: string, to: typeof juniper) =>
    (await from.call(`POST /api/groups/${houseId}/invites`, { playerId: to.player.id })).status;
  const accept = async ({ call }: typeof juniper, id: string) =>
    (await call(`POST /api/me/house-invites/${id}/accept`)).body;

  // The sample data holds a single invitation for this player, as the empty list after accepting
  // shows.
  const [fromWren] = await invites(juniper);
  // The id of somebody else's invitation is no use, because it is looked up only among the
  // caller's own.
  expect(await accept(marlo, fromWren.id)).toHaveProperty('error');
  expect(await accept(juniper, fromWren.id)).toEqual({ status: 'ACTIVE', houseId: 'double-sleeved' });
  expect(await invites(juniper)).toEqual([]);

  // Staff may invite anybody, members only their friends.
  expect(await invite(juniper, 'critical-misses', hollis)).toBe(201);
  expect(await invite(juniper, 'double-sleeved', hollis)).toBe(403);
  // Marlo isn't a member of this House, as the 201 further down shows, and so may not invite even
  // a friend.
  expect(await invite(marlo, 'critical-misses', juniper)).toBe(403);
  // A 409 instead of a 403 means that the friendship was enough here, but Marlo is in this House
  // or invited already.
  expect(await invite(juniper, 'double-sleeved', marlo)).toBe(409);
  expect(await invite(juniper, 'critical-misses', marlo)).toBe(201);
  expect(await invite(juniper, 'critical-misses', marlo)).toBe(409);

  const [waiting] = (await juniper.call('GET /api/groups/critical-misses/invites')).body.invites.filter(
    ({ invitee }: { invitee: { id: string } }) => invitee.id === hollis.player.id,
  );
  // Withdrawing also clears the way for the second invitation to the same player below, which
  // would get 409 otherwise.
  await juniper.call(`DELETE /api/groups/critical-misses/invites/${waiting.id}`);
  expect(await invites(hollis)).toEqual([]);

  // A player whom the staff has invited can also join with the normal button, without the code.
  await juniper.call('PATCH /api/groups/critical-misses', { joinPolicy: 'INVITE' });
  const join = async ({ call }: typeof juniper) =>
    (await call('POST /api/groups/critical-misses/join')).status;
  expect(await join(hollis)).toBe(403);
  expect(await invite(juniper, 'critical-misses', hollis)).toBe(201);
  expect(await join(hollis)).toBe(200);
  expect(await invites(hollis)).toEqual([]);

  // An invitation by an ordinary member isn't enough once the House has become private.
  const visitor = signInAs(service, 'BasilCopperpot');
  const house = service.use(houseBook).existing('critical-misses');
  // Changed on the record itself. In a private House an ordinary member can't send invitations any
  // more, so the next step adds one by hand, as if it dated from before.
  Object.assign(house, { joinPolicy: 'OPEN', visibility: 'PRIVATE' });
  house.invites.push(
    newInvite({ inviter: signInAs(service, 'LastCallLou').player, player: visitor.player }, new Date()),
  );
  expect(await accept(visitor, (await invites(visitor))[0].id)).toMatchObject({ status: 'PENDING' });

  // Marlo's invitation has expired by then. The list still shows it, and only the attempt to
  // accept it is refused.
  service.use(clock).advance(8 * DAY_MS);
  const [late] = await invites(marlo);
  expect((await marlo.call(`POST /api/me/house-invites/${late.id}/accept`)).status).toBe(410);
});
