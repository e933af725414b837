/*
 * Checks the text helpers against a clock stopped at `NOW`, because relative times and the choice
 * to show a year depend on the current time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MINUTE_MS, SECOND_MS } from '#shared/lib/dates';
import { resolveEventTimeZone } from '#shared/times/zones';
import { fmtWhen, initials, relTime, screenStatus } from './texts';

const NOW = Date.parse('2030-08-05T12:00:00Z');

beforeEach(() => void vi.useFakeTimers({ now: NOW }));
afterEach(() => void vi.useRealTimers());

// 29 s rounds to 0 minutes and 30 s to 1. 59 min 40 s rounds to 60 minutes, hence 1h; 47 h 40 min
// rounds to 48 hours, hence 2d.
test.each([
  [29 * SECOND_MS, 'just now'],
  [30 * SECOND_MS, '1 min ago'],
  [59 * MINUTE_MS + 40 * SECOND_MS, '1h ago'],
  [-(47 * 60 + 40) * MINUTE_MS, 'in 2d'],
])('%d ms ago: %s', (age, text) => {
  expect(relTime(NOW - age)).toBe(text);
});

// 23:30 UTC is already the next morning in Tokyo, so the first day falls in 2031 and shows its
// year.
test.each([
  ['2030-12-31T23:30:00Z', 'Wed, Jan 1, 2031 8:30 AM'],
  ['2030-08-05T23:30:00Z', 'Tue, Aug 6 8:30 AM'],
  ['whenever', ''],
])('%s in the time zone of Tokyo: "%s"', (instant, text) => {
  expect(fmtWhen(instant, resolveEventTimeZone('Asia/Tokyo'))).toBe(text);
});

// Revoked wins over online, and a time 10 s ahead counts as now.
test.each([
  [{ online: true, revoked: true }, 'off', 'Revoked'],
  [{ online: true }, 'online', 'Online'],
  [{ lastSeenAt: 'some day' }, 'warn', 'Never connected'],
  [{ lastSeenAt: new Date(NOW + 10 * SECOND_MS).toISOString() }, 'warn', 'Seen just now'],
  [{ lastSeenAt: new Date(NOW - 5 * MINUTE_MS).toISOString() }, 'warn', 'Seen 5 min ago'],
  [null, 'warn', 'Never connected'],
])('status of the TV %j: %s, %s', (screen, kind, text) => {
  expect(screenStatus(screen)).toEqual({ kind, text });
});

test.each([
  ['The Crooked Lantern', 'TC'],
  ["Newt's Nook", 'NS'],
  ['pip', 'PI'],
  ['x', 'X'],
  ['…', '?'],
  [null, '?'],
])('initials of %s: %s', (name, letters) => {
  expect(initials(name)).toBe(letters);
});
