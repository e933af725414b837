/*
 * Tests the shop routes from outside: several signed-in players send requests to a test service,
 * and the answers are compared with its sample data. Every test starts a service of its own, so
 * changes made in one don't reach the next. Most tests pit players of different rank against each
 * other: in the Crooked Lantern, Marlo is the primary owner, Juniper a manager, Lou an assistant,
 * and Newt doesn't work there.
 */
import { beforeEach, expect, test } from 'vitest';
import { OrganizerHubRecord } from '#shared/api/organizer-hub';
import { ShopRecord, type StaffRow } from '#shared/api/shops';
import type { StoreSummary } from '#shared/api/store-summary';
import { read } from '#shared/lib/reading';
import { outbox } from '../core/outbox';
import { caller, signInAs, startTestService } from '../testing/visitors';
import { tournamentBook } from '../tournaments/tournament-book';

const LANTERN = '/api/shops/crooked-lantern';

type Visitor = ReturnType<typeof signInAs>;
/**
 * Assigned anew before each test. Helpers outside the tests must read these variables when called,
 * not when defined.
 */
let service: Awaited<ReturnType<typeof startTestService>>;
let marlo: Visitor;
let juniper: Visitor;
let lou: Visitor;
let newt: Visitor;

beforeEach(async () => {
  service = await startTestService();
  marlo = signInAs(service, 'MarloTinderbox');
  juniper = signInAs(service, 'JuniperVale');
  lou = signInAs(service, 'LastCallLou');
  newt = signInAs(service, 'NewtAtDawn');
});

test('players get the shops where they work, and separately the ones that wait for approval', async () => {
  const { shops } = (await juniper.call('GET /api/me/shops')).body;
  expect(shops).toMatchObject([
    { id: 'crooked-lantern', role: 'MANAGER', screens: { total: 6, offline: 2 } },
    { id: 'ninth-pip', role: 'OWNER' },
    { id: 'badger-and-bishop', role: 'ASSISTANT' },
  ]);
  // Newt's shops that wait for approval or were rejected appear under `pending`, not under
  // `shops`.
  expect((await newt.call('GET /api/me/shops')).body).toMatchObject({
    shops: [],
    pending: [{ status: 'PENDING' }, { status: 'REJECTED' }],
  });
});

test('visitors and staff get the same details of a shop, and staff also their permissions', async () => {
  const visitor = await caller(service)(`GET ${LANTERN}`);
  // The answer has to equal what reading it with its own schema returns, so the route and the
  // declared record can't drift apart.
  expect(read(ShopRecord, visitor.body).output).toEqual(visitor.body);
  expect(visitor.body).toMatchObject({ viewerRole: null, viewerCan: [], favoriteCount: 5 });
  const { body } = await lou.call(`GET ${LANTERN}`);
  expect(body).toMatchObject({ viewerRole: 'ASSISTANT', viewerIsPrimaryOwner: false });
  expect(body.viewerCan).toContain('event.edit');
  expect(body.viewerCan).not.toContain('shop.edit');
  // This shop isn't public: its staff member Newt gets it, while Lou, who works elsewhere, gets
  // 404.
  const pending = await Promise.all([newt, lou].map(({ call }) => call('GET /api/shops/newts-nook')));
  expect(pending.map(({ status }) => status)).toEqual([200, 404]);
});

test("only staff with the permission can change the shop's details, and invalid ones are refused", async () => {
  // Gives a bare 200 on success and otherwise the status with the error, so that one comparison
  // covers both.
  const change = async (visitor: Visitor, changes: object) => {
    const { status, body } = await visitor.call(`PATCH ${LANTERN}`, changes);
    return status === 200 ? 200 : [status, body.error];
  };
  expect(await change(juniper, { phone: '312-555-0100', hours: null })).toBe(200);
  expect(await change(lou, { phone: '0' })).toEqual([403, expect.any(String)]);
  // Juniper may edit the shop, as the first change shows, but the email is reserved for the role
  // OWNER.
  expect(await change(juniper, { email: 'me@example.com' })).toEqual([403, expect.any(String)]);
  expect(await change(juniper, { name: ' ' })).toEqual([400, 'Shop name is required']);
  // Opening and closing at the same time is invalid.
  const hours = { mon: [{ open: '10:00', close: '10:00' }] };
  expect(await change(marlo, { hours })).toEqual([400, expect.stringContaining('open and close')]);
  // Juniper's phone number was saved and her null for the hours reads back as an empty object.
  // Marlo's refused Monday left no trace.
  expect((await marlo.call(`GET ${LANTERN}`)).body).toMatchObject({ phone: '312-555-0100', hours: {} });
});

