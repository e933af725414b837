/*
 * Tests the event page at its route, against canned answers for the event, its shop and the
 * sign-up. `detail` builds the answer for one event and `open` renders the page for the id e1.
 * Answers given as functions are worked out per request, which lets a test change what the service
 * says between two calls.
 */
import { MemoryRouter, Route, Routes } from 'react-router';
import { expect, test, vi } from 'vitest';
import { fill, press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { EventDetailPage } from './event-detail-page';

vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});

/**
 * `event` overrides single fields of the event; `registration` is the player's own sign-up, or
 * null without one.
 */
const detail = (event = {}, registration: object | null = null) => ({
  event: { id: 'e1', title: 'First Roll', startDate: '2030-03-20T01:00:00.000Z', ...event },
  shop: { id: 's1', name: 'The Ninth Pip', timeZone: 'America/Chicago' },
  counts: { going: 3 },
  me: { liked: false, boosted: false, registration },
});

function open(answers: Parameters<typeof fakeService>[0]) {
  const requests = fakeService(answers);
  const { host, shows } = render(
    <MemoryRouter initialEntries={['/events/e1']}>
      <Routes>
        <Route path="/events/:eventId" element={<EventDetailPage />} />
      </Routes>
    </MemoryRouter>,
  );
  return { host, shows, requests };
}

test('a refused sign-up keeps the form open, and a retry can end on the waitlist', async () => {
  let registration: object | null = null;
  let isRefused = true;
  // The event is answered from the current `registration`, because the page loads it again after
  // each attempt and has to show the waitlisted state then.
  const { host, shows, requests } = open({
    'GET /api/events/e1': () => detail({}, registration),
    'POST /api/shops/s1/events/e1/register': () => {
      if (isRefused) return refusal(409);
      registration = { status: 'waitlisted' };
      return registration;
    },
  });
  // 01:00 UTC on March 20 is 20:00 on March 19 in Chicago, five hours behind in daylight saving
  // time, so this checks that the shop's time zone is used.
  await shows('Tuesday, Mar 19 · 8:00 PM');
  // This press opens the form; the next one sends it.
  await press('Sign up');
  await fill('displayName', ' Juniper ');
  await press('Sign up');
  await shows('Event full — could not register.');
  // The name isn't filled in again: the retry relies on the form having kept it.
  isRefused = false;
  await press('Sign up');
  await shows('you have been added to the waitlist');
  await shows('Waitlisted');
  expect(host.querySelector('form')).toBeNull();
  expect(requests.filter(({ call }) => call.startsWith('POST')).at(-1)?.body).toEqual({
    displayName: 'Juniper',
  });
});

test('an event with a tournament shows the seats of the tournament, not its own seats and cost', async () => {
  const tournament = { id: 't1', status: 'registration', joinCode: 'AB12CD', count: 5, cap: 8 };
  // Capacity and cost are set so that their absence from the page proves that the tournament's
  // figures replace them.
  const { host, shows } = open({
    'GET /api/events/e1': detail({ capacity: 20, cost: '$5', tournament }),
  });
  await shows('This event runs a tournament');
  expect(host.textContent).toContain('5 / 8 sign-ups');
  expect(host.textContent).not.toMatch(/going|Max players|Cost/);
});

test('an event shows that its tournament was cancelled', async () => {
  const tournament = { id: 't1', status: 'cancelled', joinCode: 'AB12CD', count: 5, cap: 8 };
  const { shows } = open({ 'GET /api/events/e1': detail({ tournament }) });
  await shows('Cancelled');
});

test('a sign-up link that is not http(s) is left out', async () => {
  // The address is well formed and only its scheme is wrong, so a check that it can be parsed
  // would not be enough.
  const { host, shows } = open({
    'GET /api/events/e1': detail({ signupUrl: 'javascript://host/%0Aalert(1)' }),
  });
  // Waits for the loaded event, since the link would also be absent while the page is still
  // loading.
  await shows('3 going');
  expect(host.textContent).not.toContain('Sign up at');
});

test.each([
  [refusal(404), 'This event no longer exists.'],
  [refusal(500), 'Something went wrong loading this event.'],
])('the reason is shown when an event can’t be loaded', async (answer, text) => {
  await open({ 'GET /api/events/e1': answer }).shows(text);
});

test('staff see the number of pending sign-ups', async () => {
  // The count depends on three answers: the event names the shop, the shop says what the viewer
  // may do, and the registrations hold the number.
  const { shows } = open({
    'GET /api/events/e1': detail(),
    'GET /api/shops/s1': { id: 's1', viewerCan: ['event.edit', 'registrations.manage'] },
    'GET /api/shops/s1/events/e1/registrations': { counts: { pending: 2 } },
  });
  await shows('Sign-ups (2 pending)');
});
