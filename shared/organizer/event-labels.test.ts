/*
 * Checks the short texts about an event's entry fee, cost and seats, above all with values of the
 * wrong type or size.
 */
import { expect, test } from 'vitest';
import { costLabel, entryChip, priceLabel, seatsLabel } from './event-labels';

// 505 cents leave a rest of 5, which needs the leading zero in "$5.05". A fee of 99.5 cents isn't
// whole, so no amount is shown.
test.each([
  [{ entryType: 'paid', entryFee: { cents: 500 } }, 'Paid entry · $5'],
  [{ entryType: 'paid', entryFee: { cents: 505 } }, 'Paid entry · $5.05'],
  [{ entryType: 'paid', entryFee: { cents: 150000 } }, 'Paid entry · $1500'],
  [{ entryType: 'paid', entryFee: { cents: 99.5 } }, 'Paid entry'],
  [{ entryType: 'paid', entryFee: { cents: 0 } }, 'Paid entry'],
  [{ entryType: 'paid' }, 'Paid entry'],
  [{ entryFee: { cents: 500 } }, 'Free entry'],
  [null, 'Free entry'],
])('the entry of %j reads "%s"', (event, text) => {
  expect(entryChip(event)).toBe(text);
});

// Fractions are rounded down: 3.7 sign-ups read as 3, and a capacity of 0.5 becomes 0, which means
// no limit. The string '4' counts as 0.
test.each([
  [7, 16, '7 / 16 sign-ups'],
  [3.7, 0, '3 sign-ups'],
  [1, null, '1 sign-up'],
  ['4', 0.5, '0 sign-ups'],
])('%j of %j seats read "%s"', (count, capacity, text) => {
  expect(seatsLabel(count, capacity)).toBe(text);
});

test("the tournament's entry fee takes precedence over the event's text", () => {
  const tournament = { entryType: 'paid', entryFee: { cents: 1505 } };
  expect(priceLabel({ tournament, cost: '$12' })).toBe('Paid entry · $15.05');
  expect(priceLabel({ tournament: null, cost: '$12' })).toBe('Cost: $12');
});

test('an event without a text about its cost has no label', () => {
  expect([' $5 at the door ', '  ', 5].map(costLabel)).toEqual(['Cost: $5 at the door', '', '']);
});
