/*
 * Tests screens from outside, through the service's HTTP calls and TV pages, and in places through
 * the display models: pairing, messages, previews, presets with time slots, and passes.
 * JuniperVale acts for the shop crooked-lantern, and other visitors stand for staff without rights
 * or for holders of passes. Tests move time by advancing the service's clock, not by waiting.
 * Where the state needed would take many calls, they change the shop or plant a tournament
 * directly.
 */
import { beforeEach, expect, test } from 'vitest';
import type { ScreenPass } from '#shared/api/screen-passes';
import { ScreensAnswer } from '#shared/api/screens';
import { renderDisplay } from '#shared/displays/draw/render-display';
import { normalizeDisplayModel } from '#shared/displays/model/display-model';
import { DAY_MS, HOUR_MS, MINUTE_MS, MONTH_NAMES, shortName, WEEKDAY_NAMES } from '#shared/lib/dates';
import { read } from '#shared/lib/reading';
import { clock } from '../../core/clock';
import { signInAs, startTestService } from '../../testing/visitors';
import { organizerOf } from '../../tournaments/testing/organizer';
import { tournamentBook } from '../../tournaments/tournament-book';
import { displayModels } from '../displays/display-models';
import { newEvent } from '../events/new-event';
import { shopBook } from '../shop-book';

const SCREENS = '/api/shops/crooked-lantern/screens';

let service: Awaited<ReturnType<typeof startTestService>>;
let juniper: ReturnType<typeof signInAs>;

// The tests advance the clock and change shops, so a service is started for each one, and the
// sign-in has to be repeated with it.
beforeEach(async () => {
  service = await startTestService();
  juniper = signInAs(service, 'JuniperVale');
});

/** Opens the TV page. `reload` returns the title of the same page: the pairing code, or later the screen's name. */
async function openTv() {
  const first = await fetch(`${service.origin}/tv`);
  // Takes the title up to an optional ' · ' and what follows it, so 'Window · Some shop' gives
  // 'Window'.
  const titleIn = (text: string) => /<title>(.*?)(?: · .*)?<\/title>/.exec(text)?.[1] ?? '';
  // `first.url` is the address after any redirects. Fetching it again, without a cookie, reloads
  // the page of the same TV.
  const page = async () => (await fetch(first.url)).text();
  return { code: titleIn(await first.text()), page, reload: async () => titleIn(await page()) };
}

test('a TV is paired by the code that it shows, once, and stays paired until it is disconnected', async () => {
  const tv = await openTv();
  // The spaces around the name check that it is trimmed: ' Window ' must come back as 'Window'.
  const pair = (code: string) =>
    juniper.call(`POST ${SCREENS}/pair`, { code, name: ' Window ', theme: 'cork', layout: 'B' });
  // A code in the right form that isn't the one on the TV.
  expect((await pair('ABC-DEF')).status).toBe(404);
  // Codes must be accepted in lower case too, as people type them by hand.
  const { status, body: screen } = await pair(tv.code.toLowerCase());
  expect([status, screen]).toMatchObject([201, { name: 'Window', theme: 'cork', online: true }]);
  // The first pairing used up the code, so the same one is now unknown.
  expect((await pair(tv.code)).status).toBe(404);
  expect(await tv.reload()).toBe('Window');
  expect(await tv.page()).toMatch(/sd-th-cork.*The Crooked Lantern/s);

  // Longer than the 30 seconds without a request after which isOnline reports a TV as offline. The
  // TV page isn't fetched in between.
  service.use(clock).advance(MINUTE_MS);
  const listed = (await juniper.call(`GET ${SCREENS}`)).body;
  // Equal input and output show that the answer fits the schema and that reading it drops or
  // changes nothing.
  expect(read(ScreensAnswer, listed).output).toEqual(listed);
  expect(listed.screens.at(-1)).toMatchObject({ id: screen.id, online: false });
  await juniper.call(`DELETE ${SCREENS}/${screen.id}`);
  // The page that showed the screen's name is back to a pairing code: three characters, a hyphen
  // and three more.
  expect(await tv.reload()).toMatch(/^\w{3}-\w{3}$/);
});

