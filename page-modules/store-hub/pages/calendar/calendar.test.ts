/*
 * Runs the whole calendar page against a fake host and checks what the user sees, where the focus
 * goes and what is sent to the service. Each test opens the page through `openCalendar` with its
 * events and the answers it needs, acts through clicks, typed values or drag events, and then
 * reads the page or the `sent` bodies. The clock is faked at a fixed moment, so the month shown
 * first is always August 2030. Several tests change an object after handing it over, to imitate
 * changes made on the service.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, lateAnswer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { tellUnsaved } from '#modules/kit/frame/unsaved';
import { confirmDialog } from '#modules/kit/pieces/confirm-dialog';
import type { SectionMountOptions } from '#modules/organizer-hub/embedded-section';
import { storeHubPages } from '#modules/store-hub/open-page';
import { mountedStoreHub, sampleShop } from '#modules/store-hub/testing/mounted-store-hub';
import { qlmrNamespace } from '#shared/lib/qlmr';

// Monday noon in Chicago.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2030-08-05T17:00:00Z') }));
afterEach(() => void vi.useRealTimers());

const ALL = ['event.create', 'event.edit', 'series.manage'];

/** An event of two hours that starts at 7 PM in the shop's time zone. */
const eventOn = (id: string, day: string, given: object = {}) => {
  // The offset is Chicago's summer time, so 7 PM on Aug 9 is stored as 2030-08-10T00:00Z. Days
  // given here must be in the summer months.
  const start = Date.parse(`${day}T19:00-05:00`);
  const [startDate, endDate] = [start, start + 7_200_000].map((time) => new Date(time).toISOString());
  return { id, shopId: 's1', title: id, games: ['Dice Throne'], startDate, endDate, ...given };
};

async function openCalendar(
  events: readonly { id: string }[],
  answers: Record<string, Answer> = {},
  viewerCan = ALL,
) {
  // The bodies of requests that change something, in the order they were sent. GET requests are
  // left out, so an empty list means that nothing was changed.
  const sent: unknown[] = [];
  const given = Object.entries(answers).map(([request, answer]): [string, Answer] => [
    request,
    (body: unknown) => {
      if (!request.startsWith('GET')) sent.push(body);
      return answer;
    },
  ]);
  // Stands in for the embedded editor. It draws nothing, but records its arguments so that a test
  // can read them through `editor`.
  const mountSection = vi.fn((_: HTMLElement, __: SectionMountOptions) => ({ unmount: vi.fn() }));
  qlmrNamespace().organizerHub = { mountSection, confirmDialog };
  // Answers given by the test come last and so replace the defaults for the same request. The shop
  // is built anew for each request from the same `events` array, so a test can add or remove
  // events there and they show up after a reload.
  const hub = await mountedStoreHub(
    {
      'GET /shops/s1': () => sampleShop(viewerCan, { timezone: 'America/Chicago', events }),
      'GET /organizer/hub': { roles: {} },
      'GET /shops/s1/series': [
        { id: 'r1', rule: RULE, template: { title: 'Bingo', capacity: 8, cost: '$5' } },
      ],
      'GET /shops/s1/past-events': { events: [] },
      ...Object.fromEntries(events.map((event) => [`GET /shops/s1/events/${event.id}`, event])),
      ...Object.fromEntries(given),
    },
    {
      shopId: 's1',
      page: 'calendar',
    },
  );
  // Parts of the page are imported on demand, so the imports have to finish before the requests
  // and redraws are waited for.
  await vi.dynamicImportSettled();
  await settled();
  return {
    ...hub,
    sent,
    editor: () => mountSection.mock.lastCall?.[1],
    // Sets the values without any input event, so the forms have to read their fields when they
    // are submitted.
    enter(values: Record<string, string>) {
      for (const [name, value] of Object.entries(values)) {
        (hub.find(`[name="${name}"]`) as HTMLInputElement).value = value;
      }
    },
    async confirm() {
      hub.find('[data-confirm=yes]').click();
      await settled();
    },
    // Looks up the day again for each event instead of keeping the element. The events are plain
    // ones and carry no `dataTransfer`.
    async drag(id: string, day: string) {
      hub.find(`[data-event="${id}"]`).dispatchEvent(new Event('dragstart', { bubbles: true }));
      for (const type of ['dragover', 'drop']) {
        hub.find(`[data-day="${day}"]`).dispatchEvent(new Event(type, { bubbles: true }));
      }
      await settled();
    },
  };
}

