/*
 * Checks which slots are valid and how many minutes ago a slot started, for slots that end on the
 * same day, run past midnight or run from Saturday into Sunday.
 */
import { expect, test } from 'vitest';
import { isValidScheduleSlot, slotMinutesSinceStart } from './schedule-slot';

const FRIDAY = 5;
const SATURDAY = 6;
const SUNDAY = 0;
/**
 * From 22:00 to 02:00: `startMin` is 1320 and `endMin` is 120, and the lower end makes it an
 * overnight slot.
 */
const OVERNIGHT = { days: 1 << FRIDAY, startMin: 22 * 60, endMin: 2 * 60 };
const OVER_SATURDAY_NIGHT = { ...OVERNIGHT, days: 1 << SATURDAY };
const UNTIL_MIDNIGHT = { days: 127, startMin: 9 * 60, endMin: 1440 };

test.each([
  { days: 0 },
  { days: 128 },
  { startMin: 1440 },
  { startMin: 60.5 },
  { startMin: '60' },
  { endMin: 0 },
  { startMin: 120 },
])('a slot with %j is invalid', (fault) => {
  // The unchanged slot has to pass first, so that a rejection can only come from the replaced
  // field. A `startMin` of 120 fails because it equals `endMin`.
  expect(isValidScheduleSlot(OVERNIGHT)).toBe(true);
  expect(isValidScheduleSlot({ ...OVERNIGHT, ...fault })).toBe(false);
  expect(slotMinutesSinceStart({ ...OVERNIGHT, ...fault }, FRIDAY, 1380)).toBeNull();
});

test.each([
  ['in the evening', OVERNIGHT, FRIDAY, '23:00', 60],
  ['past midnight', OVERNIGHT, SATURDAY, '01:00', 180],
  ['past the end', OVERNIGHT, SATURDAY, '02:00', null],
  ['the evening after', OVERNIGHT, SATURDAY, '23:00', null],
  ['the night before', OVERNIGHT, FRIDAY, '01:00', null],
  ['past the end of the week', OVER_SATURDAY_NIGHT, SUNDAY, '00:00', 120],
  ['before opening', UNTIL_MIDNIGHT, SUNDAY, '08:59', null],
  ['in the last minute of the day', UNTIL_MIDNIGHT, SUNDAY, '23:59', 899],
])('%s', (_, slot, weekday, time, minutes) => {
  const [hour, minute] = time.split(':').map(Number);
  expect(slotMinutesSinceStart(slot, weekday, Number(hour) * 60 + Number(minute))).toBe(minutes);
});
