/*
 * Checks the parser, the age calculation and the sign-up message against fixed UTC instants, so
 * the results don't depend on the day of the run.
 */
import { expect, test } from 'vitest';
import { ageInYears, isOldEnough, parseBirthDate, validateBirthDate } from './birth-date';

/**
 * Eight hours past midnight UTC, so a birth date of the same day is still accepted while the next
 * day counts as future.
 */
const NOW = new Date('2026-03-10T08:00:00Z');

test.each([
  ['2000-02-29', '2000-02-29T00:00:00.000Z'],
  ['2026-03-10', '2026-03-10T00:00:00.000Z'],
  ['2026-03-11', undefined],
  ['2001-02-29', undefined],
  ['1899-12-31', undefined],
  ['2000-1-05', undefined],
  [20000105, undefined],
])('%j parses to %j', (text, instant) => {
  expect(parseBirthDate(text, NOW)?.toISOString()).toBe(instant);
});

test('somebody born on 29 February ages on 1 March in common years', () => {
  // As month and day this is 129; 28 February gives 128, so 2026 − 2008 = 18 drops to 17, and 1
  // March gives 201.
  const birth = new Date('2008-02-29');
  expect(ageInYears(birth, new Date('2026-02-28T23:59:00Z'))).toBe(17);
  expect(isOldEnough(birth, new Date('2026-02-28T23:59:00Z'))).toBe(false);
  expect(isOldEnough(birth, new Date('2026-03-01T00:00:00Z'))).toBe(true);
});

test.each([
  ['2013-03-10', null],
  ['2013-03-11', 'You must be 13 or older to create an account.'],
  ['2013-02-30', 'Enter a valid date of birth.'],
  ['', 'Enter your date of birth.'],
])('the birth date %j gives the error %j', (text, message) => {
  expect(validateBirthDate(text, NOW)).toBe(message);
});