test('a TV that was switched off is recognised by its cookie, and no other TV is', async () => {
  const open = (cookie = '') => fetch(`${service.origin}/tv`, { headers: { Cookie: cookie } });
  const tv = await open();
  const [cookie] = tv.headers.getSetCookie();
  expect(cookie).toMatch(/; HttpOnly/);
  // Cuts off attributes such as HttpOnly and sends back just the name and value, as a browser
  // does. Arriving at the same address means that the TV was recognised.
  expect((await open(cookie?.split(';')[0])).url).toBe(tv.url);
  expect((await open()).url).not.toBe(tv.url);
});

test("a TV doesn't show a shop without opening hours as closed", async () => {
  const shop = service.use(shopBook).existing('crooked-lantern');
  // No entry for any day, which must be told apart from a day on which the shop is closed.
  shop.hours = {};
  expect(service.use(displayModels)(shop, null).shop).toMatchObject({ today: '', hours: [] });
});

test('a TV labels events of the next weeks with the weekday, and later ones with the month', () => {
  const shop = service.use(shopBook).existing('crooked-lantern');
  const now = service.use(clock).now().getTime();
  // The dates count from the service's clock, so the test doesn't depend on the day on which it
  // runs.
  shop.events = [20, 70].map((days) =>
    newEvent(shop, { title: 'Soup', startDate: new Date(now + days * DAY_MS).toISOString() }),
  );
  const [soon, later] = service.use(displayModels)(shop, null).events ?? [];
  // Builds the set of possible labels, because which weekday or month comes out depends on the
  // clock. Checking against the whole set is enough to tell a weekday label from a month label.
  const short = (names: readonly string[]) => names.map((_, index) => shortName(names, index).toUpperCase());
  expect(short(WEEKDAY_NAMES)).toContain(soon?.dw);
  expect(short(MONTH_NAMES)).toContain(later?.dw);
});

test('the events on a TV include tournaments at the shop', () => {
  const [id, title] = ['wick-doubles', 'Wick Doubles'];
  const at = { owner: 'juniper', shop: 'crooked-lantern', startsInHours: 5 } as const;
  // The shop has no event of its own for this tournament, so it can get into the list just through
  // the tournament book. The fee of 1250 cents must appear as $12.50.
  service.use(tournamentBook).plant({ id, name: title, ...at, preset: 'single_hero', feeCents: 1250 });
  const { events } = service.use(displayModels)(service.use(shopBook).existing(at.shop), null);
  expect(events).toContainEqual(expect.objectContaining({ title, price: '$12.50', game: 'DICE_THRONE' }));
});

test('a TV leaves out an event with a cancelled tournament, and at the end of a month also shows the next days', () => {
  const shop = service.use(shopBook).existing('crooked-lantern');
  const now = service.use(clock).now();
  // A Saturday in the fifth of six weeks in the calendar.
  service.use(clock).advance(Date.UTC(2027, 0, 30, 18) - now.getTime());
  // Both events are on Sunday 31 January, the day after the clock's new date, and they differ just
  // in their titles.
  shop.events = ['Soup', 'Cup'].map((title) => newEvent(shop, { title, startDate: '2027-01-31T20:00:00Z' }));
  const id = 'soup-cup';
  const cup = service
    .use(tournamentBook)
    .plant({ id, name: 'Cup', owner: 'juniper', startsInHours: 1, preset: 'single_hero' });
  // The tournament is planted without a shop and belongs to it through this link alone.
  cup.event = shop.events[1] ?? null;
  // Builds the model again at each call, so that it picks up the changed status.
  const shown = () => service.use(displayModels)(shop, null);
  // Checked before cancelling, to show that the event disappears because of the cancellation and
  // not for another reason.
  expect(shown().events).toHaveLength(2);
  cup.status = 'cancelled';
  expect(shown().events).toMatchObject([{ title: 'Soup' }]);
  const days = shown().month?.map(({ d }) => d) ?? [];
  // 35 days are five full weeks, and the equal size of the set shows that no date comes twice.
  expect([days.length, new Set(days).size]).toEqual([35, 35]);
  // The 31st is in the sixth week of January's calendar, so a grid of just the first five weeks
  // would miss it and the days after it.
  expect(days).toEqual(expect.arrayContaining(['2027-01-31', '2027-02-01', '2027-02-02']));
});

