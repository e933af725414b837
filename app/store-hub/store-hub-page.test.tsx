/*
 * Runs the real hub inside the host page, with stub pages and a fake service, to check how the hub
 * and the browser history follow each other. The helper open renders the routes and waits. The
 * tests then click or travel and compare the address, the visible page and the number of loads.
 */
import { act, use } from 'react';
import { HashRouter, MemoryRouter, Route, Routes } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import { onLink } from '#modules/kit/dom/on-link';
import { storeHub } from '#modules/store-hub/mount-store-hub';
import type { StoreHubPageContext } from '#modules/store-hub/store-hub';
import { Address, address, goTo } from '../core/testing/address';
import { fakeService } from '../core/testing/fake-service';
import { render } from '../core/testing/render';
import { StoreHubHostPage } from './store-hub-page';

/** All pages that were opened, oldest first. */
let visits: StoreHubPageContext[];
/**
 * Shared by the stub pages, so its calls show that a page was updated in place instead of being
 * mounted again.
 */
const update = vi.fn();

beforeEach(() => {
  localStorage.clear();
  update.mockClear();
  visits = [];
  // Each stub writes its shop and name into the element, which is how a test recognizes the page
  // on screen. It also records its context, through which the test can navigate as the page would.
  for (const id of ['overview', 'posts', 'calendar'] as const) {
    const mount = (element: HTMLElement, context: StoreHubPageContext) => {
      element.textContent = `${context.shop.name} ${id}`;
      visits.push(context);
      return { update };
    };
    storeHub.registerPage({ id, title: id, mount });
  }
});

/**
 * The router starts at the last of the paths. Those before it are the entries that going back can
 * reach.
 */
async function open(paths: string[], shops = [{ id: 's1' }, { id: 's2' }]) {
  const shop = (id: string) => ({ id, name: id, viewerCan: ['shop.edit'] });
  const requests = fakeService({
    'GET /api/me/shops': {
      shops,
      pending: [{ id: 's3', name: 'Attic', status: 'REJECTED' }],
    },
    'GET /api/shops/s1': shop('s1'),
    'GET /api/shops/s2': shop('s2'),
  });
  const page = <StoreHubHostPage SupportForm={() => <p>What happened?</p>} />;
  const { host } = render(
    <MemoryRouter initialEntries={paths}>
      <Address />
      <Routes>
        <Route path="/store" element={page} />
        <Route path="/store/:shopId" element={page} />
        <Route path="/store/:shopId/:page" element={page} />
        <Route path="*" element={null} />
      </Routes>
    </MemoryRouter>,
  );
  await settled();
  const shown = () => host.querySelector('.qlmr-sh-page')?.textContent;
  // The hub asks for the player's shops when it is mounted, so this count tells how often that
  // happened.
  const loads = () => requests.filter(({ call }) => call === 'GET /api/me/shops').length;
  return { host, shown, loads };
}

/**
 * Gives the fake answers and the effects that follow them time to finish inside act, so that React
 * has rendered before anything is compared.
 */
const settled = () => act(() => new Promise((resolve) => setTimeout(resolve, 20)));

async function click(selector: string) {
  act(() => document.querySelector<HTMLElement>(selector)?.click());
  await settled();
}

async function travel(step: number) {
  await goTo(step);
  await settled();
}

test("if the address names no shop, the hub's choice replaces it in the history", async () => {
  // Had the hub added an entry instead of replacing "/store", going back would end there and lead
  // forward again.
  const { shown } = await open(['/', '/store']);
  expect([address(), shown()]).toEqual(['/store/s1/overview', 's1 overview']);
  await travel(-1);
  expect(address()).toBe('/');
});

