import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { confirmDialog } from '#modules/kit/pieces/confirm-dialog';
import type { SectionMountOptions } from '#modules/organizer-hub/embedded-section';
import { mountedStoreHub, sampleShop } from '#modules/store-hub/testing/mounted-store-hub';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { storeHubHostLinks } from '#shared/links/host-links';
import type { StoreHubParams } from '#shared/links/store-hub-routes';

// The dates in the tests are relative to this moment. An event without an end that began at 15:00
// is still running, while one that began at 13:00 is over.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2030-08-05T17:00:00Z') }));
afterEach(() => void vi.useRealTimers());

const ALL = ['event.create', 'event.edit', 'event.delete', 'registrations.manage', 'screens.manage'];

const event = (id: string, startDate: string, given: object = {}) => ({
  id,
  shopId: 's1',
  title: id,
  startDate,
  ...given,
});

/**
 * `answers` is spread after the defaults, so a test can replace a default answer by using the same
 * key. `viewerCan` sets the viewer's rights in the sample shop.
 */
async function openList(
  params: StoreHubParams,
  events: readonly object[],
  answers: Record<string, Answer> = {},
  viewerCan = ALL,
) {
  const mountSection = vi.fn((_: HTMLElement, __: SectionMountOptions) => ({ unmount: vi.fn() }));
  // With mountSection present, the page embeds the editor; without it, drawOneEvent would show its
  // text about the unavailable editor.
  qlmrNamespace().organizerHub = { mountSection, confirmDialog };
  const hub = await mountedStoreHub(
    {
      'GET /shops/s1': () => sampleShop(viewerCan, { events }),
      'GET /organizer/hub': { roles: {} },
      'GET /shops/s1/series': [],
      'GET /shops/s1/event-drafts': { drafts: [{ id: 'd1', title: 'Plan', hasPendingTournament: true }] },
      ...answers,
    },
    {
      shopId: 's1',
      page: 'events',
      params,
      nav: { links: storeHubHostLinks() },
    },
  );
  await vi.dynamicImportSettled();
  await settled();
  // A function, because the section may be mounted later or again: each call gives the options of
  // the latest mount, or undefined if there was none.
  return { ...hub, section: () => mountSection.mock.lastCall?.[1] };
}

test('lists each event once, with details for staff', async () => {
  const bingo = event('Bingo', '2030-08-05T15:00:00Z');
  const counts = { pending: 2, approved: 3, waitlisted: 9 };
  const { text, container } = await openList(
    { tab: 'upcoming' },
    [bingo, event('Over', '2030-08-05T13:00:00Z')],
    {
      'GET /organizer/hub': {
        roles: {},
        events: [
          { ...bingo, capacity: 10, counts },
          { ...bingo, id: 'x', shopId: 's2' },
        ],
      },
      'GET /shops/s1/screens': {
        screens: [
          { id: 'a', theme: 'neon', layout: 'A' },
          { id: 'b', theme: 'neon', layout: 'A', revokedAt: 'then' },
        ],
      },
    },
  );
  // Bingo comes from both the shop and the organizers' hub but gets one row. Its copy from shop s2
  // and the event that is over get none.
  expect(container.querySelectorAll('.qlmr-sh-event')).toHaveLength(1);
  const row = text('.qlmr-sh-event');
  // The 5 are 2 pending and 3 approved sign-ups; the 9 on the waitlist don't count. One of the two
  // screens is revoked, which leaves "On 1 screen".
  for (const part of ['Happening now', '5 / 10 sign-ups', 'On 1 screen', 'Sign-ups (2 pending)']) {
    expect(row).toContain(part);
  }
});

test('the tab of past events is hidden without the right to see them', async () => {
  const { text } = await openList({ tab: 'past' }, [], { 'GET /shops/s1/past-events': 403 }, ['event.edit']);
  // The refusal hides the past tab although the parameters ask for it, and without event.create
  // there is no tab for drafts either.
  expect(text('[aria-label=Events]')).toBe('Upcoming 0Series 0');
});