test('pairing codes expire, and the number of attempts is limited', async () => {
  const tv = await openTv();
  // The code must be out of date by now, so the attempts below fail although the TV did show it.
  service.use(clock).advance(11 * MINUTE_MS);
  const statuses: number[] = [];
  for (let count = 0; count < 11; count++) {
    const request = { code: tv.code, name: 'x', theme: 'neon', layout: 'A' };
    statuses.push((await juniper.call(`POST ${SCREENS}/pair`, request)).status);
  }
  // The first ten attempts are answered as an unknown code. The eleventh is stopped by the limit
  // on attempts, with a different status.
  expect(statuses).toEqual([...Array(10).fill(404), 429]);
  // The TV page replaces its expired code by a new one when it reloads.
  expect(await tv.reload()).not.toBe(tv.code);
});

test('when two TVs are paired at once and only one more is allowed, one is refused', async () => {
  const tvs = [await openTv(), await openTv()];
  const pair = ({ code }: (typeof tvs)[number]) =>
    juniper.call('POST /api/shops/crooked-lantern/screens/pair', { code, name: 'Last', theme: 'neon' });
  // Uses up a place first, so that exactly one is left for the two TVs below.
  await juniper.call(`POST ${SCREENS}/pair`, { code: (await openTv()).code, name: 'Last but one' });
  // Either request may win, so the statuses are sorted before comparing. If the limit were checked
  // before an await and the screen added after it, both could get 201.
  expect((await Promise.all(tvs.map(pair))).map(({ status }) => status).toSorted()).toEqual([201, 409]);
});

test('only staff who may manage screens can read and change them, and messages are short and expire', async () => {
  // Lou can sign in but lacks the right to manage this shop's screens, so reading is refused as
  // well as changing.
  const lou = signInAs(service, 'LastCallLou');
  expect((await lou.call(`GET ${SCREENS}`)).status).toBe(403);
  expect((await lou.call(`PATCH ${SCREENS}/counter`, { name: 'Mine' })).status).toBe(403);
  const say = async (message: object, screen = 'counter') =>
    (await juniper.call(`PUT ${SCREENS}/${screen}/message`, message)).status;
  const inHours = (hours: number) =>
    new Date(service.use(clock).now().getTime() + hours * HOUR_MS).toISOString();
  expect(await say({ text: 'x'.repeat(141) })).toBe(400);
  // An hour over the 24 that readMessage allows.
  expect(await say({ text: 'Back soon', expiresAt: inHours(25) })).toBe(400);
  expect(await say({ text: 'Back soon', expiresAt: inHours(1) })).toBe(200);
  // Its TV was disconnected and could never show the message.
  expect(await say({ text: 'Back soon' }, 'old-tv')).toBe(409);
  const preview = async () =>
    (await juniper.call('GET /api/shops/crooked-lantern/display-preview?screenId=counter')).body;
  expect((await preview()).message).toMatchObject({ text: 'Back soon' });
  // The message was to last one hour. Nobody deletes it: currentMessage leaves it out once its
  // time has passed.
  service.use(clock).advance(2 * HOUR_MS);
  expect((await preview()).message).toBeNull();
});

