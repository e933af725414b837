/*
 * Runs the staff calls against a started service, mostly over HTTP as an administrator, a
 * moderator and a player, and checks who may do what and what follows from it elsewhere. Where no
 * call can set up a state or show it, the tests reach into the service's own books through use().
 * They rely on the sample data for reports, shops, reviews and tournaments, so changes to that
 * data can break them.
 */
import type { Socket } from 'socket.io-client';
import { beforeEach, expect, test } from 'vitest';
import type { BillingReport } from '#shared/api/admin-billing';
import { encodeBundle } from '#shared/evidence/bundle';
import { sha256Hex } from '#shared/evidence/crypto';
import { DAY_MS } from '#shared/lib/dates';
import { bans } from '../accounts/bans';
import { houseBook } from '../houses/house-book';
import { newInvite } from '../houses/seed-houses';
import { matchBook } from '../matches/match-book';
import { playedMatch } from '../matches/testing/played-matches';
import { players } from '../players/players';
import type { LocalService } from '../service';
import { shopBook } from '../shops/shop-book';
import { lookingForGroup } from '../social/looking-for-group';
import { caller, connect, next, signInAs, startTestService } from '../testing/visitors';
import { tournamentBook } from '../tournaments/tournament-book';

let service: LocalService;
/**
 * Assigned anew before each test, so tests must read it inside their bodies and not while the file
 * loads.
 */
let users: Record<'admin' | 'moderator' | 'user', ReturnType<typeof signInAs>>;

// Each test gets its own service, because they ban players, change roles and delete shops that
// other tests need.
beforeEach(async () => {
  service = await startTestService();
  users = {
    admin: signInAs(service, 'WardenHollis'),
    moderator: signInAs(service, 'BasilCopperpot'),
    user: signInAs(service, 'JuniperVale'),
  };
});

/** Calls that moderators may make, too; all others are for administrators only. */
const FOR_MODERATORS = [
  'GET /api/admin/mute-reviews',
  'POST /api/admin/mute-reviews/:id/approve',
  'POST /api/admin/mute-reviews/:id/dismiss',
  'GET /api/admin/players',
  'POST /api/admin/players/:id/ban',
  'DELETE /api/admin/players/:id/ban',
  'GET /api/admin/reports',
  'PATCH /api/admin/reports/:id',
  'GET /api/admin/reports/:id/chat-context',
  'GET /api/admin/support',
  'POST /api/admin/support/:id/status',
];

test("every admin call refuses players, and moderators where it isn't for them", async () => {
  // Takes the routes from the service itself, so a new admin call is covered without being listed
  // here. If it is open to moderators, though, it must be added to the list above.
  const routes = service
    .use(({ http }) => http.routes)
    .filter(({ path }) => path.startsWith('/api/admin/'))
    .map(({ method, path }) => `${method} ${path}` as `GET /${string}`);
  // Catches entries in the list that no longer match a route, which the loop below would never
  // notice.
  expect(routes).toEqual(expect.arrayContaining(FOR_MODERATORS));
  // The same route can be registered with several handlers, and the set keeps it from being tried
  // more than once.
  for (const route of new Set(routes)) {
    // Open means that the caller got past the role check. The paths are sent with a literal ":id"
    // and an empty body, so a 400, 404 or 409 is expected and counts as open.
    const isOpen = async (call: ReturnType<typeof caller>) => {
      const { status } = await call(route, route.startsWith('GET') ? undefined : {});
      return ![401, 403].includes(status);
    };
    expect(await isOpen(caller(service)), `${route}, signed out`).toBe(false);
    expect(await isOpen(users.user.call), `${route}, as a player`).toBe(false);
    // Compares with the list in both directions: a call that is missing there must refuse
    // moderators, and one that is there must let them in.
    expect(await isOpen(users.moderator.call), `${route}, as a moderator`).toBe(
      FOR_MODERATORS.includes(route),
    );
    expect(await isOpen(users.admin.call), `${route}, as an administrator`).toBe(true);
  }
});

/**
 * The given fields come last, so a test can replace the default reason.
 */
const ban = (who: keyof typeof users, player: { id: string }, given: object) =>
  users[who].call(`POST /api/admin/players/${player.id}/ban`, { reason: 'Loaded dice', ...given });

