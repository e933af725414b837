/*
 * Checks that the store hub survives embedded modules that throw, return nothing or fail on
 * unmount, and that it lends them its API. Each test installs fake modules in the global namespace
 * before mounting the hub. Pages arrive by dynamic import, so the tests wait for the imports and
 * then for `settled` before they look at the result.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { settled } from '#modules/kit/frame/testing/fake-host';
import type { SectionMountOptions } from '#modules/organizer-hub/embedded-section';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { mountedStoreHub, sampleShop } from './testing/mounted-store-hub';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// Each row holds the page, its URL parameters, the text on the page and the toast, where '' means
// that no toast appears. The calendar's page text has a typographic apostrophe and its toast a
// straight one.
test.each([
  ['staff', {}, 'This editor is unavailable - open the Organizer Hub.', ''],
  ['billing', {}, 'This editor is unavailable.', ''],
  ['calendar', { id: 'new' }, 'The event editor couldn’t start.', "The event editor couldn't start."],
  [
    'tournaments',
    { id: 't1' },
    "The tournament console couldn't start.",
    "The tournament console couldn't start.",
  ],
])('%s shows an error if its embedded module fails to start', async (page, params, said, toast) => {
  const mount = () => {
    throw new Error('No');
  };
  // The pages embed different modules, so the same throwing function is installed for both.
  Object.assign(qlmrNamespace(), { organizerHub: { mountSection: mount }, tournamentConsole: { mount } });
  const viewerCan = ['staff.view', 'billing.manage', 'event.create'];
  const { text } = await mountedStoreHub(
    { 'GET /shops/s1': sampleShop(viewerCan), 'GET /shops/s1/hub-summary': {} },
    { shopId: 's1', page, params, consoleOptions: {} },
  );
  await vi.dynamicImportSettled();
  await settled();
  expect(text('.qlmr-sh-page')).toContain(said);
  expect(text('[data-sh="toast"]')).toBe(toast);
});

test.each([
  ['returns nothing on mount', () => undefined],
  [
    'throws on unmount',
    () => ({
      unmount() {
        throw new Error('No');
      },
    }),
  ],
])('a page can be left if its embedded module %s', async (_, mountSection) => {
  Object.assign(qlmrNamespace(), { organizerHub: { mountSection } });
  const { go, find } = await mountedStoreHub(
    { 'GET /shops/s1': sampleShop(['staff.view']) },
    { shopId: 's1', page: 'staff' },
  );
  await vi.dynamicImportSettled();
  await settled();
  go('posts');
  // The marked entry shows that the hub moved on although the old module had no working `unmount`.
  expect(find('[data-sh="side"] .on').dataset.shNav).toBe('posts');
});

test.each(['staff', 'billing'] as const)(
  '%s uses the API of the store hub if the host gives none for the organizers’ hub',
  async (page) => {
    // The unused parameters give the mock its types, so that `lastCall` below knows the options.
    const mountSection = vi.fn((_: HTMLElement, __: SectionMountOptions) => ({}));
    Object.assign(qlmrNamespace(), { organizerHub: { mountSection } });
    const shop = sampleShop(['staff.view', 'billing.manage']);
    const { requests } = await mountedStoreHub({ 'GET /shops/s1': shop }, { shopId: 's1', page });
    await vi.dynamicImportSettled();
    await settled();
    // Calls the API that the section was given; the request then has to appear among those of the
    // hub's own fake host.
    await mountSection.mock.lastCall?.[1].api?.('GET', '/organizer/hub');
    expect(requests).toContain('GET /organizer/hub');
  },
);
