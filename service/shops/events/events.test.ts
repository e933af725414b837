/*
 * Exercises a shop's events through requests to a test service that is started anew for each test.
 * Marlo and Lou act as staff of the shop, while Newt is a player without rights there. The tests
 * follow events from draft to publication, sign-up, linked tournament and removal, and also cover
 * search, paging, refusals and a change of time zone. Some tests change the service's stored
 * records directly to set up a state, then check what the requests answer.
 */
import { beforeEach, expect, test } from 'vitest';
import {
  EventRecord,
  EventSearchAnswer,
  PublicEventDetail,
  type RegistrationRow,
} from '#shared/api/shop-events';
import { parsePrizeLines } from '#shared/events/event-texts';
import { DAY_MS } from '#shared/lib/dates';
import { type Read, read, type Schema } from '#shared/lib/reading';
import { utcToZonedWall, zonedWallToUtc } from '#shared/times/wall-times';
import { DEFAULT_SHOP_TIMEZONE, resolveEventTimeZone, shopTimeZone } from '#shared/times/zones';
import { clock } from '../../core/clock';
import { caller, signInAs, startTestService } from '../../testing/visitors';
import { tournamentBook } from '../../tournaments/tournament-book';
import { memberOf } from '../shop';
import { shopBook } from '../shop-book';
import { newEvent } from './new-event';

const LANTERN = '/api/shops/crooked-lantern';
/**
 * Without "as const" the template would have the type string, and the literal path would be lost
 * to the request types of the visitors' calls.
 */
const EVENTS = `${LANTERN}/events` as const;
const LESSON = `${EVENTS}/teach-me-tuesday` as const;

type Visitor = ReturnType<typeof signInAs>;
let service: Awaited<ReturnType<typeof startTestService>>;
let marlo: Visitor;
let lou: Visitor;
let newt: Visitor;

// Tests change shops, sign-ups and rights, so each one gets its own service. The visitors are
// bound to that service and have to be signed in again.
beforeEach(async () => {
  service = await startTestService();
  marlo = signInAs(service, 'MarloTinderbox');
  lou = signInAs(service, 'LastCallLou');
  newt = signInAs(service, 'NewtAtDawn');
});

/** The body, after a check that the client's schema reads it without loss. */
function whole<S extends Schema>(schema: S, { body }: { body: unknown }): Read<S> {
  // A field that the schema drops or converts makes the output differ from the body, so the
  // comparison fails when the service and the client's schema drift apart.
  const { output } = read(schema, body);
  expect(output).toEqual(body);
  return output as Read<S>;
}

/** A valid request for an event tomorrow at 19:00, local time of the shop. */
function draft(fields: object = {}) {
  // Taken from the service's clock, since that is the clock the service judges "past" and "to
  // come" by.
  const inADay = new Date(service.use(clock).now().getTime() + 24 * 60 * 60 * 1000);
  // The day is worked out in the shop's zone, because late in the evening there the UTC date is
  // already one ahead.
  const day = utcToZonedWall(inADay, DEFAULT_SHOP_TIMEZONE)?.date;
  return {
    title: 'Chess, slowly',
    games: ['Dice Throne'],
    startLocal: `${day}T19:00`,
    endLocal: `${day}T23:00`,
    ...fields,
  };
}