test("a muted player is notified and can't chat until the mute is lifted", async () => {
  const { player, token, call } = users.user;
  const page: Socket = await connect(service, token);
  // Starts to listen before the ban is sent, since the notice could otherwise arrive unheard.
  const notice = next(page, 'chat:muted');
  // One hour ahead. The notice must carry exactly this text, so the expiry has to survive being
  // parsed and formatted again.
  const until = new Date(Date.now() + 3_600_000).toISOString();
  expect((await ban('moderator', player, { scope: 'CHAT', expiresAt: until })).status).toBe(204);
  expect(await notice).toEqual({ until });

  // Takes a conversation that the sample data already gives this player.
  const [{ id: conversationId }] = (await call('GET /api/conversations')).body;
  // Waits for the server's acknowledgement, so a refusal shows up as a value and not as silence.
  const send = () => page.emitWithAck('chat:group:send', { conversationId, text: 'Hello' });
  expect(await send()).toMatchObject({ ok: false, code: 'MUTED' });
  // Posts go over HTTP and chat over the socket; the mute has to stop both.
  const post = () => call('POST /api/feeds/topic/general/posts', { title: 'Hello', body: 'Anybody here?' });
  expect((await post()).body.code).toBe('MUTED');

  await users.moderator.call(`DELETE /api/admin/players/${player.id}/ban?scope=CHAT`);
  // The same socket and conversation as before, so only the lifted mute can explain the different
  // answer.
  expect(await send()).toEqual({ ok: true });
});

test('muting the reported player takes the report off the pending list', async () => {
  const listed = async (status: string) =>
    (await users.moderator.call(`GET /api/admin/reports?status=${status}`)).body.reports;
  // Any pending report will do; the first one supplies both the report and the player to mute.
  const [{ id, reported }] = await listed('PENDING');
  expect((await ban('moderator', reported, { scope: 'CHAT' })).status).toBe(204);
  expect((await listed('PENDING')).map((one: { id: string }) => one.id)).not.toContain(id);
  // Looks for the report under its new status too, because vanishing from the pending list could
  // also mean that it was lost.
  const actioned = (await listed('ACTIONED')).find((one: { id: string }) => one.id === id);
  expect(actioned).toBeDefined();
  // A second mute is refused instead of replacing the first.
  const again = await ban('moderator', reported, { scope: 'CHAT' });
  expect(again).toMatchObject({ status: 409, body: { error: 'This player is already muted.' } });
});

test('approving a review never shortens an existing mute', async () => {
  const { reviews } = (await users.moderator.call('GET /api/admin/mute-reviews')).body;
  const [week] = reviews;
  const player = { id: week.playerId };
  // No expiry is given, so this mute has no end and any limited one would be shorter.
  await ban('moderator', player, { scope: 'CHAT' });
  const approval = await users.moderator.call(`POST /api/admin/mute-reviews/${week.id}/approve`);
  expect(approval.status).toBe(409);
  const { reviews: left } = (await users.moderator.call('GET /api/admin/mute-reviews')).body;
  // The refused approval must leave the review pending, and still first in the list.
  expect(left[0]).toMatchObject({ id: week.id, status: 'PENDING' });
  const { body } = await users.moderator.call(`GET /api/admin/players?q=${week.displayName}`);
  // A null expiry shows that the endless mute is still the one in force. The array must match in
  // length, so no second ban was added.
  expect(body[0].bans).toMatchObject([{ scope: 'CHAT', expiresAt: null }]);
});

test('an account ban ends all sessions of the player, who can sign in again once it is lifted', async () => {
  const { player, call, account } = users.user;
  // Signs in as a new visitor each time, so the result doesn't depend on the session that the ban
  // ends.
  const login = async () => {
    const given = { username: account.username, password: 'roll-for-initiative' };
    return (await caller(service)('POST /api/auth/login', given)).status;
  };
  // Moderators may mute but not ban from the account, and the refusal is a 409 like the other role
  // refusals in the player calls.
  expect((await ban('moderator', player, { scope: 'ACCOUNT' })).status).toBe(409);
  // An expiry in the past is refused, so it leaves neither a ban nor a log entry behind.
  expect((await ban('admin', player, { scope: 'ACCOUNT', expiresAt: '2020-01-01' })).status).toBe(400);
  expect((await ban('admin', player, { scope: 'ACCOUNT' })).status).toBe(204);
  // The old session is refused with 401, while a new sign-in below gets 403 because the ban itself
  // stands in the way.
  expect((await call('GET /api/auth/me')).status).toBe(401);
  expect(await login()).toBe(403);
  await users.admin.call(`DELETE /api/admin/players/${player.id}/ban?scope=ACCOUNT`);
  expect(await login()).toBe(200);

  const { logs } = (await users.admin.call('GET /api/admin/logs')).body;
  // Newest first, and exactly two entries: the refused attempts above must not be logged.
  expect(logs.map(({ action }: { action: string }) => action)).toEqual(['player_unbanned', 'player_banned']);
  expect(logs[1]).toMatchObject({ admin: { displayName: 'WardenHollis' }, targetId: player.id });

  // Sample players have no account, but can have listings in the group finder.
  const { thistle } = service.use(players).cast;
  // Makes sure that there is a listing to lose, or the last check would prove nothing.
  expect(service.use(lookingForGroup).isLookingFor(thistle)).toBe(true);
  expect((await ban('admin', thistle, { scope: 'ACCOUNT' })).status).toBe(204);
  expect(service.use(lookingForGroup).isLookingFor(thistle)).toBe(false);
});

