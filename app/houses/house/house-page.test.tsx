/*
 * Tests the House page through its text, buttons, address and requests, with the service and the
 * socket faked. A test opens the page with a few House fields and answers of its own, uses
 * controls by their labels and then reads the result. Timers are faked too, so delays pass when
 * the helper advances the clock. Answers given as functions read variables of the test, which lets
 * the state of the server change between requests.
 */
import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PERMISSION_DOMAINS } from '#shared/permissions/domains';
import { beginSession } from '../../core/session/session';
import { Address, address } from '../../core/testing/address';
import { fill, press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { HousePage } from './house-page';

// Vitest moves this call above the imports, so the factory loads its fake with a dynamic import
// instead of using an imported name.
vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});

const { actions: CAN } = PERMISSION_DOMAINS.house;
const member = (role: keyof typeof CAN) => ({
  viewerStatus: 'ACTIVE',
  viewerRole: role,
  viewerCan: CAN[role],
});

beforeEach(() => {
  vi.useFakeTimers();
  beginSession({ token: 't1', playerId: 'p1', remember: false });
});
afterEach(() => vi.useRealTimers());

/**
 * Even with 0 ms this runs due timers and lets pending promises go on, inside act so that React
 * applies the updates.
 */
const pass = (ms = 0) => act(async () => vi.advanceTimersByTimeAsync(ms));

/**
 * Opens House h1, with an empty roster and no membership unless the given fields say otherwise.
 * The given answers are spread last, so a test can replace any route, even that of the House
 * itself.
 */
async function open(house: object, answers: Parameters<typeof fakeService>[0] = {}, query = '') {
  const requests = fakeService({
    'GET /api/groups/h1': { id: 'h1', name: 'Owls', roster: [], ...house },
    'GET /api/groups/h1/announcements': { announcements: [] },
    'GET /api/groups/h1/events': { events: [] },
    'GET /api/friends': [],
    'GET /api/friends/presence': {},
    ...answers,
  });
  const { host } = render(
    <MemoryRouter initialEntries={[`/social/houses/h1${query}`]}>
      <Routes>
        <Route path="/social/houses/:id" element={<HousePage />} />
        <Route path="*" element={null} />
      </Routes>
      <Address />
    </MemoryRouter>,
  );
  await pass();
  return {
    host,
    text: () => host.textContent ?? '',
    actions: () => host.querySelector('.qlmr-house__actions')?.textContent,
    // Filters when called, so it can also find requests made after the page was opened.
    sent: (call: string) => requests.filter((request) => request.call === call).map(({ body }) => body),
  };
}

test.each([
  [{ viewerStatus: 'BANNED' }, "You can't join this House Copy link"],
  [{ viewerStatus: 'PENDING' }, 'Request pending Copy link'],
  [{ joinPolicy: 'OPEN' }, 'Join House Copy link'],
  [{ joinPolicy: 'REQUEST' }, 'Request to Join Copy link'],
  [{ visibility: 'PRIVATE', joinPolicy: 'OPEN' }, 'Join with code Copy link'],
])('to players outside the House %j the header offers: %j', async (house, offered) => {
  // The text of neighbouring buttons may run together, so a space is put before the link label and
  // runs of spaces become one.
  expect((await open(house)).actions()?.replace('Copy link', ' Copy link').replace(/ +/g, ' ')).toBe(offered);
});

// Owners get no Leave House, plain members no Manage, and in a private House organizers and
// members lose Invite.
test.each([
  [member('OWNER'), 'Invite, Copy link, Manage'],
  [member('OFFICER'), 'Invite, Copy link, Manage, Leave House'],
  [{ ...member('EVENT_ORGANIZER'), visibility: 'PRIVATE' }, 'Copy link, Manage, Leave House'],
  [member('MEMBER'), 'Invite, Copy link, Leave House'],
  [{ ...member('MEMBER'), visibility: 'PRIVATE' }, 'Copy link, Leave House'],
])('the menu for %j contains: %s', async (house, items) => {
  await open(house);
  await press('House menu');
  const found = [...document.querySelectorAll('[role="menuitem"]')].map(({ textContent }) => textContent);
  expect(found.join(', ')).toBe(items);
});

test("a failed search for players doesn't claim that there are none", async () => {
  const found = (query: string) => `GET /api/players/search?q=${query}`;
  await open(member('OWNER'), {
    [found('ro')]: [{ id: 'p2', displayName: 'Rook' }],
    [found('rook')]: refusal(500, {}),
    [found('nn')]: [],
  });
  await press('House menu');
  await press('Invite');
  const search = async (query: string) => {
    await fill('Search players', query);
    // Advances the clock by 300 ms, so that a delayed search can run before the dialog is read.
    await pass(300);
    return document.querySelector('[role="dialog"]')?.textContent?.match(/Rook|Nobody has this name/)?.[0];
  };
  expect(await search('ro')).toBe('Rook');
  // Neither text may appear: the hit for the earlier query would be out of date, and a failure
  // doesn't show that nobody has the name.
  expect(await search('rook')).toBeUndefined();
  expect(await search('nn')).toBe('Nobody has this name');
});

test('if leaving the House is refused, the player stays on its page', async () => {
  await open(member('MEMBER'), { 'DELETE /api/groups/h1/members/me': refusal(403) });
  await press('House menu');
  await press('Leave House');
  // The first press opens the confirmation, and this one accepts it.
  await press('Leave House');
  await pass();
  expect(address()).toBe('/social/houses/h1');
});

