/*
 * Renders the directory page in a memory router and uses it as a player would, by pressing,
 * filling and waiting for text. `open` replaces `fetch` and records the query of each event
 * search, so a test can check what was asked as well as what is shown. The clock is fixed before
 * each test, because the month of the calendar and the expected days depend on it.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fill, press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { eventually, render } from '../../core/testing/render';
import { EventsDirectoryPage } from './events-directory-page';

vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});

beforeEach(() => {
  // Only `Date` is faked, so code that waits on timers still runs. Months count from 0, so this is
  // noon on March 14.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2030, 2, 14, 12) });
});
afterEach(() => {
  vi.useRealTimers();
  // The page starts from stored choices such as the ZIP, so one test's leftovers would change how
  // the next one begins.
  localStorage.clear();
});

/**
 * The start is 8 p.m. on March 19 in Chicago, although its UTC date is March 20.
 */
const event = (id: string, more = {}) => ({
  id,
  shopId: 's1',
  title: `Night ${id}`,
  startDate: '2030-03-20T01:00:00.000Z',
  shop: { id: 's1', name: 'The Ninth Pip', city: 'Chicago', state: 'IL', timeZone: 'America/Chicago' },
  counts: { going: 3 },
  ...more,
});

/** Answers searches by their query. `fakeService` would need their exact addresses, which contain the current time. */
function open(answer: (query: URLSearchParams) => object) {
  const searches: URLSearchParams[] = [];
  fakeService({});
  // Taken after `fakeService` has run and before the stub below, so that requests other than event
  // searches go on to the `fetch` in place here.
  const others = fetch;
  vi.stubGlobal('fetch', async (url: string, options?: RequestInit) => {
    const { pathname, searchParams } = new URL(url);
    if (pathname !== '/api/events') return others(url, options);
    searches.push(searchParams);
    const made = answer(searchParams);
    return made instanceof Response ? made : Response.json(made);
  });
  const { host, shows } = render(
    <MemoryRouter>
      <EventsDirectoryPage />
    </MemoryRouter>,
  );
  return { host, shows, searches };
}

test('a new search starts on page 1, and five digits are searched as a ZIP code', async () => {
  const { shows, searches } = open((query) =>
    query.has('zip') ? { events: [], total: 0 } : { events: [event('a')], total: 45, pageSize: 20 },
  );
  await shows('45 events found');
  await shows('3 going');
  // 45 events at 20 a page make 3 pages, so the pager reaches page 3.
  await press('3');
  await eventually(() => expect(searches.at(-1)?.get('page')).toBe('3'));
  await fill('Search events by title, city, or zip', '60614');
  await shows('No events match these filters.');
  expect(Object.fromEntries(searches.at(-1) ?? [])).toMatchObject({ page: '1', zip: '60614', sort: 'date' });
  expect(searches.at(-1)?.has('q')).toBe(false);
  expect(localStorage.getItem('qv_events_zip')).toBe('60614');
  await press('Clear filters');
  await shows('45 events found');
  expect(localStorage.getItem('qv_events_zip')).toBeNull();
});

test('the calendar loads all pages of a month, and puts events on the day of the shop’s time zone', async () => {
  const { host, shows, searches } = open((query) => ({
    events: query.get('pageSize') === '60' ? [event(`of page ${query.get('page')}`)] : [],
    total: 2,
  }));
  await press('Calendar');
  // Each page brings one event with its own ID, so a count of 2 needs both pages.
  const day = () => host.querySelector<HTMLElement>('[aria-label="2 events on day 19"]');
  await eventually(() => expect(day()).not.toBeNull());
  expect(searches.filter((query) => query.get('pageSize') === '60')).toHaveLength(2);
  await act(async () => day()?.click());
  await shows('Tuesday, March 19');
  await press('Next month');
  await shows('April 2030');
  expect(host.textContent).not.toContain('Tuesday, March 19');
});

test('a favorite is reverted if the request fails', async () => {
  const { host, shows } = open(() => ({ events: [event('a')], total: 1 }));
  await shows('1 event found');
  await press('Add to favorites');
  await eventually(() => expect(host.querySelector('[aria-label="Add to favorites"]')).not.toBeNull());
});

test('a notice is shown when the list can’t be loaded', async () => {
  const { shows } = open(() => refusal(500));
  await shows('Something went wrong loading events.');
});