test("staff can't act on their equals or change their own role, and moderators see no e-mail addresses", async () => {
  const { admin, moderator } = users;
  // Each acts on their own player here, which is also a target of the same role.
  expect((await ban('moderator', moderator.player, { scope: 'CHAT' })).status).toBe(409);
  expect((await ban('admin', admin.player, { scope: 'CHAT' })).status).toBe(409);
  // The call is always made by the administrator; the argument is the one whose role changes.
  const promote = ({ player }: typeof admin) =>
    admin.call(`PATCH /api/admin/players/${player.id}/role`, { role: 'admin' });
  // The administrator has this role already, yet the call is refused, because nobody may change
  // their own.
  expect((await promote(admin)).status).toBe(409);

  const find = async ({ call }: typeof admin, q: string) =>
    (await call(`GET /api/admin/players?q=${q}`)).body;
  expect(await find(admin, 'junipervale@example')).toMatchObject([{ email: 'junipervale@example.com' }]);
  // The same query that finds the player for an administrator finds nobody here, so a moderator
  // can't even learn that an address exists.
  expect(await find(moderator, 'junipervale@example')).toEqual([]);
  expect(await find(moderator, 'JuniperVale')).toMatchObject([{ email: null }]);

  expect((await promote(moderator)).status).toBe(204);
  // Uses the session from before the promotion: the new role counts at once, without another
  // sign-in.
  expect(await find(moderator, 'junipervale@example')).toHaveLength(1);
});

test('a contested shop passes to the reporter with its tournaments, and deleting a shop leaves no references to it', async () => {
  const { admin } = users;
  const { reports } = (await admin.call('GET /api/admin/shop-reports?status=PENDING')).body;
  const contest = reports.find(({ reason }: { reason: string }) => reason === 'ownership_contest');
  const transfer = () => admin.call(`POST /api/admin/shop-reports/${contest.id}/transfer-owner`);
  const reporter = service.use(players).existing(contest.reporter.id);
  // Keeps the scope as a literal type, which a plain object would widen to string.
  const ban = { scope: 'ACCOUNT', reason: '', expiresAt: null } as const;
  // Goes straight into the book, past the ban call, which would refuse the empty reason.
  service.use(bans).add(reporter, ban);
  // A banned player can't become the owner. The refusal must leave the report open, as the same
  // transfer succeeds once the ban is lifted.
  expect((await transfer()).status).toBe(409);
  service.use(bans).lift(reporter, ban.scope);
  expect(await transfer()).toMatchObject({
    status: 200,
    body: { tournamentsReassigned: expect.any(Number) },
  });
  // The first transfer resolved the report, so repeating it is refused.
  expect((await transfer()).status).toBe(409);
  const { staff } = service.use(shopBook).existing(contest.shop.id);
  // The array must match in length, so this also proves that the former owner has left the staff.
  expect(staff).toMatchObject([{ isPrimary: true, player: { displayName: contest.reporter.displayName } }]);

  const { existing } = service.use(tournamentBook);
  // Fetched before the shop is deleted, since afterwards there is no shop to ask for its
  // tournaments.
  const [hosted] = service.use(tournamentBook).hostedAt(service.use(shopBook).existing('crooked-lantern'));
  expect((await admin.call('DELETE /api/admin/shops/crooked-lantern')).status).toBe(204);
  // The tournament itself survives, and both of its links to the shop are gone.
  expect(existing(hosted?.id ?? '')).toMatchObject({ host: null, event: null });
  expect((await admin.call('GET /api/shops/crooked-lantern')).status).toBe(404);
});

