/*
 * Checks where the day boundaries of the shop's time zone fall when events are split, and when an
 * event without an end stops being live or listed.
 */
import { expect, test } from 'vitest';
import { DEFAULT_SHOP_TIMEZONE } from '#shared/times/zones';
import { isLive, splitTodayAndComingUp } from './event-days';

const ZONE = DEFAULT_SHOP_TIMEZONE;

/** An instant in August 2030, given in the shop's time zone (UTC−5). */
const at = (day: number, hour: number, minute = 0) =>
  new Date(Date.UTC(2030, 7, day, hour + 5, minute)).toISOString();

// It is noon on August 5. "tonight" is already August 6 in UTC but still belongs to today, August
// 11 at 23:59 is the last minute of the sixth day, and "since yesterday" appears in neither list
// because its start decides. An unreadable date drops the event.
test('days are those of the shop’s time zone', () => {
  const events = [
    { title: 'in a week', startDate: at(12, 0), endDate: null },
    { title: 'in six days', startDate: at(11, 23, 59), endDate: null },
    { title: 'tonight', startDate: at(5, 23, 30), endDate: at(6, 2) },
    { title: 'tomorrow', startDate: at(6, 0), endDate: null },
    { title: 'since yesterday', startDate: at(4, 20), endDate: at(6, 2) },
    { title: 'all day', startDate: at(5, 8), endDate: at(5, 20) },
    { title: 'over', startDate: at(5, 9), endDate: at(5, 11) },
    { title: 'some day', startDate: 'soon', endDate: null },
  ];
  const { today, comingUp } = splitTodayAndComingUp(events, ZONE, Date.parse(at(5, 12)));
  expect(today.map(({ title }) => title)).toEqual(['all day', 'tonight']);
  expect(comingUp.map(({ title }) => title)).toEqual(['tomorrow', 'in six days']);
});

// At exactly 180 minutes the two rules differ: `isLive` needs an age below three hours, while the
// list drops the event only above three hours.
test.each([
  ['as it begins', 0, true, true],
  ['in its third hour', 179, true, true],
  ['after three hours', 180, false, true],
  ['a minute later', 181, false, false],
])('an event without an end, %s', (_, minutes, live, listed) => {
  const event = { startDate: at(5, 10), endDate: null };
  const now = Date.parse(at(5, 10, minutes));
  expect(isLive(event, now)).toBe(live);
  expect(splitTodayAndComingUp([event], ZONE, now).today).toHaveLength(Number(listed));
});
