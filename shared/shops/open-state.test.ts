/*
 * Checks what a shop's weekly hours say about a given moment: whether it is open, until when, and
 * when it opens next. All moments are wall times in one fixed week, converted to instants in the
 * shop's zone, so the results don't depend on the clock or zone of the machine.
 */
import { expect, test } from 'vitest';
import { zonedWallToUtc } from '#shared/times/wall-times';
import { resolveEventTimeZone } from '#shared/times/zones';
import { closingSoon, openState } from './open-state';
import { WEEKDAY_KEYS } from './opening-hours';

const ZONE = resolveEventTimeZone('Asia/Tokyo');
const ALL_DAY = [{ open: '00:00', close: '23:59' }];

/** A local time in the week that starts on Sunday, March 1, 2026. */
function at(weekday: (typeof WEEKDAY_KEYS)[number], time: string): Date {
  // Relies on `WEEKDAY_KEYS` starting with Sunday: Monday has index 1 and becomes 2026-03-02.
  return new Date(zonedWallToUtc(`2026-03-0${WEEKDAY_KEYS.indexOf(weekday) + 1}T${time}`, ZONE) ?? '');
}

const HOURS = {
  mon: [
    { open: '09:00', close: '12:00' },
    { open: '13:00', close: '17:00' },
  ],
  fri: [{ open: '18:00', close: '02:00' }],
};

// The opening minute counts as open and the closing minute as closed. Friday's hours run past
// midnight, so Saturday at 01:30 still belongs to them.
test.each([
  ['mon', '09:00', { status: 'open', closesAt: '12:00 PM' }],
  ['mon', '12:00', { status: 'closed', opensAt: '1:00 PM', when: 'today' }],
  ['mon', '17:00', { status: 'closed', opensAt: '6:00 PM', when: 'Friday' }],
  ['thu', '17:00', { status: 'closed', opensAt: '6:00 PM', when: 'tomorrow' }],
  ['fri', '23:59', { status: 'open', closesAt: '2:00 AM' }],
  ['sat', '01:30', { status: 'open', closesAt: '2:00 AM' }],
  ['sat', '02:00', { status: 'closed', opensAt: '9:00 AM', when: 'Monday' }],
] as const)('on %s at %s the shop is %j', (day, time, state) => {
  expect(openState(HOURS, ZONE, at(day, time))).toEqual(state);
});

// The next opening is seven days away on the same weekday, and must be named "Monday" rather than
// "today".
test('a shop that opens once a week opens in a week', () => {
  const hours = { mon: HOURS.mon };
  expect(openState(hours, ZONE, at('mon', '18:00'))).toMatchObject({ opensAt: '9:00 AM', when: 'Monday' });
});

test('a shop that is open all day closes at 11:59 PM, unless it is open all week', () => {
  const friday = at('fri', '12:00');
  expect(openState({ fri: ALL_DAY, sat: ALL_DAY }, ZONE, friday)).toEqual({
    status: 'open',
    closesAt: '11:59 PM',
  });
  const always = Object.fromEntries(WEEKDAY_KEYS.map((day) => [day, ALL_DAY]));
  // At 23:59 each day's hours have ended, yet the shop must not appear closed for that last
  // minute.
  expect(openState(always, ZONE, at('fri', '23:59'))).toEqual({ status: 'open' });
});

test('the state is unknown without opening hours or time zone', () => {
  const now = at('mon', '10:00');
  expect(openState(null, ZONE, now)).toEqual({ status: 'unknown' });
  expect(openState(HOURS, '', now)).toEqual({ status: 'unknown' });
  expect(openState(HOURS, 'Nowhere/Atall', now)).toEqual({ status: 'unknown' });
  // An empty list is known hours without any opening, which differs from having no hours.
  expect(openState({ mon: [] }, ZONE, now)).toEqual({ status: 'closed_indefinitely' });
});

test.each([
  ['00:59', false],
  ['01:00', true],
  ['01:59', true],
  ['02:00', false],
])('at %s a shop that closes at 2:00 AM closes soon: %s', (time, soon) => {
  const state = { status: 'open', closesAt: '2:00 AM' } as const;
  expect(closingSoon(state, ZONE, at('sat', time))).toBe(soon);
  // From 23:30 to 2:00 AM is exactly 150 minutes, so the limit itself still counts, across
  // midnight too.
  expect(closingSoon(state, ZONE, at('fri', '23:30'), 150)).toBe(true);
});