test('closing a report deletes its evidence', async () => {
  const { user, moderator, admin } = users;
  const other = signInAs(service, 'MarloTinderbox');
  const game = 'b4a1c9de-0000-4000-8000-000000000001';
  // The match is put into the book directly, with both players in it, so that the report has a
  // game to refer to.
  service.use(matchBook).add(playedMatch(game, [user.player, other.player]));
  const given = { reportedId: other.player.id, reason: 'cheating', gameId: game };
  const { id, evidenceRequestId } = (await user.call('POST /api/reports', given)).body;

  const bundle = encodeBundle(game, []);
  // One chunk carries the whole bundle: index 0 of 1, with the size and hash of exactly these
  // bytes.
  const query = `index=0&count=1&size=${bundle.length}&sha256=${await sha256Hex(bundle)}`;
  const form = new FormData();
  form.set('chunk', new Blob([bundle]), 'chunk');
  await user.call(`POST /api/evidence-requests/${evidenceRequestId}/upload-chunk?${query}`, form);
  const { requests } = (await admin.call(`GET /api/admin/reports/${id}/context`)).body;
  // Only the reporter's side has uploaded something, so the reported player's side must not be
  // listed.
  expect(requests).toEqual([{ side: 'reporter', evidenceId: evidenceRequestId }]);
  const download = () => admin.call(`GET /api/admin/evidence/${evidenceRequestId}`);
  // The download works before the report is closed, which ties the 404 below to the closing.
  expect((await download()).status).toBe(200);

  const close = () => moderator.call(`PATCH /api/admin/reports/${id}`, { status: 'RESOLVED' });
  // The two calls run one after the other, and the second finds the report closed already.
  expect([(await close()).status, (await close()).status]).toEqual([204, 409]);
  expect((await download()).status).toBe(404);
  // The reported player's device must not be asked any longer for evidence that nobody needs.
  expect((await other.call('GET /api/evidence-requests/pending')).body).toEqual([]);
});

test('houses, shops and tournaments of a banned player can be given to another player', async () => {
  const { player } = users.user;
  // The account ban is what leaves this player's possessions without an active owner.
  await ban('admin', player, { scope: 'ACCOUNT' });
  const orphans = async () => (await users.admin.call('GET /api/admin/orphans')).body.orphans;
  const found = await orphans();
  // Requires at least one of each kind, so the loop below covers all three ways of handing
  // something over.
  expect(new Set(found.map(({ kind }: { kind: string }) => kind))).toEqual(
    new Set(['house', 'shop', 'tournament']),
  );
  const heir = signInAs(service, 'MarloTinderbox');
  const house = service.use(houseBook).of(player)[0];
  // An open invite and a ban would both contradict the heir's new place in the house, so the
  // handover has to remove them.
  house?.invites.push(newInvite({ inviter: player, player: heir.player }, new Date()));
  house?.bans.set(heir.player, new Date());
  // Remembered before the handover, to show below that the former owner becomes a plain member
  // without losing the date they joined.
  const joinedAt = house?.members.get(player)?.joinedAt;
  for (const { kind, id } of found) {
    const given = await users.admin.call(`POST /api/admin/ownership/${kind}/${id}`, {
      playerId: heir.player.id,
    });
    expect(given.status).toBe(204);
  }
  expect(await orphans()).toEqual([]);
  // If there were no house, the left side would be undefined and not an empty list, so the
  // optional chaining can't hide that.
  expect(house?.invites.filter((invite) => invite.player === heir.player)).toEqual([]);
  expect(house?.bans.has(heir.player)).toBe(false);
  expect(house?.members.get(player)).toMatchObject({ role: 'MEMBER', joinedAt });
});

test('a demo is built for a shop, played by its creator and removed when it ends', async () => {
  const { call } = users.moderator;
  const [shop] = (await call('GET /api/tournament/demo/shops?q=ninth')).body;
  const build = { shopId: shop.id, size: 8, preset: 'teams_2v2', gameType: 'DICE_THRONE', staffSeat: true };
  // These paths don't start with /api/admin/, so the test of all admin calls doesn't cover them
  // and the refusal is checked here.
  expect((await users.user.call('POST /api/tournament/demo/build', build)).status).toBe(403);
  const { id } = (await call('POST /api/tournament/demo/build', build)).body;
  // Exactly one demo is listed, which also shows that the refused attempt built nothing.
  expect((await call('GET /api/tournament/demo/mine')).body).toMatchObject([{ id, size: 8 }]);
  // Any success status will do; the point is that the creator may run the demo.
  expect((await call(`POST /api/tournament/tournaments/${id}/next-round`, {})).status).toBeLessThan(300);
  expect((await call(`DELETE /api/tournament/tournaments/${id}`)).status).toBe(204);
  expect((await call('GET /api/tournament/demo/mine')).body).toEqual([]);
});

