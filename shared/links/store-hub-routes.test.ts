/*
 * Checks the store hub's addresses in both directions, and the search for a tournament's page in a
 * server response.
 */
import { expect, test } from 'vitest';
import { findStoreHubTournamentRoute, parseStoreHubRoute, storeHubPath } from './store-hub-routes';

// The query keeps the fixed order id, step, tab, whatever the order in the given object. Without a
// shop id, the page and the parameters are dropped.
test.each<[Parameters<typeof storeHubPath>, string]>([
  [['a b', 'events', { tab: 'registrations', id: 'e 1' }], '/store/a%20b/events?id=e+1&tab=registrations'],
  [['s1', 'nowhere'], '/store/s1/overview'],
  [[null, 'events', { id: 'e1' }], '/store'],
])('%j has the path %s', (route, path) => {
  expect(storeHubPath(...route)).toBe(path);
});

test('removes invalid parameters from a URL', () => {
  // A step must be 1, 2 or 3, so 4 is removed, and `other` isn't a known parameter.
  const query = new URLSearchParams('step=4&tab=open&other=1');
  expect(parseStoreHubRoute({ shopId: 's1', page: 'nowhere' }, query)).toEqual({
    shopId: 's1',
    page: 'overview',
    params: { tab: 'open' },
  });
});

const row = { id: 't1', storeHub: true, hostShop: { id: 's1' } };

// `storeHub` must be exactly `true`; the truthy 1 isn't enough.
test.each([
  [[row], '/store/s1/tournaments'],
  [{ tournaments: [null, row] }, '/store/s1/tournaments'],
  [[{ ...row, storeHub: 1 }], undefined],
  [[{ ...row, hostShop: null }], undefined],
  [[], undefined],
])('with the response %j the tournament is run at %s', (data, pathname) => {
  expect(findStoreHubTournamentRoute('t1', { ok: true, data })?.pathname).toBe(pathname);
  expect(findStoreHubTournamentRoute('t1', { ok: false, data })).toBe(null);
});