test('each page opened in the hub is a history entry, and going back mounts the hub again', async () => {
  const { shown, loads } = await open(['/store/s1']);
  expect(address()).toBe('/store/s1');
  await click('[data-sh-nav="posts"]');
  await act(async () => visits.at(-1)?.nav.setParams({ id: 'new', step: '2' }));
  expect(address()).toBe('/store/s1/posts?id=new&step=2');
  // New parameters reach the open page through update, without a second mount.
  expect(update).toHaveBeenCalledTimes(1);
  await click('[data-sh-switch]');
  await click('[data-sh-sw-pick="s2"]');
  // Switching shops keeps the page and drops its parameters. The hub made this change itself, so
  // there is still only one load.
  expect([address(), shown(), loads()]).toEqual(['/store/s2/posts', 's2 posts', 1]);

  await travel(-1);
  // Going back changes the address from outside the hub, which mounts it anew. Each of the three
  // steps back therefore adds a load, from 1 up to 4.
  expect([address(), shown(), loads()]).toEqual(['/store/s1/posts?id=new&step=2', 's1 posts', 2]);
  await travel(-1);
  expect([address(), visits.at(-1)?.params]).toEqual(['/store/s1/posts', {}]);
  await travel(-1);
  expect([address(), shown(), loads()]).toEqual(['/store/s1', 's1 overview', 4]);
});

test('the old name of the calendar redirects, and the player can go back past it', async () => {
  const { shown, loads } = await open(['/', '/store/s1/events?id=e1']);
  expect([address(), shown(), loads()]).toEqual(['/store/s1/calendar?id=e1', 's1 calendar', 1]);
  await travel(-1);
  // The first step back lands on the old address, which redirects again. This time the redirect
  // replaces the entry, so the next step reaches "/" instead of being caught once more.
  expect(address()).toBe('/store/s1/calendar?id=e1');
  await travel(-1);
  expect(address()).toBe('/');
});

/**
 * Suspends its screen for good. The hub can then still be mounted and report changes although the
 * address has already moved on.
 */
const never = new Promise<never>(() => {});

/** A screen that never finishes loading. */
const Coming = () => use(never);

test("a late change of the hub's page doesn't bring back a player who is leaving for another screen", async () => {
  fakeService({ 'GET /api/me/shops': { shops: [{ id: 's1' }] }, 'GET /api/shops/s1': { id: 's1' } });
  // HashRouter works on the real location, so the test starts and leaves through the hash, not
  // through the memory history of the other tests.
  location.hash = '#/store/s1/posts';
  render(
    <HashRouter>
      <Routes>
        <Route path="/store/:shopId/:page" element={<StoreHubHostPage SupportForm={() => null} />} />
        <Route path="/settings" element={<Coming />} />
      </Routes>
    </HashRouter>,
  );
  await settled();
  const move = (id: string) => act(async () => visits.at(-1)?.nav.setParams({ id }));
  await move('new');
  expect(location.hash).toBe('#/store/s1/posts?id=new');
  location.hash = '#/settings';
  await settled();
  // The player is already on the way to the settings, so this report must not write the hub's
  // address over theirs.
  await move('p1');
  expect(location.hash).toBe('#/settings');
});

test('a link out of the hub asks first if there is unsaved input', async () => {
  await open(['/store/s1/posts']);
  let goOn = () => {};
  // Stands in for a page with unsaved input. Returning true holds the navigation back, and calling
  // the kept function lets it continue.
  const end = onLink((proceed) => {
    goOn = proceed;
    return true;
  });
  const link = document.createElement('a');
  link.href = '/local-shops/s1';
  // Clicks are intercepted within the hub's element, so the link has to be placed inside it.
  document.querySelector('.qlmr-sh-page')?.append(link);
  await click('[href="/local-shops/s1"]');
  expect(address()).toBe('/store/s1/posts');
  act(() => goOn());
  end();
  expect(address()).toBe('/local-shops/s1');
});

test('a player whose shop was rejected can write to support without leaving the hub', async () => {
  // Without shops of their own, the player has only the rejected one, and the hub leaves the
  // address at "/store".
  const { host } = await open(['/store'], []);
  await click('[href="/support/ticket"]');
  expect(host.textContent).toContain('What happened?');
  // The support path opens the form above the hub instead of navigating.
  expect(address()).toBe('/store');
});