test('more past events can be loaded, also after a failure', async () => {
  // Read through a function at each request, so the answer can change between two presses.
  let next: Answer = 500;
  const { text, press } = await openList({ tab: 'past' }, [], {
    'GET /shops/s1/past-events': { events: [event('Old', '2030-07-01T10:00:00Z')], nextCursor: 'c1' },
    'GET /shops/s1/past-events?cursor=c1': () => next,
  });
  await press('Load More');
  // The first page has arrived, so this is the notice below the list and not the one that replaces
  // it.
  expect(text()).toContain('We couldn’t load more events.');
  next = { events: [event('Older', '2030-06-01T10:00:00Z')] };
  await press('Try Again');
  expect(text()).toContain('Older');
});

test('publishing a draft that is already published counts as success', async () => {
  // The first refusal must show its own text, which proves that not every 409 passes as success.
  let error = 'series_event';
  const { text, press, requests } = await openList({ tab: 'drafts' }, [], {
    'PATCH /shops/s1/events/d1': () => new Refused(409, { error }),
  });
  await press('Publish');
  expect(text()).toContain('Events in a repeating series run no tournament of their own.');
  error = 'already_published';
  // Requests up to here belong to mounting and the refused attempt. Only those of the second press
  // are checked, where loading the shop again shows that the change was treated as done.
  const before = requests.length;
  await press('Publish');
  expect(requests.slice(before)).toContain('GET /shops/s1');
});

test('an event is deleted only after a confirmation', async () => {
  const { find, text, requests } = await openList(
    { tab: 'upcoming' },
    [event('Bingo', '2030-08-06T10:00:00Z')],
    {
      'DELETE /shops/s1/events/Bingo': 204,
    },
  );
  find('[role=menuitem]').click();
  await settled();
  expect(text()).toContain('Delete "Bingo"? Its sign-ups are deleted with it.');
  // The question is open at this point, and nothing may have been sent yet.
  expect(requests).not.toContain('DELETE /shops/s1/events/Bingo');
  find('[data-confirm=yes]').click();
  await settled();
  expect(text()).toContain('Event deleted.');
});

test('new params open another event', async () => {
  const { setParams, text, section } = await openList({ tab: 'upcoming' }, []);
  setParams({ id: 'e1' });
  await settled();
  expect(text()).toContain('Edit event');
  setParams({ id: 'new' });
  await settled();
  expect(text()).toContain('Create event');
  // A new event has no id to pass on, so "new" must reach the section as null.
  expect(section()?.section.id).toBeNull();
});

test('leaving the editor of an event reloads the list', async () => {
  const { text, section, requests } = await openList({ id: 'e1', tab: 'registrations' }, []);
  expect(section()?.section).toMatchObject({ view: 'registrations', shopId: 's1', id: 'e1' });
  expect(section()?.links?.storeHub?.('s1', 'calendar')).toBe('/store/s1/calendar');
  expect(text()).toContain('Registrations');
  const before = requests.length;
  // Plays the editor's part: leaving clears the parameters, and the page reloads the list because
  // an event was open before.
  section()?.onLeave?.('events', null, {});
  await settled();
  // Other requests may come along, in whatever order; these two must be among them.
  expect(requests.slice(before)).toEqual(
    expect.arrayContaining(['GET /shops/s1', 'GET /shops/s1/past-events']),
  );
  expect(text()).toContain('Calendar');
});

test('the editor stays mounted when it changes the params itself', async () => {
  const { text, section } = await openList({ id: 'e1' }, []);
  const opened = section();
  // The editor announces its own move, which is recorded before the parameters change, so
  // drawOneEvent keeps what it was opened with.
  opened?.navigate?.('events', 'registrations', { id: 'e1' });
  await settled();
  expect(text()).toContain('Registrations');
  // Compares identity: a second mount would have brought a new options object. The heading has
  // changed all the same.
  expect(section()).toBe(opened);
});
