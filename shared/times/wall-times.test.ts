/*
 * Checks the conversion between UTC instants and local times. The property test draws instants
 * within a day of a clock change, or of 1 July, sends them through `utcToZonedWall` and back
 * through `zonedWallToUtc`, and takes the expected result from `utcOffsetMinutes`. Fixed examples
 * cover skipped times, invalid input and form fields.
 */
import { expect, test } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
import { fc } from '#shared/lib/testing/luck';
import { dateTimeField, enteredDateTime, utcToZonedWall, zonedWallToUtc } from './wall-times';
import { utcOffsetMinutes } from './zone-picker';
import { COUNTRY_ZONES } from './zone-table';
import { DEFAULT_SHOP_TIMEZONE, isValidTimeZone, resolveEventTimeZone, type TimeZone } from './zones';

// Skip zones that an older platform doesn't know.
const zones = Object.values(COUNTRY_ZONES)
  .flatMap(([, list]) => list.map(([zone]) => zone))
  .filter(isValidTimeZone);

function offsetAt(zone: string, instant: number): number {
  return Number(utcOffsetMinutes(zone, instant)) * MINUTE_MS;
}

/** Finds the minute between two instants in which the zone's offset changes. */
function changeBetween(zone: string, before: number, after: number): number {
  // The offsets at `before` and `after` have to differ, and each halving keeps it that way. At one
  // minute apart, `after` is the first minute with the new offset.
  if (after - before <= MINUTE_MS) return after;
  const middle = Math.round((before + after) / 2 / MINUTE_MS) * MINUTE_MS;
  return offsetAt(zone, middle) === offsetAt(zone, before)
    ? changeBetween(zone, middle, after)
    : changeBetween(zone, before, middle);
}

function throughTheWall(instant: number, zone: TimeZone): number {
  const wall = utcToZonedWall(new Date(instant), zone);
  // A failed conversion becomes NaN, which equals no expected instant, so the test fails.
  return Date.parse(zonedWallToUtc(`${wall?.date}T${wall?.time}`, zone) ?? '');
}

test('converting to local time and back gives the same instant, in every zone and around clock changes', () => {
  const [january, july, next] = [Date.UTC(2026, 0), Date.UTC(2026, 6), Date.UTC(2027, 0)];
  const changes = zones
    .filter((zone) => offsetAt(zone, january) !== offsetAt(zone, july))
    .flatMap((zone) => [
      { zone, change: changeBetween(zone, january, july) },
      { zone, change: changeBetween(zone, july, next) },
    ]);
  const steady = zones.map((zone) => ({ zone, change: july }));

  fc.assert(
    fc.property(
      fc.oneof(fc.constantFrom(...changes), fc.constantFrom(...steady)),
      fc.integer({ min: -1440, max: 1440 }),
      ({ zone, change }, minutes) => {
        const instant = change + minutes * MINUTE_MS;
        // Positive only when clocks go back: for Chicago in autumn, -300 minus -360 makes 60
        // minutes. Half an hour after the change, 01:30 is shown again, and converting it back
        // gives the first 01:30, 60 minutes earlier.
        const repeated = offsetAt(zone, change - MINUTE_MS) - offsetAt(zone, change);
        const isSecondTime = minutes >= 0 && instant < change + repeated;
        expect(throughTheWall(instant, zone)).toBe(isSecondTime ? instant - repeated : instant);
      },
    ),
    { numRuns: 3000 },
  );
});

// The skipped 02:30 is converted with the summer offset of five hours, so it becomes 07:30 UTC.
// The year 26 must not turn into 1926. 30 February fits the text pattern, so the date check has to
// reject it.
test.each([
  ['2026-03-08 02:30', 'America/Chicago', '2026-03-08T07:30:00.000Z'],
  ['2026-11-01T01:30', 'America/Chicago', '2026-11-01T06:30:00.000Z'],
  [' 2026-07-01 ', 'Asia/Kolkata', '2026-06-30T18:30:00.000Z'],
  ['2026-07-01T12:00', 'Nowhere/Atall', '2026-07-01T17:00:00.000Z'],
  ['0026-07-01T12:00', 'UTC', '0026-07-01T12:00:00.000Z'],
  ['2024-02-30', 'UTC', null],
  ['2026-07-01T24:00', 'UTC', null],
  ['2026-07-01T9:00', 'UTC', null],
  [null, 'UTC', null],
])('%j in %s is %j', (wall, zone, instant) => {
  expect(zonedWallToUtc(wall, resolveEventTimeZone(zone))).toBe(instant);
});

test('utcToZonedWall returns null for invalid instants', () => {
  expect(utcToZonedWall('2026-07-01T05:00:00Z', DEFAULT_SHOP_TIMEZONE)).toEqual({
    date: '2026-07-01',
    time: '00:00',
  });
  // 0 would be a valid epoch time, but plain numbers are refused.
  expect(
    [0, 'soon', null, new Date('soon')].map((instant) => utcToZonedWall(instant, DEFAULT_SHOP_TIMEZONE)),
  ).toEqual([null, null, null, null]);
});

test('date and time fields use the given time zone', () => {
  const tokyo = resolveEventTimeZone('Asia/Tokyo');
  expect(dateTimeField('2027-07-14T18:30:59Z', tokyo)).toBe('2027-07-15T03:30');
  expect(['2027-07-15T03:30', ' ', 'later'].map((entered) => enteredDateTime(entered, tokyo))).toEqual([
    '2027-07-14T18:30:00.000Z',
    '',
    null,
  ]);
});