test('published events are found by everybody, sorted by distance or date, with the number of those left out', async () => {
  const visit = caller(service);
  const search = async (query: string) => whole(EventSearchAnswer, await visit(`GET /api/events?${query}`));
  const all = await search('sort=date');
  // Attic Sale has to be missing from the list here and answer 404 when asked for directly below.
  expect(all.events.map(({ title }) => title)).not.toContain('Attic Sale');
  const near = await search('lat=41.9&lng=-87.7&radius=50&pageSize=2');
  expect(near).toMatchObject({ pageSize: 2, excludedNoCoords: 1 });
  expect(near.events).toHaveLength(2);
  // An event without a distance counts as 99 and fails the check, so a missing value can't pass as
  // near.
  expect(near.events.every(({ distance }) => (distance ?? 99) < 50)).toBe(true);
  // Several events can share a city, so the cities are collected in a set. An empty set means that
  // the search found nothing near that zip code.
  const citiesNear = async (zip: string) =>
    new Set((await search(`zip=${zip}&sort=date`)).events.map(({ shop }) => shop.city));
  expect([await citiesNear('60614'), await citiesNear('10001')]).toEqual([new Set(['Chicago']), new Set()]);
  // A latitude of 0 is a real coordinate but falsy in JavaScript. It must arrive as 0 and not be
  // dropped as missing.
  expect((await search('game=Riftbound')).events).toMatchObject([
    { id: 'harbor-draft', shop: { latitude: 0 } },
  ]);

  const detail = whole(PublicEventDetail, await visit('GET /api/events/lantern-cup'));
  expect(detail).toMatchObject({
    me: null,
    event: { capacity: 32, tournament: { id: 'lantern-cup', cap: 32 } },
  });
  expect((await visit('GET /api/events/attic-sale')).status).toBe(404);
  // Calendar files end their lines with CRLF, and the ampersand of the title must appear as it is,
  // not as an HTML entity.
  const file = await visit(`GET ${LANTERN}/events.ics?eventId=soup-and-sealed`);
  expect(file.body).toContain('SUMMARY:Soup & Sealed\r\n');
});

test('sign-ups for a full event go to the waiting list and move up when a seat becomes free', async () => {
  const juniper = signInAs(service, 'JuniperVale');
  const sign = (visitor: Visitor) => visitor.call(`POST ${LESSON}/register`, { displayName: 'Me' });
  // The elements are awaited from left to right: the first sign-up joins the waiting list, and the
  // second by the same player is refused as a conflict.
  expect([(await sign(lou)).body, (await sign(lou)).status]).toEqual([{ status: 'waitlisted' }, 409]);
  const rows = async (): Promise<RegistrationRow[]> =>
    (await marlo.call(`GET ${LESSON}/registrations`)).body.registrations;
  // Declining the first guest in the list frees exactly one seat, so Newt is approved while Basil
  // goes on waiting.
  const [guest] = await rows();
  await marlo.call(`PATCH ${LESSON}/registrations/${guest?.id}`, { status: 'declined' });
  const statusOf = async (name: string) =>
    (await rows()).find(({ displayName }) => displayName === name)?.status;
  expect([await statusOf('NewtAtDawn'), await statusOf('BasilCopperpot')]).toEqual([
    'approved',
    'waitlisted',
  ]);

  // A player who withdraws frees a seat just as a declined guest does, and now Basil moves up.
  await newt.call(`DELETE ${LESSON}/my-registration`);
  expect(await statusOf('BasilCopperpot')).toBe('approved');
  expect((await juniper.call(`POST ${EVENTS}/lantern-cup/register`, { displayName: 'Me' })).status).toBe(409);
  expect((await newt.call(`GET ${LESSON}/registrations`)).status).toBe(403);
});

test("a sign-up takes a seat before it is approved, and more than the capacity can't be approved", async () => {
  const one = draft({ status: 'published', capacity: 1, requireApproval: true });
  const { id } = whole(EventRecord, await marlo.call(`POST ${EVENTS}`, one));
  const sign = async (visitor: Visitor) =>
    (await visitor.call(`POST ${EVENTS}/${id}/register`, { displayName: 'Me' })).body.status;
  // With a capacity of 1, Newt's unapproved sign-up already fills the event, so Lou has to wait.
  expect([await sign(newt), await sign(lou)]).toEqual(['pending', 'waitlisted']);
  // The public count includes the pending sign-up, which is why it is 1 before anybody has been
  // approved.
  expect((await newt.call(`GET /api/events/${id}`)).body.counts).toEqual({ going: 1 });
  const path = `${EVENTS}/${id}/registrations` as const;
  // The list is read once. Index 0 stays Newt's sign-up and index 1 Lou's, whatever happens to
  // their status afterwards.
  const { registrations } = (await marlo.call(`GET ${path}`)).body;
  const decide = async (index: number, status: string) =>
    (await marlo.call(`PATCH ${path}/${registrations[index].id}`, { status })).status;
  // Approving Lou would make two guests for one seat, as Newt's pending sign-up still holds it.
  expect(await decide(1, 'approved')).toBe(409);
  // Declining a sign-up frees its seat for the next player on the waiting list.
  expect([await decide(0, 'declined'), await decide(0, 'approved')]).toEqual([200, 409]);
  // Lou moved into the seat when Newt was declined, so this approval stays within the capacity of
  // 1.
  expect(await decide(1, 'approved')).toBe(200);
});