/**
 * Asks as Marlo, whose access to the staff list doesn't depend on the changes under test.
 */
const staffRow = async (playerId: string) =>
  (await marlo.call(`GET ${LANTERN}/staff`)).body.find((row: StaffRow) => row.playerId === playerId);

test("a new role resets a member's individual permissions", async () => {
  const path = `${LANTERN}/staff/${lou.player.id}` as const;
  // First gives Lou a permission on top of the assistant's defaults, so that there is something to
  // reset.
  await marlo.call(`PATCH ${path}`, { grants: { add: ['screens.manage'], remove: [] } });
  expect((await lou.call(`GET ${LANTERN}`)).body.viewerCan).toContain('screens.manage');
  // Sends the role without grants. Because it differs from ASSISTANT, the added permission must
  // vanish.
  await marlo.call(`PATCH ${path}`, { role: 'MANAGER' });
  expect(await staffRow(lou.player.id)).toMatchObject({
    role: 'MANAGER',
    permissions: { add: [], remove: [] },
  });
});

test("staff can't change members of the same rank, grant permissions that they lack, or hire themselves", async () => {
  const status = async (
    visitor: Visitor,
    request: `${'POST' | 'PATCH' | 'DELETE'} /${string}`,
    body?: object,
  ) => (await visitor.call(request, body)).status;
  const staff = `${LANTERN}/staff` as const;
  expect(await status(juniper, `PATCH ${staff}/${marlo.player.id}`, { role: 'ASSISTANT' })).toBe(403);
  // Juniper outranks Lou but can't raise him to her own rank.
  expect(await status(juniper, `PATCH ${staff}/${lou.player.id}`, { role: 'MANAGER' })).toBe(403);
  expect(await status(lou, `POST ${staff}`, { playerId: newt.player.id, role: 'ASSISTANT' })).toBe(403);
  expect(await status(newt, `POST ${staff}`, { playerId: newt.player.id, role: 'OWNER' })).toBe(403);
  // Expects 403, not the 404 for choosing oneself: the missing right is noticed before the heir is
  // looked at.
  expect(await status(juniper, `POST ${LANTERN}/transfer`, { playerId: juniper.player.id })).toBe(403);
  // Marlo takes `event.create` from Juniper. She then can't take it from Lou either, since a
  // permission that she lacks is not hers to change in any direction.
  const grants = { add: [], remove: ['event.create'] };
  await marlo.call(`PATCH ${staff}/${juniper.player.id}`, { grants });
  const given = { grants: { add: [], remove: ['event.create'] } };
  expect(await status(juniper, `PATCH ${staff}/${lou.player.id}`, given)).toBe(403);
});

test('an invited player has no access before accepting', async () => {
  const staff = `${LANTERN}/staff` as const;
  const invite = () => juniper.call(`POST ${staff}`, { playerId: newt.player.id, role: 'ASSISTANT' });
  // The calls run one after the other: the first invites, the second meets the open invitation and
  // gets 409.
  expect([(await invite()).status, (await invite()).status]).toEqual([201, 409]);
  // The entry exists in the staff by now, but an open invitation grants no rights.
  expect((await newt.call(`GET ${staff}`)).status).toBe(403);
  const { invites } = (await newt.call('GET /api/me/shop-invites')).body;
  // The second invitation comes from the sample data.
  expect(invites).toMatchObject([
    { shopId: 'crooked-lantern', invitedBy: 'JuniperVale' },
    { shopId: 'fennel-and-fifth' },
  ]);
  await newt.call('POST /api/me/shop-invites/crooked-lantern/accept');
  expect((await newt.call(`GET ${staff}`)).status).toBe(200);
  // An assistant can't manage staff, so this succeeds only because Newt removes himself.
  await newt.call(`DELETE ${staff}/${newt.player.id}`);
  expect((await newt.call(`GET ${staff}`)).status).toBe(403);
});

test('after transferring a shop its previous owner still has the role of an owner', async () => {
  await marlo.call(`POST ${LANTERN}/transfer`, { playerId: juniper.player.id });
  expect(await staffRow(juniper.player.id)).toMatchObject({ role: 'OWNER', isPrimary: true });
  expect(await staffRow(marlo.player.id)).toMatchObject({ role: 'OWNER', isPrimary: false });
});

