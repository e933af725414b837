/*
 * Gives tests a working store hub in the document, with prepared answers in place of the service.
 * Importing the module fills the global page table and namespace; `mountedStoreHub` then opens a
 * hub on a fake host, waits until it has settled and returns helpers that read and click its DOM.
 * `press` and `switchTo` settle by themselves, while after `go` or `setParams` the caller has to.
 */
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

/**
 * Two shops are enough for the switch button that `switchTo` needs, and too few for the search
 * field.
 */
const SHOPS = [
  { id: 's1', name: 'Lantern', role: 'OWNER' },
  { id: 's2', name: 'Pip', role: 'ASSISTANT' },
];

// Runs once on import and not before each test, so a test that replaces an entry has to restore
// it.
Object.assign(storeHubPages(), OWN_PAGES);
qlmrNamespace().storeHubFonts = storeHubFonts;
Object.assign(qlmrNamespace(), { storeDisplays: storeDisplaysModule, organizerHub: { confirmDialog } });

/** A shop as the service sends it. */
export function sampleShop(viewerCan: readonly string[], given: object = {}) {
  return { id: 's1', name: 'Lantern', viewerRole: 'OWNER', viewerCan, ...given };
}

/** Mounts the store hub in the page. It is unmounted after the test. Needs fake timers. */
export async function mountedStoreHub(
  answers: Readonly<Record<string, Answer>>,
  options: StoreHubMountOptions = {},
) {
  const container = document.body.appendChild(document.createElement('div'));
  // `answers` comes last, so a test can also replace the list of shops.
  const { api, requests, bodies } = fakeHost({ 'GET /me/shops': { shops: SHOPS }, ...answers });
  const hub = openStoreHub(container, { api, ...options });
  const unmount = () => closeStoreHub(hub);
  // Registered before the first wait, so the hub is removed even if settling fails.
  onTestFinished(() => {
    unmount();
    container.remove();
  });

  const find = (selector: string) => findIn(container, selector);
  await settled();
  return {
    go: hub.go,
    /** Changes the URL parameters of the open page. */
    setParams: hub.setParams,
    unmount,
    container,
    requests,
    bodies,
    find,
    text: (selector = '.qlmr-sh') => find(selector).textContent?.replace(/\s+/g, ' ').trim() ?? '',
    /** Selects another shop in the switcher. */
    async switchTo(shopId: string) {
      // No wait in between: the row has to be in the document as soon as the first click returns.
      find('[data-sh-switch]').click();
      find(`[data-sh-sw-pick="${shopId}"]`).click();
      await settled();
    },
    /** Clicks the first button or link with this text. */
    async press(name: string) {
      const found = [...container.querySelectorAll<HTMLElement>('button, a')].find(
        (one) => one.textContent?.replace(/\s+/g, ' ').trim() === name,
      );
      // The whole text must match, so "Try" doesn't find "Try Again". Throwing keeps a test from
      // passing without its click.
      if (!found) throw new Error(`No button or link with the text ${name}`);
      found.click();
      await settled();
    },
  };
}
