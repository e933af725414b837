/*
 * Checks the order of the counts and that zeros, numeric strings and NaN are left out.
 */
import { expect, test } from 'vitest';
import { eventCountsLabel } from './event-counts';

test.each([
  [{ checked_in: 5, approved: 0, pending: 2 }, '2 pending · 5 checked in'],
  [{ pending: '3', approved: Number.NaN, waitlisted: 1 }, '1 waitlisted'],
  [{ pending: 0 }, 'No registrations yet'],
  [null, 'No registrations yet'],
])('%j reads %j', (counts, label) => {
  expect(eventCountsLabel(counts)).toBe(label);
});
