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

test('says that the hub could not be loaded, and tries again', async () => {
  let answer: Answer = 0;
  const { text, press } = await mountedHub({ [HUB]: () => answer });
  expect(text()).toContain('Could not load the hub');
  answer = sampleHub({ shops: [sampleShop([])] });
  await press('Try Again');
  expect(text()).not.toContain('Could not load the hub');
  expect(text()).toContain('The Ninth Pip');
});

test('keeps what it shows when a newer record does not come, and drops the answer to an older request', async () => {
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
])('with the roles %o the address of the admin tab leads to "%s"', async (roles, shown, hasTabs) => {
  const { text, root } = await mountedHub(
    { [HUB]: sampleHub({ roles }) },
    { initial: { tab: 'admin', view: 'reports' } },
  );
  expect(text()).toContain(shown);
  expect(root.querySelectorAll('[role="tab"]')).toHaveLength(hasTabs ? 2 : 0);
});

test('tells the host of each move, and goes nowhere that is not offered', async () => {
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

test('a second whole hub takes the place of the first, and sections stay beside it', async () => {
  const section = await mountedSection(OF_SHOP, STAFF);
  const first = await mountedHub(OF_SHOP);
  const second = await mountedHub(OF_SHOP);
  expect(first.text()).toBe('');
  expect(second.text()).toContain('Recent activity');
  organizerHub.unmount();
  expect(second.text()).toBe('');
  expect(section.text()).toContain('at staff of The Ninth Pip');
});

test('hubs of a page share what one of them was told of where pictures lie, as long as it is open', async () => {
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

test('a section moves among its own views, and leaves all others to the page around it', async () => {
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

test('what was asked for before a move does not reach the section after it', async () => {
  const late = lateAnswer();
  const { text, press } = await mountedSection({ ...OF_SHOP, 'GET /view': late.answer }, STAFF);
  await press('Look');
  await press('Billing');
  await late.come({});
  expect(text()).toContain('at billing of The Ninth Pip, empty');
});

test('a section shows nothing of a shop that is not, or no longer, the viewer’s', async () => {
  let answer: Answer = sampleHub({ shops: [sampleShop([])] });
  const { text, refresh } = await mountedSection({ [HUB]: () => answer }, STAFF);
  answer = sampleHub();
  await refresh();
  await settled();
  expect(text()).toContain('Shop not found');
});

test('a section whose part did not come is asked for anew', async () => {
  const { text, press } = await mountedSection(OF_SHOP, { ...STAFF, view: 'late' });
  expect(text()).toContain('Could not load the hub');
  await press('Try Again');
  expect(text()).toContain('at late of The Ninth Pip');
});