/** A rule that this client doesn't know: it must be sent back unchanged. */
const RULE = { freq: 'school_weeks', weekday: 1, time: '19:00', durationMinutes: 180 };

test('events are on their start day in the shop’s time zone', async () => {
  const { text, press } = await openCalendar([
    eventOn('Chess', '2030-08-09', { startDate: '2030-08-10T04:30:00Z' }),
    ...['Go', 'Dice', 'Cards', 'Bingo'].map((title) => eventOn(title, '2030-08-20')),
  ]);
  // 04:30 UTC on Aug 10 is still 11:30 PM on Aug 9 in Chicago.
  expect(text('[data-day="2030-08-09"]')).toContain('11:30pm Chess');
  // The text begins with the day number 20, directly followed by "7pm". Three of the four events
  // fit, and the rest are counted.
  expect(text('[data-day="2030-08-20"]')).toBe('207pm Go7pm Dice7pm Cards+1 more');
  await press('+1 more');
  expect(text('[role=dialog]')).toContain('Tuesday, Aug 20');
  expect(text('[role=dialog]')).toContain('Bingo');
});

test('Escape closes a panel and returns the focus to its opener', async () => {
  const { find } = await openCalendar([eventOn('Chess', '2030-08-09')]);
  for (const opener of ['[data-event="Chess"]', '[data-day="2030-08-08"] button']) {
    // A click from a script doesn't move the focus as a real one may, so the opener is focused
    // first.
    find(opener).focus();
    find(opener).click();
    expect(find('[role=dialog]').contains(document.activeElement)).toBe(true);
    // Sent from the focused element inside the panel, because the page listens for the key on its
    // root and relies on bubbling.
    document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
    expect(document.activeElement).toBe(find(opener));
  }
});

test('adding an event closes only its own panel and focuses its day', async () => {
  // Holds back the reply to the first event until `late.come`, so that another day can be opened
  // while the request is still running.
  const late = lateAnswer();
  const { find, enter } = await openCalendar([], { 'POST /shops/s1/events': late.answer });
  const pick = (day: string) => {
    find(`[data-day="${day}"] button`).focus();
    find(`[data-day="${day}"] button`).click();
  };
  const submit = () => find('form button[type=submit]').click();
  pick('2030-08-08');
  enter({ name: 'Late Night' });
  submit();
  pick('2030-08-09');
  // The panel was already open for Aug 8, so this needs the explicit focus in `openPanel`.
  expect(document.activeElement).toBe(find('[name=name]'));
  await late.come({ id: 'e1' });
  // The late reply belongs to Aug 8. The panel for Aug 9 must stay open, and its name field must
  // not hold the name that was submitted.
  expect((find('[name=name]') as HTMLInputElement).value).toBe('');

  enter({ name: 'Early Morning' });
  submit();
  await settled();
  // This time the reply belongs to the open panel, which closes and returns the focus to the day
  // that opened it.
  expect(document.activeElement).toBe(find('[data-day="2030-08-09"] button'));
});

test('the event editor replaces the calendar, which is reloaded afterwards', async () => {
  const events = [eventOn('Chess', '2030-08-09')];
  const { find, text, press, editor, requests } = await openCalendar(events);
  await press('›');
  await press('‹');
  // Turning the month and back only selects other days from events that are already loaded, so the
  // shop is requested once.
  expect(requests.filter((request) => request === 'GET /shops/s1')).toHaveLength(1);
  find('[data-event="Chess"]').click();
  await press('Edit This One');
  await vi.dynamicImportSettled();
  await settled();
  expect(editor()?.section).toMatchObject({ view: 'event-edit', id: 'Chess' });
  expect(text('.qlmr-sh-page')).not.toContain('August 2030');
  // Imitates an event that was created while the editor was open. Leaving the editor has to load
  // the shop again for it to appear.
  events.push(eventOn('Go', '2030-08-20'));
  editor()?.onLeave?.('events', null, {});
  await settled();
  expect(text('[data-day="2030-08-20"]')).toContain('7pm Go');
});

