/*
 * Compares the whole result for one mixed list, so that order, counts and unmapped events are
 * checked together.
 */
import { expect, test } from 'vitest';
import { groupEventsByShop } from './event-map';

/**
 * Lies on the equator: a single 0 is a real coordinate, and only two zeros mean no location.
 */
const ANVIL = { id: 'anvil', name: 'The Anvil', latitude: 0, longitude: 12.5 };
const TOWER = { id: 'tower', name: 'Dice Tower', latitude: 41.9, longitude: -87.6 };

test('each shop with a location has one pin, in the order of the events', () => {
  const events = [
    { shop: TOWER },
    { shop: { id: 'nowhere', name: 'Nowhere', latitude: 0, longitude: 0 } },
    { shop: ANVIL },
    { shop: TOWER },
    { shop: { id: 'new', name: 'New', latitude: null, longitude: null } },
    { shop: TOWER },
    { shop: null },
  ];
  // Of seven events, three are at `TOWER` and one at `ANVIL`, which leaves three unmapped.
  expect(groupEventsByShop(events)).toEqual({
    pins: [
      { id: 'tower', name: 'Dice Tower', lat: 41.9, lng: -87.6, eventCount: 3, tournaments: [] },
      { id: 'anvil', name: 'The Anvil', lat: 0, lng: 12.5, eventCount: 1, tournaments: [] },
    ],
    unmapped: 3,
  });
});
