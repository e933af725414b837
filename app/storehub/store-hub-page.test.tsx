/*
 * Mounts the hub page in a router and checks that the address and the hub follow each other. Fake
 * pages registered before each test write the shop and page into their element and keep their
 * context in visits, through which a test can move the hub as a page would. The helper open hands
 * back readers for the shown text and the number of shop list requests, and click and travel wait
 * for the hub to settle before the test looks.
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

/** The pages that were opened, the latest last. */
let visits: StoreHubPageContext[];
const update = vi.fn();

beforeEach(() => {
  // Neither a stored choice nor the pages seen by one test may decide what the next one finds.
  localStorage.clear();
  update.mockClear();
  visits = [];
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
 * The last path is where the router starts, and those before it are the history to go back to.
 * Passing no shops still leaves the rejected one in pending.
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
  // The tests expect one such request for each opening of the hub, so the number tells a hub
  // opened anew from one that just moved.
  const loads = () => requests.filter(({ call }) => call === 'GET /api/me/shops').length;
  return { host, shown, loads };
}

/**
 * Requests and effects get real time to run through, and act applies the updates they cause before
 * anything is expected.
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

test('the shop that the hub chose takes the place of an address without one', async () => {
  const { shown } = await open(['/', '/store']);
  // The address without a shop is replaced, not added to. Otherwise a step back would reach
  // /store, where a shop is chosen again, and not /.
  expect([address(), shown()]).toEqual(['/store/s1/overview', 's1 overview']);
  await travel(-1);
  expect(address()).toBe('/');
});

test('each move within the hub is a step back, by which the hub opens anew', async () => {
  const { shown, loads } = await open(['/store/s1']);
  expect(address()).toBe('/store/s1');
  await click('[data-sh-nav="posts"]');
  await act(async () => visits.at(-1)?.nav.setParams({ id: 'new', step: '2' }));
  expect(address()).toBe('/store/s1/posts?id=new&step=2');
  // Posts stays mounted when its params change and is told through update. The click before it
  // mounted the page and doesn't count here.
  expect(update).toHaveBeenCalledTimes(1);
  await click('[data-sh-switch]');
  await click('[data-sh-sw-pick="s2"]');
  // Switching the shop inside the hub keeps the page and doesn't ask for the shop list again,
  // hence still 1.
  expect([address(), shown(), loads()]).toEqual(['/store/s2/posts', 's2 posts', 1]);

  await travel(-1);
  expect([address(), shown(), loads()]).toEqual(['/store/s1/posts?id=new&step=2', 's1 posts', 2]);
  await travel(-1);
  // Going back opens the hub anew even within one shop, so the page is mounted with the params of
  // the address, here none.
  expect([address(), visits.at(-1)?.params]).toEqual(['/store/s1/posts', {}]);
  await travel(-1);
  // Three steps back added one load each: 1 + 3 = 4.
  expect([address(), shown(), loads()]).toEqual(['/store/s1', 's1 overview', 4]);
});

test('the old name of the calendar leads on, and holds nobody up on the way back', async () => {
  const { shown, loads } = await open(['/', '/store/s1/events?id=e1']);
  expect([address(), shown(), loads()]).toEqual(['/store/s1/calendar?id=e1', 's1 calendar', 1]);
  await travel(-1);
  expect(address()).toBe('/store/s1/calendar?id=e1');
  await travel(-1);
  expect(address()).toBe('/');
});

/**
 * Suspends its reader for good, so that the way to /settings stays unfinished while the hub
 * reports another move.
 */
const never = new Promise<never>(() => {});

/** A screen that is still loading. */
const Coming = () => use(never);

test('who is on the way elsewhere is not taken back by what the hub does late', async () => {
  fakeService({ 'GET /api/me/shops': { shops: [{ id: 's1' }] }, 'GET /api/shops/s1': { id: 's1' } });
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
  // Moves through the context of the page visited last, which the test still holds after the
  // address has gone on.
  const move = (id: string) => act(async () => visits.at(-1)?.nav.setParams({ id }));
  await move('new');
  expect(location.hash).toBe('#/store/s1/posts?id=new');
  location.hash = '#/settings';
  await settled();
  await move('p1');
  expect(location.hash).toBe('#/settings');
});

test('a link leads out of the hub once nothing unsaved is lost by it', async () => {
  await open(['/store/s1/posts']);
  let goOn = () => {};
  // Returning true holds the click back, and proceed is kept to be called later, as a page with
  // unsaved input would do.
  const end = onLink((proceed) => {
    goOn = proceed;
    return true;
  });
  // The link has to sit inside the hub's element, because that is where the host page listens for
  // clicks.
  const link = document.createElement('a');
  link.href = '/local-shops/s1';
  document.querySelector('.qlmr-sh-page')?.append(link);
  await click('[href="/local-shops/s1"]');
  expect(address()).toBe('/store/s1/posts');
  act(() => goOn());
  // Ends the hold, so that it doesn't reach into other tests.
  end();
  expect(address()).toBe('/local-shops/s1');
});

test('whoever had a shop rejected writes to support without leaving', async () => {
  // Without shops none is chosen, so the address stays /store, and the support link opens the form
  // beside the hub instead of navigating.
  const { host } = await open(['/store'], []);
  await click('[href="/support/ticket"]');
  expect(host.textContent).toContain('What happened?');
  expect(address()).toBe('/store');
});
