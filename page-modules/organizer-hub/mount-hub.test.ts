import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, lateAnswer, settled } from '#modules/kit/frame/testing/fake-host';
import { organizerHub } from './mount-hub';
import { mountedHub, mountedSection } from './testing/mounted-hub';
import { sampleHub, sampleShop } from './testing/sample-hub';

vi.mock('./section-table', async (original) => {
  const { HUB_SECTIONS } = await original<typeof import('./section-table')>();
  const { signposts } = await import('./testing/signposts');
  return { HUB_SECTIONS: { ...HUB_SECTIONS, ...signposts.tabs }, SHOP_SECTIONS: signposts.shop };
});

const HUB = 'GET /organizer/hub';
const STAFF = { tab: 'shop', view: 'staff', shopId: 's1', views: ['staff', 'billing'] } as const;
const OF_SHOP = { [HUB]: sampleHub({ shops: [sampleShop([])] }) };
const ADMIN = sampleHub({ roles: { admin: true } });

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('refuses to mount without an element or a shop', () => {
  const root = document.createElement('div');
  expect(() => organizerHub.mount(null)).toThrow('organizerHub.mount requires an element');
  for (const section of [{ tab: 'overview', shopId: 's1' }, { tab: 'shop', shopId: '' }, undefined]) {
    expect(() => organizerHub.mountSection(root, { section } as never)).toThrow('organizerHub.mountSection');
  }
  expect(root.childElementCount).toBe(0);
});

test('shows an error if the hub could not be loaded, and retries', async () => {
  let answer: Answer = 0;
  const { text, press } = await mountedHub({ [HUB]: () => answer });
  expect(text()).toContain('Could not load the hub');
  answer = sampleHub({ shops: [sampleShop([])] });
  await press('Try Again');
  expect(text()).not.toContain('Could not load the hub');
  expect(text()).toContain('The Ninth Pip');
});

test('keeps the old record after a failed refresh, and ignores outdated answers', async () => {
  const late = lateAnswer();
  const answers: Answer[] = [sampleHub({ shops: [sampleShop([])] }), late.answer, 500, 500];
  const { text, refresh } = await mountedHub({ [HUB]: () => answers.shift() ?? 500 });
  void refresh();
  await refresh();
  await late.come(sampleHub({ shops: [sampleShop([], { name: 'Too late' })] }));
  expect(text()).toContain('Could not load the hub');
  expect(text()).toContain('The Ninth Pip');
});

test.each([
  [{ admin: true }, 'administration: reports', true],
  [{ shop: true }, 'Recent activity', false],
])('with the roles %o the URL of the admin tab opens "%s"', async (roles, shown, hasTabs) => {
  const { text, root } = await mountedHub(
    { [HUB]: sampleHub({ roles }) },
    { initial: { tab: 'admin', view: 'reports' } },
  );
  expect(text()).toContain(shown);
  expect(root.querySelectorAll('[role="tab"]')).toHaveLength(hasTabs ? 2 : 0);
});

test('reports each navigation to the host, and ignores unavailable places', async () => {
  const navigate = vi.fn();
  const { text, press, go } = await mountedHub({ [HUB]: ADMIN }, { navigate });
  await press('Admin');
  expect(text()).toContain('administration: start');
  go('shop', 'staff', { shopId: 's1' });
  await settled();
  expect(text()).toContain('Recent activity');
  const nowhere = { id: null, shopId: null };
  expect(navigate.mock.calls).toEqual([
    ['admin', null, nowhere],
    ['overview', null, nowhere],
  ]);
});

test('mounting a second complete hub closes the first, but no embedded section', async () => {
  const section = await mountedSection(OF_SHOP, STAFF);
  const first = await mountedHub(OF_SHOP);
  const second = await mountedHub(OF_SHOP);
  expect(first.text()).toBe('');
  expect(second.text()).toContain('Recent activity');
  organizerHub.unmount();
  expect(second.text()).toBe('');
  expect(section.text()).toContain('at staff of The Ninth Pip');
});

test('hubs of a page share the assetOrigin of one of them until they are closed', async () => {
  const logo = { [HUB]: sampleHub({ shops: [sampleShop([], { logoUrl: '/uploads/pip.png' })] }) };
  const picture = ({ root }: { root: HTMLElement }) => root.querySelector('img')?.getAttribute('src');
  const section = await mountedSection(OF_SHOP, STAFF, { assetOrigin: 'https://example.com/' });
  expect(picture(await mountedHub(logo, { assetOrigin: 'example.com/a' }))).toBe(
    'https://example.com/uploads/pip.png',
  );
  section.unmount();
  organizerHub.unmount();
  expect(picture(await mountedHub(logo))).toBe('/uploads/pip.png');
});

test('an embedded section opens its own views, and leaves other navigation to the host', async () => {
  const onLeave = vi.fn();
  const { text, press } = await mountedSection(OF_SHOP, STAFF, { onLeave });
  await press('Feed');
  await press('Other shop');
  expect(text()).toContain('at staff');
  expect(onLeave.mock.calls).toEqual([
    ['shop', 'feed', { id: null, shopId: null }],
    ['shop', 'billing', { id: null, shopId: 's2' }],
  ]);
  await press('Billing');
  expect(text()).toContain('at billing');
});

test('an answer requested before a navigation does not change the next section', async () => {
  const late = lateAnswer();
  const { text, press } = await mountedSection({ ...OF_SHOP, 'GET /view': late.answer }, STAFF);
  await press('Look');
  await press('Billing');
  await late.come({});
  expect(text()).toContain('at billing of The Ninth Pip, empty');
});

test('a section shows nothing of a shop whose staff the viewer isn’t on, or has left', async () => {
  let answer: Answer = sampleHub({ shops: [sampleShop([])] });
  const { text, refresh } = await mountedSection({ [HUB]: () => answer }, STAFF);
  answer = sampleHub();
  await refresh();
  await settled();
  expect(text()).toContain('Shop not found');
});

test('a section whose code failed to load can be retried', async () => {
  const { text, press } = await mountedSection(OF_SHOP, { ...STAFF, view: 'late' });
  expect(text()).toContain('Could not load the hub');
  await press('Try Again');
  expect(text()).toContain('at late of The Ninth Pip');
});
