/*
 * Tests the shop page against a fake service and a fixed clock. `open` renders the page behind its
 * real route pattern, so the id comes from the address as it does in use. The tests then wait for
 * a text with `shows` and look into single sections with `block`.
 */
import { MemoryRouter, Route, Routes } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { ShopDetailPage } from './shop-detail-page';

// Vitest moves this call above the imports, so the factory has to import its fake dynamically.
vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});

// Months count from 0, so this is 14 March 2030, 20:00 UTC, or 3 PM in Chicago. Only `Date` is
// faked; real timers go on running, so waiting still works.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: Date.UTC(2030, 2, 14, 20) }));
afterEach(() => {
  vi.useRealTimers();
});

/**
 * Empty answers for the side requests of the page. `open` spreads them first, so a test can
 * replace one by using the same key.
 */
const NONE = { 'GET /api/shops/s1/tournaments': { tournaments: [] }, 'GET /api/feeds': { feeds: [] } };

function open(answers: Parameters<typeof fakeService>[0], address = '/local-shops/s1') {
  const requests = fakeService({ ...NONE, ...answers });
  const { host, shows } = render(
    <MemoryRouter initialEntries={[address]}>
      <Routes>
        <Route path="/local-shops/:shopId" element={<ShopDetailPage />} />
      </Routes>
    </MemoryRouter>,
  );
  // Answers null when the page has left the section out.
  const block = (name: string) => host.querySelector(`[data-shop-block="${name}"]`);
  return { shows, block, requests };
}

// A 404 and a null body both mean that the shop is gone. A 500 and broken JSON count as failures.
test.each([
  ['the shop does not exist', () => refusal(404), 'This shop no longer exists.'],
  ['the service answers null', () => Response.json(null), 'This shop no longer exists.'],
  ['the service fails', () => refusal(500), 'Something went wrong loading this shop.'],
  ['the answer is truncated', () => new Response('{"id":'), 'Something went wrong loading this shop.'],
])('a notice is shown when %s', async (_, answer, text) => {
  await open({ 'GET /api/shops/s1': answer }).shows(text);
});

test('an id with a space is sent encoded instead of being rejected by the client', async () => {
  // The tournaments of this id have no prepared answer, yet the notice still appears, because the
  // page ignores a failure of that request. The call is made even though the shop itself is
  // refused, as neither waits for the other.
  const { shows, requests } = open({ 'GET /api/shops/a%20shop': refusal(404) }, '/local-shops/a%20shop');
  await shows('This shop no longer exists.');
  expect(requests.map(({ call }) => call)).toContain('GET /api/shops/a%20shop/tournaments');
});

test('events of tonight have their own section, and each tournament is linked once', async () => {
  const event = (id: string, startDate: string, joinCode: string) => ({
    id,
    title: id,
    startDate,
    tournament: { id, status: 'registration', joinCode },
  });
  // In Chicago, 04:30 UTC is 11:30 PM on the 14th and so tonight, while 05:30 UTC is 12:30 AM on
  // the 15th and so later. The join codes of Late Cup differ only in case and must still match.
  const { shows, block } = open({
    'GET /api/shops/s1': {
      id: 's1',
      name: 'The Ninth Pip',
      timezone: 'America/Chicago',
      events: [
        event('Late Cup', '2030-03-15T04:30:00Z', 'AB12CD'),
        event('Next Cup', '2030-03-15T05:30:00Z', ''),
      ],
    },
    'GET /api/shops/s1/tournaments': {
      tournaments: [
        { name: 'Late Cup', status: 'registration', code: 'ab12cd' },
        { name: 'Old Cup', status: 'complete' },
        { name: 'Gone Cup', status: 'cancelled' },
      ],
    },
  });
  // This text comes from the tournaments answer, so both requests have been dealt with by the time
  // the checks below run.
  await shows('Old Cup');
  expect(block('tournaments')?.textContent).not.toContain('Gone Cup');
  expect(block('tonight')?.textContent).toContain('Late Cup11:30 PM');
  expect(block('tonight')?.textContent).not.toContain('Sign up');
  // Next Cup has an empty join code, so its link falls back to the id.
  expect(block('events')?.querySelector('a[href="/tournament/join/Next%20Cup"]')).not.toBeNull();
});