test("a preview shows the tournament that is on the screen, or else the screen's own design", async () => {
  const preview = async (query: string) => (await juniper.call(`GET /api/shops/${query}`)).body;
  const taken = await preview('ninth-pip/display-preview?screenId=main-hall');
  expect(taken.takeover).toMatchObject({
    mode: 'pairings',
    tournament: { name: 'Paper Crown Open', pairings: expect.any(Array) },
  });
  // The answer of the preview goes into the renderer as it is, so this also checks that the two
  // fit together.
  expect(renderDisplay(taken)).toContain('Paper Crown Open');
  const model = await preview('crooked-lantern/display-preview?screenId=front-window');
  const { month, shop, events, announcements } = normalizeDisplayModel(model);
  // Exactly one day of the calendar may be marked as today.
  expect(month?.filter(({ today }) => today)).toHaveLength(1);
  // Checks just that a logo and a QR code are there, not what they contain.
  expect([shop.logoUrl, shop.qr].map(Boolean)).toEqual([true, true]);
  expect(events.map(({ title }) => title)).not.toContain('Attic Sale');
  expect(announcements[0]).toMatchObject({ title: 'Lost: one red die', pinned: true });
});

test("the holder of a pass can use the screen until the pass ends, but can't replace a message of the staff", async () => {
  const marlo = signInAs(service, 'MarloTinderbox');
  const passes = async (): Promise<ScreenPass[]> =>
    (await juniper.call('GET /api/me/screen-passes')).body.passes;
  // Relies on the order of the sample data, where the pending pass comes before the active one.
  // The check that follows fails if that order changes.
  const [offered, active] = await passes();
  expect([active, offered]).toMatchObject([
    { status: 'active', viewerCan: { accept: false, takeover: true, message: true } },
    { status: 'pending', viewerCan: { accept: true, takeover: false } },
  ]);
  const answer = async (what: string) =>
    (await juniper.call(`POST /api/me/screen-passes/${offered?.id}/${what}`)).status;
  // The second answer comes too late, because an accepted pass is no longer pending.
  expect([await answer('accept'), await answer('decline')]).toEqual([204, 409]);

  // The takeover goes through the tournament's own route, which must accept the pass in place of a
  // staff role at the shop.
  const show = () =>
    juniper.call('POST /api/tournament/tournaments/velvet-pawn/screens', {
      screenIds: [active?.screenId],
      mode: 'standings',
    });
  const say = () => juniper.call(`PUT /api/me/screen-passes/${active?.id}/message`, { text: 'Round 2!' });
  // Both work while the pass is active. They run again below, once a staff message is up and once
  // the pass is over, and are then refused.
  expect([(await show()).status, (await say()).status]).toEqual([204, 200]);
  const screen = '/api/shops/late-bid/screens/auction-wall' as const;
  await marlo.call(`PUT ${screen}/message`, { text: 'Closing early' });
  // Marlo's message isn't marked viaPass, so screenToWriteOn turns the holder away even though the
  // pass is still active.
  expect((await say()).body.error).toBe('staff_message');

  // Past the end of the active pass, but not of the offered one, which is still listed in the last
  // check.
  service.use(clock).advance(7 * HOUR_MS);
  const [wall] = (await marlo.call('GET /api/shops/late-bid/screens')).body.screens;
  // Nobody revoked the pass: its end alone takes the tournament off. The screen had no takeover
  // before, so nothing comes back in its place.
  expect(wall.takeover).toBeNull();
  expect((await show()).status).toBe(403);
  expect(await passes()).toMatchObject([{ id: offered?.id }]);
});

