/*
 * Checks the zone table and the functions that fill the time zone picker from it. The counts and
 * uniqueness of the table come first, then the way from a zone name to its country, the sorted
 * options and the summary. Offsets depend on the date, so the tests pass fixed instants.
 */
import { expect, test } from 'vitest';
import {
  canonicalZone,
  countryOfZone,
  countryOptions,
  formatUtcOffset,
  utcOffsetMinutes,
  zoneOptions,
  zoneSummary,
} from './zone-picker';
import { COUNTRY_ZONES, ZONE_ALIASES } from './zone-table';

const JANUARY = new Date('2026-01-15T12:00:00Z');
const JULY = new Date('2026-07-15T00:05:00Z');

test('the table has each zone once, and old names refer to listed zones', () => {
  const zones = Object.values(COUNTRY_ZONES).flatMap(([, list]) => list.map(([zone]) => zone));
  expect(Object.keys(COUNTRY_ZONES)).toHaveLength(247);
  expect(zones).toHaveLength(418);
  // `placeOf` keeps one place for a zone, so a zone listed under two countries would lose the
  // first.
  expect(new Set(zones).size).toBe(418);
  expect(Object.keys(ZONE_ALIASES)).toHaveLength(82);
  expect(Object.values(ZONE_ALIASES).filter((zone) => !zones.includes(zone))).toEqual([]);
});

// The lookup is case-sensitive, and "toString" must not find the property that plain objects
// inherit.
test.each([
  ['Etc/GMT', 'UTC', 'UTC'],
  ['US/Eastern', 'America/New_York', 'US'],
  ['Asia/Calcutta', 'Asia/Kolkata', 'IN'],
  ['Europe/Mariehamn', 'Europe/Mariehamn', 'AX'],
  ['america/chicago', null, null],
  ['toString', null, null],
  [null, null, null],
])('%s is %s of %s', (zone, canonical, country) => {
  expect(canonicalZone(zone)).toBe(canonical);
  expect(countryOfZone(zone)).toBe(country);
});

test('countries are sorted by name after the most common ones', () => {
  const options = countryOptions();
  expect(options).toHaveLength(248);
  expect(options.slice(0, 5).map(({ code }) => code)).toEqual(['US', 'CA', 'GB', 'AU', 'AF']);
  // Names are compared by code unit, so Å (U+00C5) comes after Z (U+005A).
  expect(options.slice(-3)).toEqual([
    { group: 'all', code: 'ZW', name: 'Zimbabwe' },
    { group: 'all', code: 'AX', name: 'Åland Islands' },
    { group: 'utc', code: 'UTC', name: 'UTC (no country)' },
  ]);
});

test('the zones of a country are sorted from west to east', () => {
  const zones = zoneOptions('US', JANUARY);
  expect(zones).toHaveLength(29);
  expect(zones.slice(0, 2).map(({ zone }) => zone)).toEqual(['America/Adak', 'Pacific/Honolulu']);
  expect(zones.slice(-10).map(({ offset }) => offset)).toEqual(Array(10).fill(-300));
  expect(zones.at(-10)?.zone).toBe('America/Detroit');
  // Zones with equal offsets are sorted by city name. By full identifier, New York would be last.
  expect(zones.at(-1)?.zone).toBe('America/Indiana/Winamac');
  expect(zones.find(({ zone }) => zone === 'America/Chicago')).toEqual({
    zone: 'America/Chicago',
    label: '(UTC−06:00) Central Time — Chicago',
    offset: -360,
    note: 'Central (most areas)',
  });
  expect(zoneOptions('UTC', JANUARY)).toHaveLength(1);
  expect(zoneOptions('XX', JANUARY)).toEqual([]);
});

// The summer offset is the larger of those in January and July, which also works for Sydney, where
// summer is in January: 660 against 600.
test.each([
  ['America/Chicago', JANUARY, { offsetNow: -360, offsetSummer: -300, localTime: '6:00 AM' }],
  ['Asia/Kolkata', JULY, { offsetNow: 330, offsetSummer: null, localTime: '5:35 AM' }],
  ['Australia/Sydney', JULY, { offsetNow: 600, offsetSummer: 660, localTime: '10:05 AM' }],
  ['Etc/UTC', JULY, { offsetNow: 0, offsetSummer: null, localTime: '12:05 AM', note: '' }],
  ['Nowhere/Atall', JULY, null],
])('%s at %s is summed up', (zone, instant, summary) => {
  const found = zoneSummary(zone, instant);
  if (summary) expect(found).toMatchObject(summary);
  else expect(found).toBeNull();
});

// -570 splits into 9 and 30 because the sign is taken off first: rounding -9.5 hours down would
// give -10.
test.each([
  [330, 'UTC+05:30'],
  [-570, 'UTC−09:30'],
  [0, 'UTC±00:00'],
])('%i minutes read %s', (minutes, text) => {
  expect(formatUtcOffset(minutes)).toBe(text);
});

test('a zone that the platform does not know has no offset', () => {
  expect(utcOffsetMinutes('', JANUARY)).toBeNull();
  // `Intl` reads an undefined zone as the device's own, so it has to be refused before a formatter
  // is created.
  expect(utcOffsetMinutes(undefined, JANUARY)).toBeNull();
  expect(utcOffsetMinutes('UTC', new Date('soon'))).toBeNull();
});