test('leaving the page with unsaved text or editor changes needs a confirmation', async () => {
  const { find, press, text } = await openCalendar([eventOn('Chess', '2030-08-09')]);
  // Replaces the section installed by `openCalendar`, so it must come after that call. It only
  // reports unsaved changes and gives its own question.
  const mountSection = (element: HTMLElement) => tellUnsaved(element, () => 'Leave without saving?');
  qlmrNamespace().organizerHub = { mountSection, confirmDialog };
  await press('Create Event');
  const name = find('[name=name]') as HTMLInputElement;
  name.value = 'Go';
  await press('Overview');
  expect(text('[role=alertdialog]')).toContain('What you typed will be lost.');
  await press('Cancel');
  // Emptied so that the add form has nothing to lose any more and the next question can only come
  // from the editor.
  name.value = '';
  find('[data-event="Chess"]').click();
  await press('Edit This One');
  await vi.dynamicImportSettled();
  await press('Overview');
  expect(text('[role=alertdialog]')).toContain('Leave without saving?');
  await press('Leave');
  expect(find('[data-sh="side"] .on').dataset.shNav).toBe('overview');
});

test('an event deleted in the list view is gone from the month view', async () => {
  const events = [eventOn('Chess', '2030-08-09')];
  // The list view reads the events from the hub and the month view from the shop. Both answers are
  // built from one array, so the deletion below affects both.
  const answers = {
    'GET /organizer/hub': () => ({ roles: {}, events: [...events] }),
    'DELETE /shops/s1/events/Chess': () => {
      events.length = 0;
      return 204;
    },
  };
  const { text, press, confirm, find } = await openCalendar(events, answers, [...ALL, 'event.delete']);
  expect(find('[data-event="Chess"]').textContent).toContain('Chess');
  await press('List');
  await vi.dynamicImportSettled();
  await settled();
  expect(text('.qlmr-sh-page')).toMatch(/^Calendar.*Events.*Upcoming 1.*Chess/);
  await press('Delete');
  await confirm();
  // Leaving the list drops the loaded events and requests them again. Without that the month would
  // still show the deleted one.
  await press('Month');
  await settled();
  expect(text('[data-role="calendar"]')).not.toContain('Chess');
});

test('typed values are kept when another day is selected, and invalid ones aren’t sent', async () => {
  const page = await openCalendar([], { 'POST /shops/s1/events': { id: 'e1' } });
  // The first day is only used to type. The second click must change the day in the form and keep
  // name, time, seats and game.
  page.find('[data-day="2030-08-08"]').click();
  await settled();
  page.enter({ name: 'Late Night', time: '22:00', seats: '0' });
  await page.press('Magic: The Gathering');
  page.find('[data-day="2030-08-09"]').click();
  const submit = async () => {
    page.find('form button[type=submit]').click();
    await settled();
  };
  await submit();
  expect(page.text('[role=dialog]')).toContain('Seats must be a whole number from 1 up.');
  // Zero seats are refused in the form itself, before any request.
  expect(page.sent).toEqual([]);
  page.enter({ seats: '8' });
  await submit();
  // The event has the day selected last. It starts at 22:00 and lasts three hours, so it ends at
  // 01:00 on the next day. Both times are local, without an offset.
  expect(page.sent).toEqual([
    {
      title: 'Late Night',
      games: ['Magic: The Gathering'],
      capacity: 8,
      startLocal: '2030-08-09T22:00',
      endLocal: '2030-08-10T01:00',
    },
  ]);
  expect(page.text()).toContain('Event added.');
});

test('adds a monthly event', async () => {
  const page = await openCalendar([], { 'POST /shops/s1/series': { id: 'r2' } });
  page.find('[data-day="2030-08-30"]').click();
  await settled();
  page.enter({ name: 'League', repeats: 'monthly' });
  page.find('form button[type=submit]').click();
  await settled();
  // Aug 30 is the fifth Friday, since ceil(30 / 7) = 5, so `nth` is -1 for the last one. The start
  // at 7 PM in Chicago is midnight UTC on Aug 31.
  expect(page.sent).toEqual([
    {
      rule: { freq: 'monthly_nth', interval: 1, weekday: 5, nth: -1, time: '19:00', durationMinutes: 180 },
      startsOn: '2030-08-31T00:00:00.000Z',
      template: { title: 'League', games: [] },
    },
  ]);
});