test("a time slot changes the screen's look, and falls back to its own design when its preset is deleted", async () => {
  // Differs from the slot's own look below in theme and layout, so the test can tell which of the
  // two is shown.
  const look = { theme: 'cork', layout: 'B', blocks: { store_hours: { enabled: false, max: 99 } } };
  const PRESETS = '/api/shops/crooked-lantern/display-presets';
  const { body: preset } = await juniper.call(`POST ${PRESETS}`, { name: ' Weekend ', ...look });
  expect(preset).toMatchObject({ name: 'Weekend', blocks: { store_hours: { enabled: false } } });
  const add = async (given: object) => {
    // The slot runs from minute 0 to 1440, which is 24 × 60, so the time of day on the clock
    // doesn't matter. Its own look, light and A, is what it falls back to without a preset.
    const slot = { days: 127, startMin: 0, endMin: 1440, theme: 'light', layout: 'A', ...given };
    return (await juniper.call(`POST ${SCREENS}/counter/schedules`, slot)).status;
  };
  // An end equal to the start would make an empty slot.
  expect(await add({ endMin: 0 })).toBe(400);
  expect(await add({ presetId: 'gone' })).toBe(400);
  expect(await add({ presetId: preset.id })).toBe(201);
  const shown = async () =>
    (await juniper.call('GET /api/shops/crooked-lantern/display-preview?screenId=counter')).body.view;
  // While the preset exists, its look wins over the one stored in the slot.
  expect(await shown()).toMatchObject({ theme: 'cork', layout: 'B' });
  await juniper.call(`DELETE ${PRESETS}/${preset.id}`);
  // The slot is still there and in force, now with the look that it was created with.
  expect(await shown()).toMatchObject({ theme: 'light', layout: 'A' });
  const [slot] = (await juniper.call(`GET ${SCREENS}/counter/schedules`)).body.schedules;
  await juniper.call(`DELETE ${SCREENS}/counter/schedules/${slot.id}`);
  // Without the slot, the screen's own theme returns, which differs from both looks used above.
  expect(await shown()).toMatchObject({ theme: 'marquee' });
});

test('a shop can give up to two passes for a screen, and revoking one removes what its holder showed', async () => {
  const PASSES = `${SCREENS}/counter/passes`;
  const hollis = signInAs(service, 'WardenHollis');
  const idOf = async (name: string) =>
    (await juniper.call(`GET /api/players/search?q=${name}`)).body[0].id as string;
  const at = (hours: number) => new Date(service.use(clock).now().getTime() + hours * HOUR_MS).toISOString();
  // Returns 201 or the error text, so that one comparison covers success and refusal. The pass
  // starts at the current time and can be used as soon as it is accepted.
  const give = async (granteeId: string, hours = 2) => {
    const grant = { granteeId, startsAt: at(0), endsAt: at(hours), powers: { message: true } };
    const { status, body } = await juniper.call(`POST ${PASSES}`, grant);
    return status === 201 ? status : body.error;
  };
  expect(await give(await idOf('JuniperVale'))).toBe('cannot_grant_self');
  expect(await give(await idOf('MarloTinderbox'))).toBe('grantee_is_staff');
  // 15 × 24 hours are 15 days, one more than allowed.
  expect(await give(await idOf('WardenHollis'), 15 * 24)).toMatch(/at most 14 days/);
  expect(await give(await idOf('WardenHollis'))).toBe(201);
  expect(await give(await idOf('Otto'))).toBe(201);
  // Neither pass has been accepted yet, but pending ones already count, so the third is refused.
  expect(await give(await idOf('Otto'))).toBe('pass_cap_reached');

  const [pass] = (await hollis.call('GET /api/me/screen-passes')).body.passes;
  // Without this the pass would stay pending and the message below would be refused.
  await hollis.call(`POST /api/me/screen-passes/${pass.id}/accept`);
  // Clears the screen first, because a message of the staff would block the holder's.
  await juniper.call(`DELETE ${SCREENS}/counter/message`);
  await hollis.call(`PUT /api/me/screen-passes/${pass.id}/message`, { text: 'Table 4!' });
  const message = async () =>
    (await juniper.call(`GET ${SCREENS}`)).body.screens.find(({ id }: { id: string }) => id === 'counter')
      .message;
  expect(await message()).toMatchObject({ text: 'Table 4!', viaPass: true });
  await juniper.call(`DELETE ${PASSES}/${pass.id}`);
  // Revoking must remove the holder's message at once, although the pass had time left.
  expect(await message()).toBeNull();
  const { passes, history } = (await juniper.call(`GET ${PASSES}`)).body;
  // Otto's pending pass is the one still current. The revoked one is kept in the history.
  expect([passes.length, history[0].status]).toEqual([1, 'revoked']);
  // Having held a pass gives no right to see the passes that the shop has given.
  expect((await hollis.call(`GET ${PASSES}`)).status).toBe(403);
});

