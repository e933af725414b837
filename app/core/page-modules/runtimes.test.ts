/*
 * Runs the page module runtimes on a namespace that others have already filled and checks whose
 * members remain. Both tests share that namespace, and libraries are installed only once, so the
 * order of the calls matters.
 */
import { expect, test } from 'vitest';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { houseAdminRuntime } from './house-admin-runtime';
import { storeHubRuntime } from './store-hub-runtime';

test('our libraries are merged into those of others, even if these are frozen', () => {
  const namespace = qlmrNamespace();
  for (const name of ['shops', 'events', 'copy', 'screens', 'billing', 'matchFlow']) {
    // A frozen object can't take new members, so merging has to put a new object on the namespace.
    namespace[name] = Object.freeze({ theirs: name });
  }
  houseAdminRuntime();
  expect(namespace).toMatchObject({
    organizerHubCore: { houseConsoleTabs: expect.any(Function) },
    copy: { theirs: 'copy', STORE_LEGAL_DOC_TITLES: { advertiser: 'Advertiser Terms' } },
    shops: { theirs: 'shops', closingSoon: expect.any(Function) },
  });
  // The round clock arrives with the store hub's runtime, which hasn't run yet.
  expect(namespace).not.toHaveProperty('roundClock');

  storeHubRuntime();
  expect(namespace).toMatchObject({
    roundClock: { clockState: expect.any(Function) },
    shops: { theirs: 'shops', shopStatusNotice: expect.any(Function) },
    events: { theirs: 'events', eventTypeLabel: expect.any(Function) },
    billing: { theirs: 'billing' },
  });
  expect(namespace.billing).not.toHaveProperty('currency');
  // Unlike `shops` and `events`, these two are replaced as a whole, so the earlier members are
  // gone.
  expect(namespace.screens).not.toHaveProperty('theirs');
  expect(namespace.matchFlow).not.toHaveProperty('theirs');

  // A second call doesn't overwrite what others have replaced meanwhile.
  namespace.screens = { SCREEN_NAME_MAX: 5 };
  storeHubRuntime();
  expect(namespace.screens).toEqual({ SCREEN_NAME_MAX: 5 });
});

test('if a module is missing, the error names it', () => {
  const namespace = qlmrNamespace();
  const { organizerHub } = namespace;
  delete namespace.organizerHub;
  // The House console's runtime prepares the hub first, so the error names the hub. It is thrown
  // even though the libraries are installed, because the module is looked up at every call.
  expect(houseAdminRuntime).toThrow('organizerHubRuntime: ');
  // Puts the module back, because the namespace outlives this test.
  namespace.organizerHub = organizerHub;
});
