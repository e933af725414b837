/*
 * Tests Houses from the outside, through the routes of a service started anew for each test. Three
 * signed-in players take the parts of founder, member and outsider, and the checks look at status
 * codes and at what each of them gets to see. Most steps build on the ones before, so their order
 * within a test matters.
 */
import { expect, test } from 'vitest';
import { HOUR_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import { signInAs, startTestService } from '../testing/visitors';

const MISSES = '/api/groups/critical-misses';

async function visitors() {
  const service = await startTestService();
  const [juniper, marlo, hollis] = ['JuniperVale', 'MarloTinderbox', 'WardenHollis'].map((name) =>
    signInAs(service, name),
  );
  // Destructuring an array may give undefined as far as the types know; this check narrows all
  // three.
  if (!juniper || !marlo || !hollis) throw new Error('Three players must be signed in');
  return { service, juniper, marlo, hollis };
}

type Visitor = Awaited<ReturnType<typeof visitors>>['juniper'];

/**
 * Founds a House as the given player, who becomes its owner, and returns its record. Fields in
 * given replace the defaults.
 */
const found = async ({ call }: Visitor, given: object = {}) =>
  (await call('POST /api/groups', { name: 'The Long Shots', tag: 'lng', games: ['MTG'], ...given })).body;

test('a House is only found by players who may see it, and hides its internals from others', async () => {
  const { juniper, marlo } = await visitors();
  const mine = await found(marlo, { joinPolicy: 'OPEN', recruiting: true });
  expect(mine).toMatchObject({ tag: 'LNG', viewerRole: 'OWNER', memberCount: 1, code: expect.any(String) });

  const search = async (query: string) => (await juniper.call(`GET /api/groups?${query}`)).body;
  expect(await search('q=long+sh')).toMatchObject([{ id: mine.id }]);
  // The tag matches but the House plays MTG, so this shows that filters must all apply.
  expect(await search('q=LNG&games=LORCANA')).toEqual([]);
  // The limit cuts the rows to one, while total still counts every match.
  expect(await search('sort=newest&recruiting=1&limit=1&paged=1')).toMatchObject({
    rows: [{ id: mine.id }],
    total: 3,
  });
  // Marlo is no member of this private House, so the search leaves it out. Opening it directly, as
  // below, still works but shows less.
  expect((await marlo.call('GET /api/groups?q=critical')).body).toEqual([]);

  const { body: outside } = await marlo.call(`GET ${MISSES}`);
  expect(outside).toMatchObject({ memberCount: 4, viewerStatus: null, viewerCan: [], pending: [] });
  for (const secret of ['roster', 'code']) expect(outside).not.toHaveProperty(secret);
  for (const part of ['announcements', 'events', 'invites', 'bans']) {
    expect((await marlo.call(`GET ${MISSES}/${part}`)).status).toBe(403);
  }
  expect((await marlo.call('GET /api/feeds/house/critical-misses/posts')).status).toBe(403);
});

// An undefined status means that joining was refused, since the error answer has no such field.
// The last row shows that a correct code gets a player past the invitation of a private House, but
// not past the approval.
test.each([
  [{ joinPolicy: 'OPEN' }, false, 'ACTIVE'],
  [{ joinPolicy: 'REQUEST' }, false, 'PENDING'],
  [{ joinPolicy: 'INVITE' }, false, undefined],
  [{ joinPolicy: 'INVITE' }, true, 'ACTIVE'],
  [{ joinPolicy: 'OPEN', visibility: 'PRIVATE' }, false, undefined],
  [{ joinPolicy: 'REQUEST', visibility: 'PRIVATE' }, true, 'PENDING'],
])('joining a House with %j, with the invite code: %s, results in %s', async (policy, hasCode, status) => {
  const { juniper, marlo } = await visitors();
  const { id, code } = await found(juniper, policy);
  // Sent in lower case to show that the case of a code doesn't matter.
  const joined = await marlo.call(`POST /api/groups/${id}/join`, hasCode ? { code: code.toLowerCase() } : {});
  expect(joined.body.status).toBe(status);
});

test('staff can only change members below their own rank, and only grant permissions that they hold', async () => {
  const { juniper, marlo, hollis } = await visitors();
  const { id } = await found(juniper, { joinPolicy: 'OPEN' });
  for (const { call } of [marlo, hollis]) await call(`POST /api/groups/${id}/join`);
  const change = async ({ call }: Visitor, { player }: Visitor, body: object) =>
    (await call(`PATCH /api/groups/${id}/members/${player.id}`, body)).status;
  const seenBy = async ({ call }: Visitor) => (await call(`GET /api/groups/${id}`)).body;

  // Both have just joined as ordinary members, and Marlo lacks the permission to kick.
  expect(await change(marlo, hollis, { action: 'kick' })).toBe(403);
  // Marlo gets the right to change roles but loses feed.pin, which sets up the refused grant
  // further down.
  const grants = { add: ['members.promote'], remove: ['feed.pin'] };
  expect(await change(juniper, marlo, { action: 'role', role: 'OFFICER', grants })).toBe(204);
  expect((await seenBy(marlo)).viewerAssignableRoles).toEqual(['EVENT_ORGANIZER', 'MEMBER']);
  expect((await seenBy(marlo)).viewerCan).not.toContain('feed.pin');

  const organizer = { action: 'role', role: 'EVENT_ORGANIZER' };
  // Marlo can't pass on feed.pin without holding it. The same change with members.ban, which Marlo
  // does hold, goes through.
  expect(await change(marlo, hollis, { ...organizer, grants: { add: ['feed.pin'], remove: [] } })).toBe(403);
  expect(await change(marlo, hollis, { ...organizer, grants: { add: ['members.ban'], remove: [] } })).toBe(
    204,
  );
  expect(await change(marlo, juniper, { action: 'ban' })).toBe(403);
  // Hollis now holds members.ban, so it is the lower rank that stops this, not a missing
  // permission.
  expect(await change(hollis, marlo, { action: 'ban' })).toBe(403);
  // The new role comes without grants, so the extra members.ban is gone and only the default of a
  // MEMBER is left.
  expect(await change(marlo, hollis, { action: 'role', role: 'MEMBER' })).toBe(204);
  expect((await seenBy(hollis)).viewerCan).toEqual(['members.invite']);

  expect(await change(marlo, hollis, { action: 'ban' })).toBe(204);
  expect((await seenBy(hollis)).viewerStatus).toBe('BANNED');
  // The House is OPEN, but a ban goes before the join policy.
  expect((await hollis.call(`POST /api/groups/${id}/join`)).status).toBe(403);

  expect((await juniper.call(`DELETE /api/groups/${id}/members/me`)).status).toBe(409);
  // Marlo was the only moderator, so there is room for Juniper to become one after the transfer.
  await juniper.call(`POST /api/groups/${id}/transfer`, { playerId: marlo.player.id });
  expect(await seenBy(marlo)).toMatchObject({ ownerId: marlo.player.id, viewerRole: 'OWNER' });
  expect(await seenBy(juniper)).toMatchObject({ viewerRole: 'OFFICER' });
  expect((await marlo.call(`DELETE /api/groups/${id}`)).status).toBe(204);
  expect((await juniper.call(`GET /api/groups/${id}`)).status).toBe(404);
});

test('only members who may approve join requests are notified of them', async () => {
  const { juniper, marlo, hollis } = await visitors();
  // Open at first so that Marlo becomes a member at once; after the change of policy, Hollis has
  // to wait as a request.
  const { id } = await found(juniper, { joinPolicy: 'OPEN' });
  await marlo.call(`POST /api/groups/${id}/join`);
  await juniper.call(`PATCH /api/groups/${id}`, { joinPolicy: 'REQUEST' });
  await hollis.call(`POST /api/groups/${id}/join`);
  const heardBy = async ({ call }: Visitor) => {
    const { body: mine } = await call('GET /api/groups/mine');
    const { activity } = (await call('GET /api/organizer/hub')).body;
    // Looks in two places: the count in the player's list of Houses and the activity in the
    // organizer hub.
    return [
      mine.find((house: { id: string }) => house.id === id).pendingCount,
      activity.some(({ kind }: { kind: string }) => kind === 'house_request'),
    ];
  };
  expect(await heardBy(juniper)).toEqual([1, true]);
  expect(await heardBy(marlo)).toEqual([0, false]);
});

test('members can register for an event until it is full or over', async () => {
  const { service, juniper, marlo } = await visitors();
  const { id } = await found(juniper, { joinPolicy: 'OPEN' });
  await marlo.call(`POST /api/groups/${id}/join`);
  // The test moves the service's own clock, so it needn't wait for the event to pass.
  const { now, advance } = service.use(clock);
  const startsAt = new Date(now().getTime() + HOUR_MS).toISOString();
  const plan = ({ call }: Visitor, body: object) =>
    call(`POST /api/groups/${id}/events`, { name: 'Late dice', startsAt, ...body });
  const eventsOf = async ({ call }: Visitor) => (await call(`GET /api/groups/${id}/events`)).body.events;

  expect((await plan(marlo, {})).status).toBe(403);
  // An end equal to the start is refused; an event must last some time.
  expect((await plan(juniper, { endsAt: startsAt })).status).toBe(400);
  expect((await plan(juniper, { startsAt: 'soon' })).status).toBe(400);
  const { event } = (await plan(juniper, { maxPlayers: 1 })).body;
  const seat = `/api/groups/${id}/events/${event.id}/register` as const;
  expect((await marlo.call(`POST ${seat}`)).status).toBe(204);
  // Marlo has the only place, so even the owner is turned away.
  expect((await juniper.call(`POST ${seat}`)).status).toBe(409);
  expect(await eventsOf(marlo)).toMatchObject([{ registrationCount: 1, isRegistered: true, maxPlayers: 1 }]);
  // Null lifts the limit, whereas leaving the field out would keep it.
  await juniper.call(`PATCH /api/groups/${id}/events/${event.id}`, { maxPlayers: null });
  await marlo.call(`DELETE ${seat}`);
  expect(await eventsOf(juniper)).toMatchObject([{ registrationCount: 0, maxPlayers: null, startsAt }]);
  // The event starts after 1 hour and has no end, so it is assumed to last 4 and is over after 5.
  // At 12 hours it is gone from the list.
  advance(12 * HOUR_MS);
  expect(await eventsOf(juniper)).toEqual([]);
});
