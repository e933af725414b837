/*
 * Tests the directory page through the text it shows and the calls it makes, against canned
 * answers keyed by method, path and query. `open` installs the answers, renders the page in a
 * memory router and returns helpers to read the calls recorded so far. Expected calls are written
 * out with their full query, so the order of the parameters counts as well. Stored values and the
 * sign-in flag are reset after each test, because the page reads both.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { afterEach, expect, test, vi } from 'vitest';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { useAuthStore } from '../../core/session/auth-store';
import { fill, press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { eventually, render } from '../../core/testing/render';
import { ShopsDirectoryPage } from './shops-directory-page';

vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});

afterEach(() => {
  localStorage.clear();
  useAuthStore.setState({ isAuthenticated: false });
});

const shop = (id: string, more = {}) => ({ id, name: `Shop <${id}>`, city: 'Chicago', ...more });

function open(answers: Parameters<typeof fakeService>[0]) {
  const requests = fakeService(answers);
  const { host, shows } = render(
    <MemoryRouter>
      <ShopsDirectoryPage />
    </MemoryRouter>,
  );
  return { host, shows, calls: () => requests.map(({ call }) => call) };
}

// Must be the first test: `useMapsEnabled` caches the answer for all of them.
test('the map gets the pins as the service sent them, and selecting one scrolls to its card', async () => {
  // The extra `shape` must arrive at the map too, since the check below compares whole pins.
  const pins = [{ id: 'a', lat: 41.9, lng: -87.6, shape: 'star' }];
  // Choosing the map with no category selected adds the default one, so the list is requested a
  // second time, and the pins are requested with that category.
  const { host, shows } = open({
    'GET /api/config/maps': { enabled: true },
    'GET /api/shops?page=1': { shops: [shop('a')], total: 1, pageSize: 20 },
    'GET /api/shops?categories=board_games&page=1': { shops: [shop('a')], total: 1, pageSize: 20 },
    'GET /api/shops/map-pins?category=all&categories=board_games': { pins, unmapped: 1 },
  });
  await shows('1 store found');
  // The Map option exists only once maps are known to be enabled, which is a request of its own,
  // so the press is retried until it succeeds.
  await vi.waitFor(() => press('Map'));
  await shows('1 shop not on map');
  const sent = vi.fn();
  const map = { postMessage: sent };
  Object.defineProperty(host.querySelector('iframe'), 'contentWindow', { value: map });
  const hear = (data: object, origin = SERVER_ORIGIN) => {
    const message = new MessageEvent('message', { origin, data });
    Object.defineProperty(message, 'source', { value: map });
    act(() => window.dispatchEvent(message));
  };
  // The same message from another origin must not make the page post the pins.
  hear({ type: 'qlmr-map-ready' }, 'https://elsewhere.example');
  expect(sent).not.toHaveBeenCalled();
  hear({ type: 'qlmr-map-ready' });
  expect(sent).toHaveBeenCalledWith(expect.objectContaining({ type: 'qlmr-map-pins', pins }), SERVER_ORIGIN);
  const leads = vi.spyOn(Element.prototype, 'scrollIntoView');
  hear({ type: 'qlmr-map-select', shopId: 'a' });
  expect(leads).toHaveBeenCalledOnce();
});

test('a new search starts on page 1, and five digits are searched as a ZIP code', async () => {
  // 45 shops at 20 per page make ceil(45 / 20) = 3 pages, so there is a button for page 3. The
  // distance 3.26 is shown as 3.3.
  const answer = { shops: [shop('a', { distance: 3.26 })], total: 45, pageSize: 20 };
  const { shows, calls } = open({
    'GET /api/shops?page=1': answer,
    'GET /api/shops?page=3': answer,
    'GET /api/shops?zip=60614&page=1': { shops: [], total: 0, pageSize: 20 },
  });
  await shows('45 stores found');
  await shows('Chicago · 3.3 mi');
  await press('3');
  await eventually(() => expect(calls()).toContain('GET /api/shops?page=3'));
  // The trailing space is trimmed before the ZIP check; otherwise the text would go out as `q`.
  await fill('Search shops by name, city, or zip', '60614 ');
  await shows('No shops match these filters');
  // A single call proves that page 3 wasn't carried over: the first request for the ZIP code
  // already asks for page 1.
  expect(calls().filter((call) => call.includes('zip'))).toEqual(['GET /api/shops?zip=60614&page=1']);
  await press('Clear filters');
  await shows('45 stores found');
  expect(
    calls()
      .filter((call) => call.includes('/api/shops?'))
      .at(-1),
  ).toBe('GET /api/shops?page=1');
});

test('a search is sent after a pause in typing, and not for a field emptied in between', async () => {
  const found = (id: string) => ({ shops: [shop(id)], total: 1 });
  const { shows, calls } = open({
    'GET /api/shops?page=1': found('a'),
    'GET /api/shops?q=dice&page=1': found('dice'),
    'GET /api/shops?q=magic&page=1': found('magic'),
  });
  for (const text of ['dice', 'magic']) {
    // Emptying the field and typing again at once must not send the search without text in
    // between.
    await fill('Search shops by name, city, or zip', '');
    await fill('Search shops by name, city, or zip', text);
    await shows(`Shop <${text}>`);
  }
  expect(calls().filter((call) => call.startsWith('GET /api/shops?'))).toEqual([
    'GET /api/shops?page=1',
    'GET /api/shops?q=dice&page=1',
    'GET /api/shops?q=magic&page=1',
  ]);
});

test('following is shown at once and reverted if the request fails', async () => {
  useAuthStore.setState({ isAuthenticated: true });
  let refuse = () => {};
  // The answer is held back until `refuse` is called, so the state during the request can be
  // checked.
  const answer = new Promise<Response>((resolve) => {
    refuse = () => resolve(refusal(500));
  });
  const { host, shows } = open({
    'GET /api/shops?page=1': { shops: [shop('a')], total: 1, pageSize: 20 },
    'POST /api/shops/a/favorite': () => answer,
  });
  await shows('1 store found');
  const isFollowed = () => host.querySelector('[data-sp-act="follow"]')?.getAttribute('aria-pressed');
  // The cards are rendered in an effect after the page.
  await eventually(() => expect(isFollowed()).toBe('false'));
  await press('Follow');
  // Checked without waiting, because the button has to change before the service answers.
  expect(isFollowed()).toBe('true');
  refuse();
  await eventually(() => expect(isFollowed()).toBe('false'));
});

test('a notice is shown when the list can’t be loaded', async () => {
  const { shows } = open({ 'GET /api/shops?page=1': refusal(500) });
  await shows('Something went wrong loading shops.');
});