test.each([403, 404, 503])('after status %i there is a button to try again', async (status) => {
  const { text } = await open({}, { 'GET /api/groups/h1': refusal(status, { error: 'Not now' }) });
  expect(text()).toContain('← Back to Houses');
  expect(text()).toContain('Failed to load house');
  expect(text()).toContain('Try again');
});

test("a request to join is shown as pending even if the House can't be reloaded", async () => {
  const answers: Parameters<typeof fakeService>[0] = { 'POST /api/groups/h1/join': { status: 'PENDING' } };
  const { actions } = await open({ joinPolicy: 'REQUEST' }, answers);
  // Only the join route has an answer now, so the pending state must come from the answer to
  // joining.
  fakeService(answers);
  await press('Request to Join');
  expect(actions()).toContain('Request pending');
});

test('outsiders see nothing of a private House, and after entering the right code everything', async () => {
  const notices = {
    announcements: [{ id: 'a1', text: 'Bring tea', pinned: true, authorDisplayName: 'Ada' }],
  };
  // Without a roster the page treats the House as closed to the viewer. The join answer below
  // replaces this object, so the next load brings the roster and the membership.
  let house: object = { id: 'h1', name: 'Owls', visibility: 'PRIVATE', games: ['MTG'] };
  const { text, sent } = await open(
    {},
    {
      'GET /api/groups/h1': () => house,
      'GET /api/groups/h1/announcements': notices,
      'POST /api/groups/h1/join': () => {
        house = { ...house, roster: [], ...member('MEMBER') };
        return { status: 'ACTIVE' };
      },
    },
  );
  expect(text()).toContain('Private House. Members only');
  // The games are part of the answer, so this checks that the page itself holds them back.
  expect(text()).not.toContain('Magic');
  await fill('Invite code', ' owls1 ');
  await press('Join with code');
  // The typed code is trimmed and put in upper case before it is sent.
  expect(sent('POST /api/groups/h1/join')).toEqual([{ code: 'OWLS1' }]);
  expect(text()).toContain('Ada (pinned)');
});

test('the address contains the tab, and its older name still works', async () => {
  const { text } = await open({}, {}, '?tab=chat');
  expect(text()).toContain('Join to see the feed.');
  await press('Events');
  expect(address()).toBe('/social/houses/h1?tab=events');
  await press('Overview');
  expect(address()).toBe('/social/houses/h1');
});

test('members can join an event until it is full, and see why if they are refused', async () => {
  const event = { id: 'e1', name: 'Late dice', startsAt: '2030-01-05T20:00:00Z', maxPlayers: 8 };
  let events = [{ ...event, registrationCount: 7, isRegistered: false }];
  // The first attempt is refused; both variables are read at each request, so changing them later
  // changes what the server says.
  let answer: object = refusal(409, { error: 'You were too slow' });
  const { host, text } = await open(
    member('MEMBER'),
    {
      'GET /api/groups/h1/events': () => ({ events }),
      'POST /api/groups/h1/events/e1/register': () => answer,
      'DELETE /api/groups/h1/events/e1/register': {},
    },
    '?tab=events',
  );
  await press('RSVP');
  expect(text()).toContain('You were too slow');
  answer = {};
  events = [{ ...event, registrationCount: 8, isRegistered: true }];
  await press('RSVP');
  // The count has gone from 7 to the limit of 8, yet the button must stay usable for the player
  // who is registered.
  expect(text()).toContain('8/8 going');
  await pass();
  expect(host.querySelector('li button')?.textContent).toBe("Can't Go");
  // Stands for another player taking the place just given up: 8 of 8 without a registration gives
  // a disabled button.
  events = [{ ...event, registrationCount: 8, isRegistered: false }];
  await press("Can't Go");
  expect(host.querySelector<HTMLButtonElement>('li button')).toMatchObject({
    textContent: 'Full',
    disabled: true,
  });
});

test('staff can write, edit and delete announcements', async () => {
  const { sent } = await open(member('OFFICER'), {
    'GET /api/groups/h1/announcements': { announcements: [{ id: 'a1', text: 'Bring tea' }] },
    'POST /api/groups/h1/announcements': {},
    'PATCH /api/groups/h1/announcements/a1': {},
    'DELETE /api/groups/h1/announcements/a1': {},
  });
  await press('+ Announcement');
  // Spaces alone count as empty, so the dialog shows a message, and the later check finds just one
  // POST.
  await fill('announcement', '  ');
  await press('Post');
  expect(document.querySelector('[role="dialog"]')?.textContent).toContain('Write something first.');
  await fill('announcement', ' Bring cake ');
  await press('Post');
  await pass(1000);
  expect(sent('POST /api/groups/h1/announcements')).toEqual([{ text: 'Bring cake', pinned: false }]);
  await press('Edit announcement');
  await fill('announcement', 'Bring coffee');
  await press('Save');
  await pass(1000);
  expect(sent('PATCH /api/groups/h1/announcements/a1')).toEqual([{ text: 'Bring coffee', pinned: false }]);
  await press('Delete announcement');
  // The confirming button is found by its danger class, and the async act lets promises started by
  // the click go on before the check.
  await act(async () => document.querySelector<HTMLElement>('.qlmr-btn--danger')?.click());
  expect(sent('DELETE /api/groups/h1/announcements/a1')).toHaveLength(1);
});
