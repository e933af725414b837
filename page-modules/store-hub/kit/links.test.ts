/*
 * Checks that `safeHref` trims and keeps host paths and http(s) URLs, and turns protocol-relative
 * addresses, other schemes and non-strings into "".
 */
import { expect, test } from 'vitest';
import { safeHref } from './links';

test.each([
  [' /help#stores ', '/help#stores'],
  ['/', '/'],
  ['HTTPS://a.example', 'HTTPS://a.example'],
  ['//a.example', ''],
  ['/\\a.example', ''],
  ['/a b', ''],
  ['/a"b', ''],
  ['https://', ''],
  ['ftp://a.example', ''],
  ['#top', ''],
  [null, ''],
])('safe URL of %j: %j', (given, address) => {
  expect(safeHref(given)).toBe(address);
});
