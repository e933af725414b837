/*
 * Checks the limits between units against a fixed `now`.
 */
import { expect, test } from 'vitest';
import { relativeTime } from './relative-time';

// An instant one second ahead gives -1 minutes, hence "just now". "Mar 3" at 00:30 needs the UTC
// formatter.
test.each([
  ['2027-03-10T12:00:01Z', 'just now'],
  ['2027-03-10T11:59:01Z', 'just now'],
  ['2027-03-10T11:59:00Z', '1m ago'],
  ['2027-03-10T11:00:01Z', '59m ago'],
  ['2027-03-09T12:00:01Z', '23h ago'],
  ['2027-03-03T12:00:01Z', '6d ago'],
  ['2027-03-03T00:30:00Z', 'Mar 3'],
  ['no instant', ''],
])('%s was "%s"', (instant, text) => {
  expect(relativeTime(instant, new Date('2027-03-10T12:00:00Z'))).toBe(text);
});
