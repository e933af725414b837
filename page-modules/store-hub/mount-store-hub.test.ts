/*
 * Runs the whole hub on a fake host that answers by route. Before each test, three stub pages are
 * registered that write the shop's name, their own id and the `id` parameter into their element,
 * so the text of the main area tells which page is open for which shop. Tests then act through the
 * mounted hub or through a context collected in `visits`, and compare the text, the visits and the
 * calls of the host's `go`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, lateAnswer, settled } from '#modules/kit/frame/testing/fake-host';
import { storeHub } from './mount-store-hub';
import type { RegisteredPageHandle, StoreHubPageContext } from './store-hub';
import { mountedStoreHub, sampleShop } from './testing/mounted-store-hub';

const SHOP = 'GET /shops/s1';
const OTHER = 'GET /shops/s2';
const shop = sampleShop(['screens.manage']);
const other = sampleShop(['screens.manage'], { id: 's2', name: 'Pip' });

/** The contexts passed to mounted pages, latest last. */
let visits: StoreHubPageContext[];
/**
 * The stub pages share this handle, so setting `canLeave` or `update` on it affects whichever of
 * them is open, even after it was mounted.
 */
let handle: RegisteredPageHandle;

beforeEach(() => {
  vi.useFakeTimers();
  // The hub remembers the last shop in the storage, which would otherwise decide what the next
  // test opens.
  localStorage.clear();
  visits = [];
  handle = { unmount: vi.fn() };
  for (const id of ['overview', 'calendar', 'posts'] as const) {
    // Registering an id again replaces the earlier page, so repeating this before each test leaves
    // no duplicates.
    storeHub.registerPage({
      id,
      title: id,
      mount(element, context) {
        element.textContent = `${context.shop.name} ${id} ${context.params.id ?? ''}`;
        visits.push(context);
        return handle;
      },
    });
  }
});
afterEach(() => {
  vi.useRealTimers();
});

const page = '[data-sh="main"]';

// The last column says whether the host is told of the move. That happens only if the hub ends up
// somewhere other than requested: "home" becomes the overview, and without a `shopId` the hub
// chooses one. The shop "s9" on the overview is what was asked for, so nothing is reported.
test.each([
  ['the requested shop, even if it isn’t listed', { shopId: 's9' }, null, 's9', false],
  ['the overview for an unknown page', { shopId: 's1', page: 'home' }, null, 's1', true],
  ['the last shop used', {}, 's2', 's2', true],
  ['the first shop if the last one used is gone', {}, 's7', 's1', true],
])('opens %s', async (_, options, last, opened, isTold) => {
  if (last) localStorage.setItem('qlmr.storehub.shop', last);
  const go = vi.fn();
  await mountedStoreHub(
    { [`GET /shops/${opened}`]: sampleShop(['shop.edit'], { id: opened }) },
    { page: 'overview', ...options, nav: { go } },
  );
  // A single visit shows that the page was mounted once, not again after a second choice.
  expect(visits.map(({ shopId }) => shopId)).toEqual([opened]);
  expect(visits[0]?.shop).toEqual(sampleShop(['shop.edit'], { id: opened }));
  expect(go.mock.calls).toEqual(isTold ? [['overview', {}, opened]] : []);
  expect(localStorage.getItem('qlmr.storehub.shop')).toBe(opened);
});

const listed = { shops: [{ id: 's1' }] };

// The first two rows answer the request for the shop properly, yet the failed list decides. `{}`
// is a successful answer without a `shops` array, which is treated like an unreachable server.
// `[]` arrives successfully but isn't a shop, so it reads the same as a 404.
test.each<[string, Answer, Answer, string]>([
  ['an ended session', 401, shop, 'Sign in again'],
  ['no list of shops', {}, shop, 'Could not reach the server'],
  ['no answer', 0, 0, 'Could not reach the server'],
  ['a shop of others', listed, 403, "You don't have access to this shop"],
  ['an unknown shop', listed, 404, 'Shop not found'],
  ['something else than a shop', listed, [], 'Shop not found'],
])('explains %s', async (_, shops, one, said) => {
  const { text } = await mountedStoreHub({ 'GET /me/shops': shops, [SHOP]: one }, { shopId: 's1' });
  expect(text(page)).toContain(said);
  expect(visits).toEqual([]);
});

