import { HashRouter, MemoryRouter } from 'react-router';
import { afterEach, expect, test, vi } from 'vitest';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { useAuthStore } from '../../core/session/auth-store';
import { fill, press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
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
  const { host } = render(
    <MemoryRouter>
      <ShopsDirectoryPage />
    </MemoryRouter>,
  );
  const shows = (text: string) => vi.waitFor(() => expect(host.textContent).toContain(text));
  return { host, shows, calls: () => requests.map(({ call }) => call) };
}

test('another search begins at its first page, by ZIP when one is typed', async () => {
  const answer = { shops: [shop('a', { distance: 3.26 })], total: 45, pageSize: 20 };
  const { shows, calls } = open({
    'GET /api/shops?page=1': answer,
    'GET /api/shops?page=3': answer,
    'GET /api/shops?zip=60614&page=1': { shops: [], total: 0, pageSize: 20 },
  });
  await shows('45 stores found');
  await shows('Chicago · 3.3 mi');
  await press('3');
  await vi.waitFor(() => expect(calls()).toContain('GET /api/shops?page=3'));
  await fill('Search shops by name, city, or zip', '60614 ');
  await shows('No shops match these filters');
  expect(calls().filter((call) => call.includes('zip'))).toEqual(['GET /api/shops?zip=60614&page=1']);
  await press('Clear filters');
  await shows('45 stores found');
  expect(
    calls()
      .filter((call) => call.includes('/api/shops?'))
      .at(-1),
  ).toBe('GET /api/shops?page=1');
});

test('following shows at once, and goes back when the service didn’t take it', async () => {
  useAuthStore.setState({ isAuthenticated: true });
  let refuse = () => {};
  const answer = new Promise<Response>((resolve) => {
    refuse = () => resolve(refusal(500));
  });
  const { host, shows } = open({
    'GET /api/shops?page=1': { shops: [shop('a')], total: 1, pageSize: 20 },
    'POST /api/shops/a/favorite': () => answer,
  });
  await shows('1 store found');
  const isFollowed = () => host.querySelector('[data-sp-act="follow"]')?.getAttribute('aria-pressed');
  // The cards are drawn after the page.
  await vi.waitFor(() => expect(isFollowed()).toBe('false'));
  await press('Follow');
  expect(isFollowed()).toBe('true');
  refuse();
  await vi.waitFor(() => expect(isFollowed()).toBe('false'));
});

test('a pin leads to its shop, also to one that stands on another page of the list', async () => {
  window.location.hash = '#/?map=1';
  fakeService({
    'GET /api/shops?page=1': { shops: [shop('a')], total: 45, pageSize: 20 },
    'GET /api/shops/map-pins?category=all': { pins: [] },
  });
  const { host } = render(
    <HashRouter>
      <ShopsDirectoryPage />
    </HashRouter>,
  );
  const frame = () => host.querySelector('iframe');
  await vi.waitFor(() => expect(frame()).not.toBeNull());
  await vi.waitFor(() => expect(host.textContent).toContain('Shop <a>'));
  const pick = (shopId: string) =>
    window.dispatchEvent(
      new MessageEvent('message', {
        origin: SERVER_ORIGIN,
        source: frame()?.contentWindow ?? null,
        data: { type: 'qlmr-map-select', shopId },
      }),
    );
  pick('a');
  expect(window.location.hash).toBe('#/?map=1');
  pick('b');
  await vi.waitFor(() => expect(window.location.hash).toBe('#/local-shops/b'));
});

test('a list that doesn’t load says so', async () => {
  const { shows } = open({ 'GET /api/shops?page=1': refusal(500) });
  await shows('Something went wrong loading shops.');
});
