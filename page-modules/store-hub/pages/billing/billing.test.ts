/*
 * Tests the billing page inside a mounted store hub, with a mock in place of the organizers' hub
 * that it embeds. The mock records which sections are mounted and unmounted, and the tests compare
 * these records with clicks on tabs and with requests from the section itself. They also cover
 * unsaved changes, missing rights, a section that fails to start and the hint for wide tables.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { settled } from '#modules/kit/frame/testing/fake-host';
import { tellUnsaved } from '#modules/kit/frame/unsaved';
import { confirmDialog } from '#modules/kit/pieces/confirm-dialog';
import type { SectionMountOptions } from '#modules/organizer-hub/embedded-section';
import { mountedStoreHub, sampleShop } from '#modules/store-hub/testing/mounted-store-hub';
import { qlmrNamespace } from '#shared/lib/qlmr';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Opens the page as a viewer with the given rights. The result has the helpers of the mounted hub
 * and some that act as the embedded section.
 */
async function openBilling(viewerCan: readonly string[], tab: string) {
  const unmount = vi.fn();
  let question: string | null = null;
  const mountSection = vi.fn((element: HTMLElement, _: SectionMountOptions) => {
    // The function reads `question` when it is asked, so `hold` also works after the section has
    // been mounted.
    tellUnsaved(element, () => question);
    return { unmount };
  });
  // Has to be set before the hub is mounted, because the page checks for `mountSection` when it
  // draws and shows a notice without it.
  qlmrNamespace().organizerHub = { mountSection, confirmDialog };
  const hub = await mountedStoreHub(
    { 'GET /shops/s1': sampleShop(viewerCan) },
    {
      shopId: 's1',
      page: 'billing',
      params: { tab },
    },
  );
  await vi.dynamicImportSettled();
  await settled();
  return {
    ...hub,
    unmount,
    /** Sets the question that the embedded section returns for unsaved changes; null for none. */
    hold(text: string | null) {
      question = text;
    },
    /**
     * View and `initial` option of each section that was mounted. `initial` says how the user returned from the payment
     * provider.
     */
    opened: () => mountSection.mock.calls.map(([, { section, initial }]) => [section.view, initial]),
    async leave(view: string) {
      // Uses the options of the latest mount, as only the section that is open now would ask to
      // leave.
      mountSection.mock.lastCall?.[1].onLeave?.('shop', view, {});
      await settled();
    },
  };
}

test('tabs can be changed by a click and by the embedded section', async () => {
  const page = await openBilling(['billing.manage', 'entryFees.manage'], 'entry-fees');
  // This tab is already open, so the click mounts nothing. The three expected entries are the
  // first tab, the change made by the section and the click on "Statement".
  await page.press('Entry fees');
  await page.leave('billing');
  await page.press('Statement');
  expect(page.opened()).toEqual([
    ['entryfees', {}],
    ['billing', {}],
    ['statement', {}],
  ]);
  // Three sections were mounted and the last is still open, so two have been unmounted.
  expect(page.unmount).toHaveBeenCalledTimes(2);
  // This view belongs to another page, so the hub leaves billing and its tabs disappear.
  await page.leave('shop-edit');
  expect(page.text()).not.toContain('Entry fees');
});

test('clicking a tab that failed to start starts it again', async () => {
  const page = await openBilling(['entryFees.manage'], 'entry-fees');
  const { organizerHub } = qlmrNamespace();
  const mountSection = () => {
    throw new Error('Not yet');
  };
  // The first click changes the tab, but its section throws on mounting. The second click finds
  // the tab already open and therefore takes the path that retries the section.
  qlmrNamespace().organizerHub = { confirmDialog, mountSection };
  await page.press('Statement');
  expect(page.text()).toContain('This editor is unavailable.');
  qlmrNamespace().organizerHub = organizerHub;
  await page.press('Statement');
  expect(page.opened().at(-1)).toEqual(['statement', {}]);
  expect(page.text()).not.toContain('This editor is unavailable.');
});

test('changing tabs with unsaved changes needs a confirmation', async () => {
  const page = await openBilling(['billing.manage', 'entryFees.manage'], 'entry-fees');
  page.hold('Leave without saving?');
  await page.press('Statement');
  // The new section must not be mounted while the question is open.
  expect(page.opened()).toHaveLength(1);
  await page.press('Leave');
  expect(page.opened()).toHaveLength(2);
});

// `billing.manage` alone allows only the payouts tab, so the requested statement is replaced by it
// and no other tab is listed.
test('without access to the requested tab, the first allowed one is opened', async () => {
  const page = await openBilling(['billing.manage'], 'statement');
  expect(page.opened()).toEqual([['billing', {}]]);
  expect(page.text('[role=tablist]')).toBe('Payouts');
});

test('a hint is shown above tables that have to be scrolled', async () => {
  const page = await openBilling(['entryFees.manage'], 'statement');
  const [section] = page.container.querySelectorAll('.qlmr-sh-embed');
  const table = document.createElement('div');
  table.className = 'qlmr-oh-atablewrap';
  // The widths are set by hand: 900 in a space of 600 has to be scrolled, 500 fits.
  let width = 900;
  Object.defineProperties(table, { scrollWidth: { get: () => width }, clientWidth: { value: 600 } });
  section?.replaceChildren(table);
  await settled();
  expect(section?.textContent).toBe('Scroll →');
  width = 500;
  // Changing the getter's result doesn't touch the DOM, so only the resize event makes the page
  // measure again. Its listener runs during the dispatch, so there is nothing to wait for.
  window.dispatchEvent(new Event('resize'));
  expect(section?.textContent).toBe('');
});