test('players who have signed up for an event are entered in its new tournament', async () => {
  const { id } = whole(EventRecord, await marlo.call(`POST ${EVENTS}`, draft({ status: 'published' })));
  await newt.call(`POST ${EVENTS}/${id}/register`, { displayName: 'Newt' });
  for (const displayName of ['Otto', 'Pim'])
    await marlo.call(`POST ${EVENTS}/${id}/registrations`, { displayName });
  // Three sign-ups meet two places: Newt and Otto are seated in the order of the sign-ups, and Pim
  // goes to the tournament's waiting list.
  const made = await marlo.call(`POST ${EVENTS}/${id}/tournament`, { gameType: 'MTG', playerCap: 2 });
  const { body } = await marlo.call(`GET /api/tournament/tournaments/${made.body.id}`);
  expect(body.players).toMatchObject([{ name: 'Newt', playerId: newt.player.id }, { name: 'Otto' }]);
  expect(body.waitlist).toMatchObject([{ name: 'Pim' }]);

  // Changes that the staff made to the players of the tournament also apply to the event's sign-ups.
  const players = `/api/tournament/tournaments/${made.body.id}/players` as const;
  // Both ids come from the answer read before these changes. Newt is removed, and Otto's place
  // passes to Quill.
  await marlo.call(`DELETE ${players}/${body.players[0].id}`);
  await marlo.call(`POST ${players}/${body.players[1].id}/swap`, { name: 'Quill' });
  await marlo.call(`DELETE ${EVENTS}/${id}/tournament`);
  const { registrations } = (await marlo.call(`GET ${EVENTS}/${id}/registrations`)).body;
  // An array has to match in length too, so this also proves that Newt's sign-up is gone and that
  // Quill replaced Otto instead of being added.
  expect(registrations).toMatchObject([{ displayName: 'Quill' }, { displayName: 'Pim' }]);
});

test('a sign-up that the staff puts on the waiting list stays there although seats are free', async () => {
  // The draft sets no capacity, so there is room for everybody and only the decision of the staff
  // keeps Otto waiting.
  const { id } = whole(EventRecord, await marlo.call(`POST ${EVENTS}`, draft()));
  const path = `${EVENTS}/${id}/registrations` as const;
  const sign = async (displayName: string) => (await marlo.call(`POST ${path}`, { displayName })).body.id;
  const [waiting, other] = [await sign('Otto'), await sign('Lou')];
  await marlo.call(`PATCH ${path}/${waiting}`, { status: 'waitlisted' });
  // Declining a guest and editing the event are both occasions on which the waiting list could
  // move up. Neither may touch Otto.
  await marlo.call(`PATCH ${path}/${other}`, { status: 'declined' });
  await marlo.call(`PATCH ${EVENTS}/${id}`, { description: 'Bring a board.' });
  expect((await marlo.call(`GET ${path}`)).body.registrations).toMatchObject([
    { status: 'waitlisted' },
    { status: 'declined' },
  ]);
});

test('when two members of the staff decide on the same sign-up, the second one is refused', async () => {
  const path = `${EVENTS}/soup-and-sealed/registrations` as const;
  const { registrations } = (await marlo.call(`GET ${path}`)).body;
  const pending = registrations.find(({ status }: RegistrationRow) => status === 'pending');
  const decide = (visitor: Visitor, status: string) =>
    visitor.call(`PATCH ${path}/${pending.id}`, { status });
  // Both ask for the same status, and still only one may succeed. Which of them wins is left open,
  // so the answers are sorted before the comparison.
  const answers = await Promise.all([decide(marlo, 'approved'), decide(lou, 'approved')]);
  expect(answers.map(({ status }) => status).toSorted()).toEqual([200, 409]);
});