test('when a pass ends, the screen shows what the staff had chosen before', async () => {
  const PASSES = `${SCREENS}/counter/passes`;
  const seed = { name: 'Wick', owner: 'juniper', shop: 'crooked-lantern', startsInHours: 4 } as const;
  // Hollis is a host of the tournament but not on the shop's staff, so control of the screen has
  // to come from the pass.
  service.use(tournamentBook).plant({ id: 'wick', ...seed, staff: { hollis: 'host' } });
  const cup = '/api/tournament/tournaments/wick/screens' as const;
  const hollis = signInAs(service, 'WardenHollis');
  const show = ({ call }: typeof hollis, mode: string) =>
    call(`POST ${cup}`, { screenIds: ['counter'], mode });
  const counter = async () =>
    (await juniper.call(`GET ${SCREENS}`)).body.screens.find(({ id }: { id: string }) => id === 'counter');
  const give = async () => {
    const [startsAt, endsAt] = [0, 2].map((hours) =>
      new Date(service.use(clock).now().getTime() + hours * HOUR_MS).toISOString(),
    );
    const grant = { granteeId: hollis.player.id, startsAt, endsAt, powers: { takeover: true } };
    const { id } = (await juniper.call(`POST ${PASSES}`, grant)).body;
    await hollis.call(`POST /api/me/screen-passes/${id}/accept`);
    return id;
  };
  // The staff's own choice, in a mode that Hollis doesn't use below. It is what must come back
  // both times.
  expect((await show(juniper, 'pairings')).status).toBe(204);
  const revoked = await give();
  // Shows two modes in a row under one pass. The second must not count the first as what was there
  // before, or revoking would bring back 'standings' instead of 'pairings'.
  for (const mode of ['standings', 'bracket']) expect((await show(hollis, mode)).status).toBe(204);
  const [pass] = (await hollis.call('GET /api/me/screen-passes')).body.passes;
  expect(pass).toMatchObject({ shownTournamentId: 'wick' });
  await juniper.call(`DELETE ${PASSES}/${revoked}`);
  expect((await counter()).takeover).toMatchObject({ mode: 'pairings' });

  // The second pass isn't revoked but runs out, so this covers the other way in which a pass can
  // end.
  await give();
  await show(hollis, 'standings');
  // An hour past the end of the two-hour pass.
  service.use(clock).advance(3 * HOUR_MS);
  expect((await counter()).takeover).toMatchObject({ mode: 'pairings' });
});

test('after a tournament the screen shows the final standings for half an hour, then its own design', async () => {
  const id = 'last-lantern';
  const seed = { name: 'Last Lantern', owner: 'juniper', shop: 'crooked-lantern', startsInHours: 0 } as const;
  // With a single Swiss round, the tournament is over as soon as that round has been played.
  service.use(tournamentBook).plant({ id, ...seed, guests: 2 }).format.swissRounds = 1;
  const host = organizerOf(service, 'JuniperVale', id);
  // The screen is set to pairings, yet the check below expects standings: the end of the
  // tournament changes what is shown without another call.
  await host.send('POST screens', { screenIds: ['counter'], mode: 'pairings' });
  await host.send('POST next-round');
  await host.playRound(() => true);
  const { status, standings } = await host.record();
  const shown = async () =>
    (await juniper.call('GET /api/shops/crooked-lantern/display-preview?screenId=counter')).body.takeover;
  expect(status).toBe('complete');
  // The empty object accepts any second row, but the array must have exactly two, one for each
  // guest.
  expect(await shown()).toMatchObject({
    mode: 'standings',
    tournament: { roundLabel: 'Complete', timer: null, standings: [{ name: standings[0]?.name }, {}] },
  });
  // One minute more than the half hour for which the final standings stay.
  service.use(clock).advance(31 * MINUTE_MS);
  expect(await shown()).toBeNull();
});
