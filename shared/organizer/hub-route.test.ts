/*
 * Checks how the query of a link is turned into a page of the hub, including links with absent or
 * malformed parts.
 */
import { expect, test } from 'vitest';
import { hubRouteFromQuery } from './hub-route';

/**
 * The plain event list of a shop; rows below override only the fields that differ.
 */
const EVENTS = { kind: 'store-events', shopId: 'anvil', eventId: null, registrations: false };

// An incomplete link falls back to a broader page: 'registrations' without an event id leads to
// the event list, and a shop id with a slash leads to the overview. The 'admin' tab gives null,
// unlike 'payouts', which gives the overview.
test.each([
  [null, null],
  [{}, null],
  [{ tab: 'admin', shopId: 'anvil' }, null],
  [{ tab: 'tournaments' }, { kind: 'hosting' }],
  [{ tab: 'payouts' }, { kind: 'overview' }],
  [{ tab: 'events', shopId: 'an/vil', view: 'event-edit' }, { kind: 'overview' }],
  [{ tab: 'events', shopId: 'anvil', id: 'e1' }, EVENTS],
  [
    { tab: 'events', shopId: 'anvil', view: 'event-edit' },
    { ...EVENTS, eventId: 'new' },
  ],
  [
    { tab: 'events', shopId: 'anvil', view: 'event-edit', id: 'e1' },
    { ...EVENTS, eventId: 'e1' },
  ],
  [{ tab: 'events', shopId: 'anvil', view: 'registrations' }, EVENTS],
  [
    { tab: 'events', shopId: 'anvil', view: 'registrations', id: 'e1' },
    { ...EVENTS, eventId: 'e1', registrations: true },
  ],
  [
    { tab: 'houses', view: 'bans' },
    { kind: 'house', houseId: null, sub: null },
  ],
  [
    { tab: 'houses', id: 'h1', view: 'bans' },
    { kind: 'house', houseId: 'h1', sub: 'bans' },
  ],
  [
    { tab: 'houses', id: 'h1', view: '../x' },
    { kind: 'house', houseId: 'h1', sub: null },
  ],
])('%j leads to %j', (query, route) => {
  expect(hubRouteFromQuery(query)).toEqual(route);
});
