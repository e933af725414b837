/*
 * Mounts the whole hub with a made-up page in place of "profile" and checks how that page opens,
 * fails, redraws and is left. `hubAt` prepares the page table and the global namespace, mounts the
 * hub for shop s1 and hands back its helpers together with a `mountSection` spy. The tests then
 * press buttons by their text and read the resulting DOM, so they exercise `openStorePage` only
 * through what a user or the host can do.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { pageEvents } from '#modules/kit/frame/page-events';
import { settled } from '#modules/kit/frame/testing/fake-host';
import { confirmDialog } from '#modules/kit/pieces/confirm-dialog';
import { html } from '#shared/lib/markup';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { hubSection } from './embed';
import { btn } from './kit/pieces';
import { storeHubPages } from './open-page';
import { registeredPage, type StorePage, type StoreVisit } from './store-page';
import { mountedStoreHub, sampleShop } from './testing/mounted-store-hub';

// Has to run before `hubAt`, since the hub is mounted and settled under fake timers.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Mounts the hub with this page in place of the "profile" page. */
async function hubAt(load: () => Promise<StorePage>, viewerCan = ['shop.edit']) {
  const usual = storeHubPages().profile;
  // The page table is one object shared by the tests, so the usual entry is put back even when a
  // test fails.
  onTestFinished(() => {
    if (usual) storeHubPages().profile = usual;
    else delete storeHubPages().profile;
  });
  storeHubPages().profile = registeredPage({
    id: 'profile',
    title: 'Shop Profile',
    needs: ['shop.edit', 'shop.media'],
    refusal: 'You may not.',
    load,
  });
  // A new `unmount` spy comes with each call, so a test can tell which section was ended. The
  // assignment replaces the whole `organizerHub` object, hence `confirmDialog` is given again.
  const mountSection = vi.fn(() => ({ unmount: vi.fn() }));
  qlmrNamespace().organizerHub = { mountSection, confirmDialog };
  const hub = await mountedStoreHub(
    { 'GET /shops/s1': sampleShop(viewerCan) },
    { shopId: 's1', page: 'profile' },
  );
  return { ...hub, mountSection };
}

test('a page without the needed rights shows its refusal and isn’t loaded', async () => {
  const load = vi.fn();
  const { text } = await hubAt(load, ['staff.view']);
  expect(text('[data-sh="main"]')).toContain('You may not.');
  expect(load).not.toHaveBeenCalled();
});

test('a page whose code failed to load can be loaded again', async () => {
  const load = vi.fn(async (): Promise<StorePage> => ({ draw: () => 'Here it is' }));
  // Applies to the first call only. Opening the page therefore fails, and "Try Again" runs `open`
  // once more, which gets the page from the implementation above.
  load.mockRejectedValueOnce(new Error('No network'));
  const { text, press } = await hubAt(load);
  expect(text('.qlmr-sh-page')).toContain('This page failed to load.');
  await press('Try Again');
  expect(text('.qlmr-sh-page')).toBe('Here it is');
});

test('leaving with unsaved changes needs a confirmation', async () => {
  // `unsaved` returns its question every time, so the second press on "Overview" asks again after
  // "Cancel" has kept the page.
  const { text, press } = await hubAt(async () => ({ draw: () => 'Draft', unsaved: () => 'Throw it away?' }));
  await press('Overview');
  expect(text('dialog')).toContain('Throw it away?');
  await press('Cancel');
  expect(text('.qlmr-sh-page')).toBe('Draft');
  await press('Overview');
  await press('Leave');
  expect(text('.qlmr-sh-page')).not.toBe('Draft');
});

test('a confirmation dialog is closed when the host opens another page', async () => {
  const on = pageEvents<StoreVisit>()({
    actions: { ask: (_, visit) => visit.confirm('Delete it?', null, () => {}) },
  });
  const { press, go, container } = await hubAt(async () => ({
    draw: () => btn('Delete', { on: on.action('ask') }),
    on: [on],
  }));
  await press('Delete');
  expect(container.textContent).toContain('Delete it?');
  // `go` acts for the host and doesn't wait by itself, unlike `press`, so the test has to settle
  // before it looks.
  go('overview');
  await settled();
  expect(container.textContent).not.toContain('Delete it?');
});

test('an embedded section stays mounted across redraws until it is left out', async () => {
  // Kept outside the page so that `draw` reads the current value on each redraw.
  let isShown = true;
  const on = pageEvents<StoreVisit>()({
    actions: {
      // Empty on purpose of the test: the redraw comes from the frame after a handler has run, and
      // `hide` relies on the same.
      redraw: () => {},
      hide: () => {
        isShown = false;
      },
    },
  });
  const { press, mountSection } = await hubAt(async () => ({
    draw: (visit) => html`
      ${btn('Redraw', { on: on.action('redraw') })}
      ${btn('Hide', { on: on.action('hide') })}
      ${isShown && hubSection(visit, { tab: 'shop', view: 'shop-edit' })}`,
    on: [on],
  }));
  await press('Redraw');
  await settled();
  // The outer array has to match in length too, so a second mount caused by the redraw would fail
  // here.
  expect(mountSection.mock.calls).toMatchObject([
    [
      expect.any(HTMLElement),
      { section: { tab: 'shop', view: 'shop-edit', views: ['shop-edit'], shopId: 's1' } },
    ],
  ]);
  const section = mountSection.mock.results[0]?.value;
  expect(section.unmount).not.toHaveBeenCalled();
  await press('Hide');
  expect(section.unmount).toHaveBeenCalledOnce();
});