test('publishing a draft creates its tournament, which then follows the event', async () => {
  const pendingTournament = {
    gameType: 'DICE_THRONE',
    playerCap: 8,
    prizeList: [{ place: 1, label: '$50; or $75 credit' }],
  };
  const made = await lou.call(`POST ${EVENTS}`, draft({ status: 'draft', pendingTournament }));
  const { id } = whole(EventRecord, made);
  // A draft is hidden from players, and even the staff can't create its tournament by a separate
  // request until it is published.
  expect((await newt.call(`GET /api/events/${id}`)).status).toBe(404);
  expect((await lou.call(`POST ${EVENTS}/${id}/tournament`, {})).body.error).toBe('event_draft');
  // Publishing answers with the id of the tournament made from the pending fields. The new title
  // is sent afterwards to show that the tournament takes it over.
  const { tournamentId } = (await lou.call(`PATCH ${EVENTS}/${id}`, { status: 'published' })).body;
  await lou.call(`PATCH ${EVENTS}/${id}`, { title: 'Chess, fast' });
  expect((await lou.call(`GET /api/tournament/tournaments/${tournamentId}`)).body).toMatchObject({
    name: 'Chess, fast',
    playerCap: 8,
    hostShop: { id: 'crooked-lantern', verified: true },
  });
  const { prizes } = (await newt.call(`GET /api/events/${id}`)).body.event;
  // The label's semicolon comes back as a comma, so the prize is still read as one line, and place
  // 1 is shown as "1st".
  expect(parsePrizeLines(prizes)).toEqual([{ place: '1st', text: '$50, or $75 credit' }]);
  const refused = async (request: Parameters<Visitor['call']>[0], body?: object) =>
    (await lou.call(request, body)).body.error;
  // While the tournament is linked, the event can't change its capacity, return to draft or be
  // deleted.
  expect(await refused(`PATCH ${EVENTS}/${id}`, { capacity: 3 })).toBe('managed_by_tournament');
  expect(await refused(`PATCH ${EVENTS}/${id}`, { status: 'draft' })).toBe('cannot_unpublish');
  expect(await refused(`DELETE ${EVENTS}/${id}`)).toBe('tournament_linked');
  // The order matters: the event can be deleted only after its tournament has been removed.
  await lou.call(`DELETE ${EVENTS}/${id}/tournament`);
  expect((await lou.call(`DELETE ${EVENTS}/${id}`)).status).toBe(204);
});

test("an approved tournament is listed among the shop's events until it leaves the shop or is cancelled", async () => {
  const startsAt = new Date(service.use(clock).now().getTime() + DAY_MS).toISOString();
  const body = { name: 'Wick Doubles', gameType: 'MTG', startsAt };
  const { id } = (await newt.call('POST /api/tournament/tournaments', body)).body;
  const moveTo = (shopId: string | null) =>
    newt.call(`PUT /api/tournament/tournaments/${id}/host-shop`, { shopId });
  // The query is in lower case while the name is "Wick Doubles", so the search has to ignore case.
  const found = async () =>
    whole(EventSearchAnswer, await newt.call('GET /api/events?q=wick%20doubles&game=MTG')).events;
  await moveTo('crooked-lantern');
  // Naming a host shop is only a request. Nothing is listed until the staff approves it.
  expect(await found()).toEqual([]);

  await marlo.call(`POST ${LANTERN}/tournament-tags/${id}/approve`);
  // The rest is collected as well, to show that the approval made one event and no duplicates.
  const [event, ...others] = await found();
  expect([event, others]).toMatchObject([{ startDate: startsAt, tournament: { id } }, []]);
  expect((await marlo.call(`GET ${LANTERN}`)).body.events).toContainEqual(
    expect.objectContaining({ id: event?.id }),
  );
  expect((await moveTo(null)).status).toBe(204);
  expect(await found()).toEqual([]);

  // The tournament is brought back so that cancelling can be tested separately from leaving the
  // shop.
  await moveTo('crooked-lantern');
  await marlo.call(`POST ${LANTERN}/tournament-tags/${id}/approve`);
  expect(await found()).toHaveLength(1);
  await newt.call(`POST /api/tournament/tournaments/${id}/cancel`);
  expect(await found()).toEqual([]);
});

test.each(['event.create', 'event.edit'])(
  'a member of the staff who lacks only %s can publish drafts',
  async (right) => {
    const { id } = whole(EventRecord, await marlo.call(`POST ${EVENTS}`, draft({ status: 'draft' })));
    const member = memberOf(service.use(shopBook).existing('crooked-lantern'), lou.player.id);
    // The right is taken away on the stored member. Marlo created the draft, so only the
    // publishing depends on Lou's rights.
    if (member) member.grants = { add: [], remove: [right] };
    expect((await lou.call(`PATCH ${EVENTS}/${id}`, { status: 'published' })).status).toBe(200);
  },
);

