/*
 * Mounts each of the hub's own pages with little more than an API, a shop id and a cache, and
 * checks that a heading appears and that unmounting empties the element.
 */
import { expect, test, vi } from 'vitest';
import { fakeHost } from '#modules/kit/frame/testing/fake-host';
import { OWN_PAGES } from './pages/page-table';
import { StoreHubCache } from './store-cache';
import type { StoreHubPageContext } from './store-hub';

test.each(Object.values(OWN_PAGES))('$title opens with a minimal context', async (page) => {
  const { api } = fakeHost({});
  const root = document.body.appendChild(document.createElement('div'));
  // The cast is needed because most of the context is left out on purpose.
  const context = { api, shopId: 's1', viewerCan: [], cache: new StoreHubCache(api) };
  const handle = page.mount?.(root, context as unknown as StoreHubPageContext);
  await vi.waitFor(() => expect(root.querySelector('h1')).not.toBeNull(), 5000);
  handle?.unmount?.();
  expect(root.innerHTML).toBe('');
});