test('the format of a demo can be saved again for every game', async () => {
  const { call } = users.moderator;
  const [shop] = (await call('GET /api/tournament/demo/shops?q=ninth')).body;
  const build = { shopId: shop.id, size: 8, preset: 'b3b1_bo3_league', gameType: 'MTG' };
  const { id } = (await call('POST /api/tournament/demo/build', build)).body;
  const path = `/api/tournament/tournaments/${id}` as const;
  const { formatConfigV2 } = (await call(`GET ${path}`)).body;
  // Sends back the format just as the service gave it, so whatever the builder stores must also
  // pass the checks for saving.
  expect(await call(`PUT ${path}/format`, formatConfigV2)).toMatchObject({ status: 204 });
  await call(`DELETE ${path}`);
});

test('announcements of administrators are on the home page until they expire', async () => {
  const { call } = users.admin;
  // Time zero lies in the past, so the announcement is expired from the start.
  const post = { kind: 'ANNOUNCEMENT', title: 'Snow', body: '', expiresAt: new Date(0).toISOString() };
  const titles = async () =>
    (await call('GET /api/feed')).body.announcements.map(({ title }: { title: string }) => title);
  const { id } = (await call('POST /api/admin/feed', post)).body;
  expect(await titles()).not.toContain('Snow');
  // Null takes the expiry away, and the same announcement then appears without being posted again.
  await call(`PATCH /api/admin/feed/${id}`, { ...post, expiresAt: null });
  expect(await titles()).toContain('Snow');
  expect((await call('PUT /api/news', { items: [{ title: '' }] })).status).toBe(400);
  const news = [{ title: 'Told' }, { title: 'Not yet', published: false }];
  await call('PUT /api/news', { items: news });
  // The administrator gets the unpublished item too, while the signed-out visitor below gets only
  // the published one.
  expect((await call('GET /api/news')).body).toMatchObject(news);
  expect((await caller(service)('GET /api/news')).body).toMatchObject([{ title: 'Told' }]);
});

test('the billing report lists exactly the shops with paid entries', async () => {
  // Cuts the dates to year and month, such as 2023-03. No month is longer than 31 days, so the
  // three are always different, though one in between can be skipped: 31 days before 1 March 2023
  // is 29 January.
  const months = [0, 31, 62].map((days) => new Date(Date.now() - days * DAY_MS).toISOString().slice(0, 7));
  const reports = await Promise.all(
    months.map((month) => users.admin.call(`GET /api/admin/billing/report?month=${month}`)),
  );
  const rows: BillingReport['byShop'] = reports.flatMap(({ body }) => body.byShop);
  // Without any rows the check for empty ones would pass for nothing.
  expect(rows).not.toEqual([]);
  // The name is set aside because it is never empty; a row counts as empty if all its other
  // figures are zero or missing.
  const isEmpty = ({ shopName: _, ...figures }: (typeof rows)[number]) =>
    Object.values(figures).every((figure) => !figure);
  expect(rows.filter(isEmpty)).toEqual([]);
});

test("the billing report keeps a deleted shop's payments and debts", async () => {
  const { admin } = users;
  // Looks at an earlier month, so the report is about payments made before the shop is deleted.
  const month = new Date(Date.now() - 31 * DAY_MS).toISOString().slice(0, 7);
  const report = async () => (await admin.call(`GET /api/admin/billing/report?month=${month}`)).body;
  const { totals, byShop, invoices, blockedShops } = await report();
  const open = blockedShops.map(({ shopName }: { shopName: string }) => shopName);
  // Picks a shop that the report lists as blocked, so there is a debt that the deletion could
  // lose.
  const debtor = service.use(shopBook).shops.find(({ name }) => open.includes(name));
  expect((await admin.call(`DELETE /api/admin/shops/${debtor?.id}`)).status).toBe(204);
  // Compares with the parts read before the deletion, so names and sums must not depend on the
  // shop still being in the book.
  expect(await report()).toMatchObject({ totals, byShop, invoices, blockedShops });
});
