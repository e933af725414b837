/*
 * Checks the short display texts for shops and the same-day test, using a fixed current time.
 */
import { expect, test } from 'vitest';
import { resolveEventTimeZone } from '#shared/times/zones';
import { initialsOf, isTonight, milesText, unknownGameName } from './shop-texts';

const now = Date.UTC(2026, 0, 10, 5, 10); // 23:10 on January 9 in Chicago

// "Tonight" compares calendar days in the zone. 06:30 UTC is 00:30 on January 10 in Chicago,
// already tomorrow there, but in Berlin both times fall on January 10.
test.each([
  ['2026-01-10T05:30:00Z', 'America/Chicago', true],
  ['2026-01-10T06:30:00Z', 'America/Chicago', false],
  ['2026-01-10T06:30:00Z', 'Europe/Berlin', true],
  ['2026-01-11T05:30:00Z', 'America/Chicago', false],
  ['soon', 'America/Chicago', false],
])('%s in %s is tonight: %s', (start, zone, tonight) => {
  expect(isTonight(start, resolveEventTimeZone(zone), now)).toBe(tonight);
});

test('initials of shops, and readable names of unknown games', () => {
  expect(['', 'pips', ' The gilded  die', '🎲 den'].map(initialsOf)).toEqual(['', 'PI', 'TG', '🎲D']);
  expect(['SOME_OLD_GAME', 'Chess', 'MTG'].map(unknownGameName)).toEqual(['Some Old Game', 'Chess', 'MTG']);
  expect([3.26, 12.6].map(milesText)).toEqual(['3.3 mi', '13 mi']);
});
