import { onTestFinished } from 'vitest';
import { type Answer, fakeHost, settled } from '#modules/kit/frame/testing/fake-host';
import { confirmDialog } from '#modules/kit/pieces/confirm-dialog';
import { findIn } from '#modules/kit/testing/controls';
import { closeStoreHub, openStoreHub } from '#modules/store-hub/mount-store-hub';
import { storeHubPages } from '#modules/store-hub/open-page';
import { OWN_PAGES } from '#modules/store-hub/pages/page-table';
import type { StoreHubMountOptions } from '#modules/store-hub/store-host';
import { storeHubFonts } from '#modules/store-hub/store-hub-fonts';
import { storeDisplaysModule } from '#shared/displays/store-displays';
import { qlmrNamespace } from '#shared/lib/qlmr';

const SHOPS = [
  { id: 's1', name: 'Lantern', role: 'OWNER' },
  { id: 's2', name: 'Pip', role: 'ASSISTANT' },
];

Object.assign(storeHubPages(), OWN_PAGES);
qlmrNamespace().storeHubFonts = storeHubFonts;
Object.assign(qlmrNamespace(), { storeDisplays: storeDisplaysModule, organizerHub: { confirmDialog } });

/** A shop as the service sends it, with what the viewer may do there. */
export function sampleShop(viewerCan: readonly string[], given: object = {}) {
  return { id: 's1', name: 'Lantern', viewerRole: 'OWNER', viewerCan, ...given };
}

/** The store hub in the page, until the test is over. Timers have to be fake. */
export async function mountedStoreHub(
  answers: Readonly<Record<string, Answer>>,
  options: StoreHubMountOptions = {},
) {
  const container = document.body.appendChild(document.createElement('div'));
  const { api, requests, bodies } = fakeHost({ 'GET /me/shops': { shops: SHOPS }, ...answers });
  const hub = openStoreHub(container, { api, ...options });
  const unmount = () => closeStoreHub(hub);
  onTestFinished(() => {
    unmount();
    container.remove();
  });

  const find = (selector: string) => findIn(container, selector);
  await settled();
  return {
    go: hub.go,
    /** Changes what the address tells of the page that is open. */
    setParams: hub.setParams,
    unmount,
    container,
    requests,
    bodies,
    find,
    text: (selector = '.qlmr-sh') => find(selector).textContent?.replace(/\s+/g, ' ').trim() ?? '',
    /** Chooses another of the viewer's shops. */
    async switchTo(shopId: string) {
      find('[data-sh-switch]').click();
      find(`[data-sh-sw-pick="${shopId}"]`).click();
      await settled();
    },
    /** Presses the first button or link of this name. */
    async press(name: string) {
      const found = [...container.querySelectorAll<HTMLElement>('button, a')].find(
        (one) => one.textContent?.replace(/\s+/g, ' ').trim() === name,
      );
      if (!found) throw new Error(`There is no ${name}`);
      found.click();
      await settled();
    },
  };
}
