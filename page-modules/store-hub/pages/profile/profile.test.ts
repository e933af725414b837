import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { settled } from '#modules/kit/frame/testing/fake-host';
import type { SectionMountOptions } from '#modules/organizer-hub/embedded-section';
import { mountedStoreHub, sampleShop } from '#modules/store-hub/testing/mounted-store-hub';
import { qlmrNamespace } from '#shared/lib/qlmr';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('the hub shows a saved name at once, and follows the navigation of the embedded editor', async () => {
  // The PATCH answer is empty, so the hub can only learn the new name by requesting the shop
  // again.
  let name = 'Lantern';
  const mountSection = vi.fn((_: HTMLElement, __: SectionMountOptions) => ({ unmount() {} }));
  qlmrNamespace().organizerHub = { mountSection };
  const { text, find } = await mountedStoreHub(
    {
      'GET /shops/s1': () => sampleShop(['shop.edit'], { name }),
      'PATCH /shops/s1': () => {
        name = 'Candle';
        return {};
      },
    },
    {
      shopId: 's1',
      page: 'profile',
      nav: { links: { shopPublic: (id) => `/local-shops/${id}` } },
    },
  );
  await vi.dynamicImportSettled();
  await settled();
  expect(find('.qlmr-sh-page a').getAttribute('href')).toBe('/local-shops/s1');

  const section = mountSection.mock.lastCall?.[1];
  await section?.api?.('PATCH', '/shops/s1', {});
  await settled();
  expect(text('.qlmr-sh-shop__name')).toBe('Candle');
  // The save must refresh the hub around the editor without mounting the editor a second time.
  expect(mountSection).toHaveBeenCalledOnce();

  section?.onLeave?.('shop', null, {});
  await settled();
  expect(find('[data-sh="side"] .on').dataset.shNav).toBe('overview');
});