test('a retry opens the page that was requested meanwhile', async () => {
  // The route below is a function, so it reads this variable at the time of each request and the
  // retry gets the new answer.
  let answer: Answer = 500;
  const { go, press, text } = await mountedStoreHub({ [SHOP]: () => answer }, { shopId: 's1' });
  // While the error is shown there is no page to leave, so this only stores the place. The retry
  // then opens it.
  go('posts', { id: 'new' });
  answer = shop;
  await press('Try Again');
  expect(text(page)).toBe('Lantern posts new');
});

test('without a shop, the status of submitted shops is shown', async () => {
  const pending = [
    { id: 'a', name: 'Attic', status: 'PENDING' },
    { id: 'b', name: 'Cellar', status: 'REJECTED' },
  ];
  const { text } = await mountedStoreHub({ 'GET /me/shops': { shops: [], pending } });
  expect(text(page)).toMatch(/Attic.*email you.*Cellar.*Contact support.*You don't manage a shop yet/);
});

test.each([
  ['entryFees.manage', true],
  ['screens.manage', false],
])('with the right %s, the navigation lists billing: %s', async (right, isShown) => {
  // Only billing is left out of the navigation for lack of its right. Staff stays listed, and
  // explains the missing permission when opened.
  const { container, go, text } = await mountedStoreHub({ [SHOP]: sampleShop([right]) }, { shopId: 's1' });
  const items = [...container.querySelectorAll('[data-sh="side"] [data-sh-nav]')];
  const names = items.map((item) => item.textContent?.trim());
  expect(names).toEqual([
    'Overview',
    'Calendar',
    'Screens',
    'Posts',
    'Tournaments',
    'Staff & Access',
    'Shop Profile',
    ...(isShown ? ['Billing'] : []),
  ]);
  go('staff');
  expect(text(page)).toContain('You need the staff permission to use this page.Back to Overview');
  // The name "events" leads to the calendar, and the parameters are kept.
  go('events', { id: 'e1' });
  expect(text(page)).toBe('Lantern calendar e1');
});

test('a page that refuses to be left is left once, when it calls `proceed`', async () => {
  // Collects one `proceed` for each attempt to leave: the first for the posts, the second for the
  // shop "s2".
  const held: (() => void)[] = [];
  handle.canLeave = (proceed) => {
    held.push(proceed);
    return false;
  };
  const { go, text, switchTo } = await mountedStoreHub({ [SHOP]: shop, [OTHER]: other }, { shopId: 's1' });
  go('posts');
  await switchTo('s2');
  expect(text(page)).toBe('Lantern overview');
  // Confirming the second attempt carries out the switch, although the first is still waiting.
  held[1]?.();
  await settled();
  expect(text(page)).toBe('Pip overview');
  // Both callbacks belong to a page that is no longer open, so calling them late must change
  // nothing.
  for (const proceed of held) proceed();
  expect(text(page)).toBe('Pip overview');
});

test('the shop switcher takes the focus and returns it to its button', async () => {
  const { find, switchTo } = await mountedStoreHub({ [SHOP]: shop, [OTHER]: other }, { shopId: 's1' });
  const button = find('[data-sh-switch]');
  button.focus();
  button.click();
  find('[data-sh-sw-pick="s1"]').focus();
  const press = (key: string) =>
    document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  // The first shop has nothing above it, so the focus stays there.
  press('ArrowUp');
  expect(document.activeElement).toBe(find('[data-sh-sw-pick="s1"]'));
  press('ArrowDown');
  expect(document.activeElement).toBe(find('[data-sh-sw-pick="s2"]'));
  press('Escape');
  expect(document.activeElement).toBe(button);
  await switchTo('s2');
  // The switch redraws the hub, so the button is looked up again instead of using `button`.
  expect(document.activeElement).toBe(find('[data-sh-switch]'));
});

test('the search field of the switcher keeps the focus while results change', async () => {
  // Six shops are enough for the switcher to offer its search field.
  const shops = Array.from({ length: 6 }, (_, index) => ({ id: `s${index + 1}`, name: `Shop ${index + 1}` }));
  const { find, text } = await mountedStoreHub(
    { 'GET /me/shops': { shops }, [SHOP]: shop },
    { shopId: 's1' },
  );
  find('[data-sh-switch]').click();
  const search = find('[data-sh-sw-q]') as HTMLInputElement;
  search.focus();
  for (const [typed, found] of Object.entries({ x: 'No shops match.', 'shop 1': 'Shop 1' })) {
    search.value = typed;
    // Each input event redraws the hub, and the same field must still have the focus afterwards.
    search.dispatchEvent(new Event('input', { bubbles: true }));
    expect(text('[data-sh-sw-list]')).toContain(found);
    expect(document.activeElement).toBe(search);
  }
});

test('new params are passed to the open page without asking `canLeave`', async () => {
  const go = vi.fn();
  const update = vi.fn();
  // Refuses each attempt to leave, so the changes below would get stuck if they asked.
  handle.canLeave = () => false;
  const { text, unmount } = await mountedStoreHub(
    { [SHOP]: shop },
    { shopId: 's1', page: 'overview', nav: { go } },
  );
  const [visit] = visits;
  // The handle has no `update` yet, so the page is mounted again, which makes the second visit.
  // The host is told only `tab`, as `step` is dropped here.
  visit?.nav.setParams({ tab: 'a', step: '7' });
  expect(text(page)).toBe('Lantern overview');
  expect(visits).toHaveLength(2);
  handle.update = update;
  // These are the current parameters, so neither the page nor the host hears of them. Only the
  // change to "b" reaches `update`.
  visits[1]?.nav.setParams({ tab: 'a' });
  visits[1]?.nav.setParams({ tab: 'b' });
  expect(update.mock.calls).toEqual([[{ tab: 'b' }]]);
  expect(visits[1]?.params).toEqual({ tab: 'b' });
  unmount();
  // After unmounting, a change is ignored, which is why `go` has just two calls.
  visits[1]?.nav.setParams({ tab: 'c' });
  expect(go.mock.calls.map(([name, params]) => [name, params])).toEqual([
    ['overview', { tab: 'a' }],
    ['overview', { tab: 'b' }],
  ]);
});

test('late answers for a previous shop are ignored', async () => {
  const late = lateAnswer();
  let answer: Answer = shop;
  const { switchTo, text } = await mountedStoreHub(
    { [SHOP]: () => answer, [OTHER]: other },
    { shopId: 's1' },
  );
  const [visit] = visits;
  answer = late.answer;
  // This request is still waiting when the other shop opens. The switch gives the hub a new cache,
  // by which the refresh notices that its answer is outdated.
  const refreshed = visit?.refreshShop();
  await switchTo('s2');
  await late.come(sampleShop([], { name: 'Late' }));
  expect(await refreshed).toBeNull();
  expect(visit?.alive()).toBe(false);
  expect(text()).not.toContain('Late');
  expect(text(page)).toBe('Pip overview');
});

test('each toast is shown for five seconds, and unmounting removes everything', async () => {
  const { text, unmount, container } = await mountedStoreHub({ [SHOP]: shop }, { shopId: 's1' });
  const [visit] = visits;
  visit?.toast('ok', 'Saved');
  await vi.advanceTimersByTimeAsync(3000);
  visit?.toast('error', 'Lost');
  // 7.9 s after the first toast and 4.9 s after the second. The first one's time ran out at 5 s
  // and must not take the second away.
  await vi.advanceTimersByTimeAsync(4900);
  expect(text('[data-sh="toast"]')).toBe('Lost');
  await vi.advanceTimersByTimeAsync(200);
  expect(text('[data-sh="toast"]')).toBe('');
  unmount();
  // Unmounting twice must not call the page's `unmount` again.
  unmount();
  // The hub's own place for toasts is gone, so a late message appears directly in the body.
  visit?.toast('error', 'Not saved');
  expect(document.querySelector('body > [role="alert"]')?.textContent).toBe('Not saved');
  expect(handle.unmount).toHaveBeenCalledOnce();
  expect(container.innerHTML).toBe('');
  expect(document.head.querySelector('[data-qlmr-display-fonts]')).toBeNull();
});