test.each<[object, string]>([
  [{ title: ' ' }, 'Title is required.'],
  [{ startLocal: '2027-02-30T10:00' }, 'Say when the event takes place.'],
  [{ endLocal: '2020-01-01T10:00' }, 'The end must be after the start.'],
  [{ capacity: 2.5 }, 'Capacity must be a whole number, or blank for no limit.'],
  [{ imageUrl: 'https://example.com/huge.png' }, 'That is no picture.'],
  [{ games: Array(51).fill('Go') }, 'Games list is too long.'],
  [{ signupUrl: 'javascript:alert(1)' }, 'The sign-up link must start with http:// or https://.'],
])('an event with %j is refused', async (fault, error) => {
  // Each fault replaces fields of an otherwise valid draft, so the error can come only from that
  // fault. Comparing the whole body rules out further fields in the answer.
  expect((await lou.call(`POST ${EVENTS}`, draft(fault))).body).toEqual({ error });
});

test("a shop with unpaid bills can't create events, and neither can players", async () => {
  expect((await marlo.call('POST /api/shops/late-bid/events', draft())).body.error).toBe(
    'shop_billing_blocked',
  );
  expect((await newt.call(`POST ${EVENTS}`, draft())).status).toBe(403);
});

test('past events are read in pages, even if many started at the same time', async () => {
  const shop = service.use(shopBook).existing('crooked-lantern');
  const startDate = '2026-01-02T18:00:00.000Z';
  // All 30 share one start, so a cursor made of the start alone couldn't tell where among them the
  // first page ended.
  const old = Array.from({ length: 30 }, () => newEvent(shop, { title: 'Old', startDate }));
  shop.events.push(...old);
  const first = (await marlo.call(`GET ${LANTERN}/past-events`)).body;
  const league = { id: 'winter-league', registrations: { going: 13 } };
  expect(first.events).toContainEqual(expect.objectContaining(league));
  const cursor = encodeURIComponent(first.nextCursor);
  const second = (await marlo.call(`GET ${LANTERN}/past-events?cursor=${cursor}`)).body;
  // The second page has to be the last, so the two together hold all past events.
  expect(second.nextCursor).toBeNull();
  const ids = [...first.events, ...second.events].map(({ id }) => id);
  expect(ids).toEqual(expect.arrayContaining(old.map(({ id }) => id)));
  // A set drops repeated ids, so equal sizes mean that no event appears on both pages.
  expect(new Set(ids).size).toBe(ids.length);
});

test("planned events and announcements keep their local time when the shop's time zone is corrected", async () => {
  const { id } = whole(EventRecord, await marlo.call(`POST ${EVENTS}`, draft()));
  const shop = service.use(shopBook).existing('crooked-lantern');
  const [news, picture] = [shop.announcements[0], shop.media[0]];
  if (!news || !picture) throw new Error('The shop needs an announcement and a picture');
  const zone = shopTimeZone(shop);
  // The year 2090 keeps both moments in the future, and only future times of announcements and
  // pictures are moved.
  news.startsAt = zonedWallToUtc('2090-03-01T09:00', zone);
  picture.expiresAt = new Date(
    Date.parse(zonedWallToUtc('2090-03-02T00:00', zone) ?? '') - 1000,
  ).toISOString();
  await marlo.call(`PATCH ${LANTERN}`, { timezone: 'America/New_York' });
  const event = whole(EventRecord, await marlo.call(`GET ${EVENTS}/${id}`));
  const cup = service.use(tournamentBook).existing('lantern-cup');
  // The cup's tournament is linked to an event, so its start shows that the change also reaches
  // tournaments.
  const moments = [event.startDate, event.endDate, cup.startsAt, news.startsAt, picture.expiresAt];
  const times = moments.map(
    (instant) => utcToZonedWall(instant, resolveEventTimeZone('America/New_York'))?.time,
  );
  // The picture expires one second before midnight. 23:59 shows that it still ends on the same
  // local day.
  expect(times).toEqual(['19:00', '23:00', '12:00', '09:00', '23:59']);
});
