/*
 * Checks the order in which `eventTimeZone` falls back: the event's zone, the shop's, then
 * Chicago.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { eventTimeZone } from './zones';

afterEach(() => void vi.unstubAllEnvs());

test.each([
  ['its own zone', { timeZone: 'America/New_York' }, { timezone: 'America/Denver' }, 'America/New_York'],
  ['none', { timeZone: null }, { timezone: 'America/Denver' }, 'America/Denver'],
  [
    'one that does not exist',
    { timeZone: 'Nowhere/Atall' },
    { timeZone: 'America/Denver' },
    'America/Denver',
  ],
  ['none, at a shop without', {}, { timeZone: null }, 'America/Chicago'],
  ['none, and no shop', {}, null, 'America/Chicago'],
])('the time zone of an event with %s', (_, event, shop, zone) => {
  // No row expects Tokyo, so a fallback to the device's time zone would make the test fail.
  vi.stubEnv('TZ', 'Asia/Tokyo');
  expect(eventTimeZone(event, shop)).toBe(zone);
});