test('the overview lists only tasks that the viewer may do', async () => {
  const summary = async ({ call }: Visitor, shop: string): Promise<StoreSummary> =>
    (await call(`GET /api/shops/${shop}/hub-summary`)).body;
  // `toEqual` also fails on additional tasks. Zeros stand for tasks that Marlo may do but that
  // aren't waiting.
  expect((await summary(marlo, 'crooked-lantern')).needs).toEqual({
    venueRequests: 0,
    playersPaying: 0,
    offlineScreens: 2,
    storeTerms: { changed: false },
  });
  // For Lou the tasks are absent altogether, not reported as zero.
  expect((await summary(lou, 'crooked-lantern')).needs).toEqual({});
  expect((await newt.call(`GET ${LANTERN}/hub-summary`)).status).toBe(403);
  const { tournaments } = await summary(juniper, 'ninth-pip');
  expect(tournaments[0]).toMatchObject({ id: 'paper-crown-open', tag: 'approved', round: 3, onScreens: 1 });
});

test("a player who can read a shop's e-mail can claim it, once", async () => {
  const claim = '/api/shops/dusty-meeple/claim' as const;
  // The claim's answer names the address, which is then used to find the mail in the outbox.
  const { email } = (await newt.call(`POST ${claim}`)).body;
  const [mail] = service.use(outbox).sentTo(email);
  const code = /\d{6}/.exec(mail?.text ?? '')?.[0];
  const verify = async (visitor: Visitor, text?: string) =>
    (await visitor.call(`POST ${claim}/verify`, { code: text })).status;
  // Order matters here. Lou fails with the right code because it belongs to Newt's claim, Newt's
  // wrong guess doesn't void the code, and the last call then succeeds.
  expect([await verify(lou, code), await verify(newt, '1'), await verify(newt, code)]).toEqual([
    400, 400, 204,
  ]);
  // Newt is now on the staff, so the shop can't be claimed again.
  expect((await lou.call(`POST ${claim}`)).status).toBe(409);
  expect((await newt.call('GET /api/shops/dusty-meeple')).body.viewerIsPrimaryOwner).toBe(true);
});

test("the organizers' hub shows everything that a player organizes, and invitations to help", async () => {
  const hub = async ({ call }: Visitor): Promise<OrganizerHubRecord> => {
    const { body } = await call('GET /api/organizer/hub');
    // Checks the answer against its schema on every call, so each later reading of the hub is
    // covered too.
    expect(read(OrganizerHubRecord, body).output).toEqual(body);
    return body;
  };
  const { shops, tournaments, events, invites, activity, stats } = await hub(juniper);
  expect(shops.map(({ role }) => role)).toEqual(['MANAGER', 'OWNER', 'ASSISTANT']);
  expect(tournaments[0]?.status).toBe('active');
  const running = { owner: 'juniper', rounds: 1, guests: 4 } as const;
  const { plant } = service.use(tournamentBook);
  // Started a quarter of an hour ago (-0.25 hours) and has to lead the list.
  plant({ ...running, id: 'today', name: 'Today', startsInHours: -0.25 });
  // Starts right now and belongs to one of Juniper's shops, yet as a demo it must not take the
  // first place.
  plant({ ...running, id: 'demo', name: 'Demo', startsInHours: 0, isDemo: true, shop: 'ninth-pip' });
  expect((await hub(juniper)).tournaments[0]?.id).toBe('today');
  const starts = events.map(({ startDate }) => startDate);
  // `toSorted` returns a copy, so the original order is compared with the sorted one.
  expect(starts).toEqual(starts.toSorted());
  expect(invites).toMatchObject([{ tournamentId: 'lantern-cup', role: 'host' }]);
  expect(new Set(activity.map(({ kind }) => kind))).toContain('registrations_pending');
  expect(stats.pendingApprovals).toBeGreaterThan(0);

  // Taken from the first reading of the hub, before the two tournaments were planted.
  const cup = service.use(tournamentBook).existing(tournaments[0]?.id ?? '');
  // Withdrawing every approval must raise the number of pending ones.
  for (const entrant of cup.entrants) entrant.isApproved = false;
  const approvals = async () => (await hub(juniper)).stats.pendingApprovals;
  expect(await approvals()).toBeGreaterThan(stats.pendingApprovals ?? 0);
  // Cancelling the tournament brings the number back to its first value, so its unapproved
  // entrants no longer count, and the planted tournaments add none.
  cup.status = 'cancelled';
  expect(await approvals()).toBe(stats.pendingApprovals);

  const hollis = signInAs(service, 'WardenHollis');
  expect(await hub(hollis)).toMatchObject({ roles: { shop: false, tournament: true, admin: true } });
  // Newt holds an invitation to a shop's staff but organizes no tournament, so that role is false
  // and the list empty.
  expect(await hub(newt)).toMatchObject({ roles: { tournament: false, admin: false }, tournaments: [] });
});