test('a moved event keeps its latest time in the shop’s time zone, and a refusal shows its reason', async () => {
  // The event has a time zone of its own, but the times sent below must be those of the shop:
  // 19:00, not 20:00 as in New York.
  const event = eventOn('e1', '2030-08-09', { timeZone: 'America/New_York' });
  // The details of the event as the service has them now. They have no times at first, so the move
  // uses those of the listed event.
  const newest: object = { id: 'e1' };
  const page = await openCalendar([event], {
    'GET /shops/s1/events/e1': newest,
    'PATCH /shops/s1/events/e1': new Refused(409, { error: 'skips_full' }),
  });
  // Dropping an event on its own day changes nothing and sends nothing.
  await page.drag('e1', '2030-08-09');
  expect(page.sent).toEqual([]);
  await page.drag('e1', '2030-08-12');
  // Taking the entries out leaves the list empty for the next move.
  expect(page.sent.splice(0)).toEqual([{ startLocal: '2030-08-12T19:00', endLocal: '2030-08-12T21:00' }]);
  // The start is now 20:00 in Chicago on Aug 9. The first move was refused, so the event is still
  // on that day and can be dragged again.
  Object.assign(newest, { startDate: '2030-08-10T01:00:00Z', endDate: '2030-08-10T03:00:00Z' });
  await page.drag('e1', '2030-08-12');
  expect(page.sent, 'a colleague has made it later').toEqual([
    { startLocal: '2030-08-12T20:00', endLocal: '2030-08-12T22:00' },
  ]);
  expect(page.text()).toContain('This repeating event has had too many single dates changed.');
});

test('moving or skipping a single date of a series needs a confirmation', async () => {
  const page = await openCalendar([eventOn('e1', '2030-08-12', { seriesId: 'r1' })], {
    'PATCH /shops/s1/events/e1': 204,
    'POST /shops/s1/series/r1/skip': 204,
  });
  // Unlike a single event, a date of a series is moved only after the question is answered.
  await page.drag('e1', '2030-08-13');
  expect(page.text()).toContain('Move just this one to Tuesday, Aug 13?');
  expect(page.sent).toEqual([]);
  await page.press('Cancel');
  page.find('[data-event="e1"]').click();
  await settled();
  await page.press('Skip This One');
  await page.confirm();
  // The occurrence is named by its start, 7 PM on Aug 12 in Chicago. The cancelled move has left
  // no request behind.
  expect(page.sent).toEqual([{ occurrenceStart: '2030-08-13T00:00:00.000Z' }]);
});

test('changes all dates of a series', async () => {
  const page = await openCalendar([eventOn('e1', '2030-08-12', { seriesId: 'r1' })], {
    'PATCH /shops/s1/series/r1': {},
  });
  page.find('[data-event="e1"]').click();
  await settled();
  await page.press('Edit All');
  page.enter({ name: 'Late Bingo', time: '20:00', seats: '' });
  await page.press('Save for All Dates');
  await page.confirm();
  // Only the time differs in the rule, whose unknown `freq` is kept. Empty seats remove the
  // capacity of 8, while the cost, which isn't entered here, stays.
  expect(page.sent).toEqual([
    { rule: { ...RULE, time: '20:00' }, template: { title: 'Late Bingo', games: [], cost: '$5' } },
  ]);
});

test('future dates of a series are shown unless the service has created their events', async () => {
  const dates = ['2030-08-07', '2030-08-14'].map((day) => new Date(`${day}T19:00-05:00`));
  // Stands in for the host's own calculation and returns both dates, whatever rule or range it is
  // asked for.
  qlmrNamespace().shops = { expandSeries: () => dates, recurrenceLabel: () => 'Every Wednesday' };
  const page = await openCalendar([eventOn('e1', '2030-08-07', { seriesId: 'r1' })]);
  qlmrNamespace().shops = {};
  const shown = [...page.container.querySelectorAll('[data-event]')].map((item) =>
    item.getAttribute('data-event'),
  );
  // Aug 7 is left out because `e1` belongs to the same series and starts at the same moment. Aug
  // 14 has no event yet and gets an id made of the series and its start.
  expect(shown).toEqual(['e1', `v:r1:${dates[1]?.getTime()}`]);
});

test('the list view uses a replaced events page', async () => {
  // The registry of pages is shared, so the original entry is remembered here and put back at the
  // end.
  const { events } = storeHubPages();
  const unmount = vi.fn();
  const mount = vi.fn((element: HTMLElement) => {
    element.textContent = 'Theirs';
    return { unmount };
  });
  storeHubPages().events = { id: 'events', title: 'Events', mount };
  const page = await openCalendar([]);
  await page.press('List');
  expect(page.text()).toContain('Theirs');
  await page.press('Month');
  // Switching back to the month must release the hosted page, and do so only once.
  expect(unmount).toHaveBeenCalledOnce();
  if (events) storeHubPages().events = events;
});
