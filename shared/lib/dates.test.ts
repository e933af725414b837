/*
 * Checks the calendar-day test, the conversion of mixed values to epoch milliseconds, and relative
 * times in both forms. The relative times are measured from noon UTC on March 10, 2027, which
 * `relativeTime` takes as an argument and `formatRelativeShort` reads from a faked clock.
 */
import { expect, test, vi } from 'vitest';
import { formatRelativeShort, isIsoDate, localDayText, relativeTime, toEpochMs } from './dates';

test('isIsoDate only accepts existing days in the form YYYY-MM-DD', () => {
  const days = ['2024-02-29', '2000-02-29', '2027-12-31'];
  const others = [
    '1900-02-29',
    '2027-04-31',
    '2027-13-01',
    '2027-01-00',
    '2027-1-01',
    '2027-01-1',
    ' 2027-01-01',
  ];
  expect([...days, ...others].filter(isIsoDate)).toEqual(days);
  expect(isIsoDate(20270101)).toBe(false);
});

test.each([
  [new Date(5), 5],
  ['1970-01-01T00:00:01Z', 1000],
  [7, 7],
  [new Date('never'), 0],
  ['never', 0],
  [undefined, 0],
  [{}, 0],
])('%j is converted to %j ms', (value, ms) => {
  expect(toEpochMs(value)).toBe(ms);
});

// Ages are rounded down: 59 seconds is still "just now", and one second short of seven days is "6d
// ago". From seven days on, the UTC date takes over. An instant one second ahead has a negative
// age, which also counts as under a minute.
test.each([
  ['2027-03-10T12:00:01Z', 'just now'],
  ['2027-03-10T11:59:01Z', 'just now'],
  ['2027-03-10T11:59:00Z', '1m ago'],
  ['2027-03-10T11:00:01Z', '59m ago'],
  ['2027-03-09T12:00:01Z', '23h ago'],
  ['2027-03-03T12:00:01Z', '6d ago'],
  ['2027-03-03T00:30:00Z', 'Mar 3'],
  ['no instant', ''],
])('the relative time of %s is "%s"', (instant, text) => {
  expect(relativeTime(instant, new Date('2027-03-10T12:00:00Z'))).toBe(text);
});

// The short form never changes to a date, so 28 days stay "28d".
test.each([
  ['2027-03-10T12:00:01Z', 'just now'],
  ['2027-03-10T11:59:01Z', 'just now'],
  ['2027-03-10T11:59:00Z', '1m'],
  ['2027-03-10T11:00:01Z', '59m'],
  ['2027-03-10T11:00:00Z', '1h'],
  ['2027-03-09T12:00:01Z', '23h'],
  ['2027-02-10T12:00:00Z', '28d'],
  ['no instant', ''],
])('the short relative time of %s is "%s"', (instant, text) => {
  vi.useFakeTimers({ now: new Date('2027-03-10T12:00:00Z') });
  expect(formatRelativeShort(instant)).toBe(text);
  vi.useRealTimers();
});

test('a calendar day is shown the same in every time zone', () => {
  for (const zone of ['America/Chicago', 'Asia/Tokyo']) {
    // In Chicago, 00:30 UTC on January 5 is still the evening of January 4, so a local date would
    // differ there.
    vi.stubEnv('TZ', zone);
    expect(localDayText('2027-01-05', 'short')).toBe('Jan 5, 2027');
    expect(relativeTime('2027-01-05T00:30:00Z', new Date('2027-03-10'))).toBe('Jan 5');
  }
  vi.unstubAllEnvs();
});
