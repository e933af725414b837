/*
 * Checks how weekly hours are validated, grouped into rows and tested for entries. Cases are
 * written as short texts, which `day` turns into interval objects, and the tests share nothing but
 * that helper.
 */
import { expect, test } from 'vitest';
import { groupedHoursRows, hasAnyHours, validateShopHours } from './opening-hours';

/** Parses "09:00-12:00 12:00-17:00". */
function day(text: string) {
  return text
    .split(' ')
    .filter(Boolean)
    .map((interval) => {
      const [open, close] = interval.split('-');
      return { open, close };
    });
}

test('valid hours are sorted, and unknown fields removed', () => {
  // The intervals touch at 12:00, which is no overlap, because only a close later than the next
  // open is refused.
  const [late = {}, early = {}] = day('12:00-17:00 09:00-12:00');
  expect(validateShopHours({ mon: [late, { ...early, note: 'x' }], tue: [] })).toEqual({
    ok: true,
    value: { mon: [early, late], tue: [] },
  });
  expect(validateShopHours(null)).toEqual({ ok: true, value: {} });
});

// Order is checked after sorting. "23:00-23:30 22:00-02:00" becomes 22:00-02:00 first, so the
// overnight interval isn't last and is refused.
test.each([
  ['always', 'hours must be an object keyed by day'],
  [[], 'hours must be an object keyed by day'],
  [{ monday: [] }, 'unknown day key "monday"'],
  [{ mon: '9-5' }, 'hours.mon must be an array of intervals'],
  [{ mon: [null] }, 'hours.mon contains a non-interval'],
  [{ mon: [{ open: 9, close: 17 }] }, 'hours.mon interval needs string open/close'],
  [{ mon: day('18:00-24:00') }, 'hours.mon has a malformed HH:MM time'],
  [{ mon: day('10:00-10:00') }, 'hours.mon: open and close are equal; use 00:00-23:59 for all day'],
  [{ mon: day('12:00-17:00 09:00-13:00') }, 'hours.mon: intervals overlap'],
  [{ sat: day('23:00-23:30 22:00-02:00') }, 'hours.sat: an overnight interval must be last'],
])('%j is refused: %s', (hours, error) => {
  expect(validateShopHours(hours)).toEqual({ ok: false, error });
});

test('adjacent days with the same hours share a row, but not across the end of the week', () => {
  const open = day('10:00-20:00');
  // Friday gets its own array, so the row "Mon – Fri" depends on comparing times, not references.
  // Sunday and Saturday are both closed but not adjacent in the list.
  const rows = groupedHoursRows({ mon: open, tue: open, wed: open, thu: open, fri: day('10:00-20:00') });
  expect(rows).toEqual([
    { label: 'Sun', intervals: [] },
    { label: 'Mon – Fri', intervals: open },
    { label: 'Sat', intervals: [] },
  ]);
});

test('hasAnyHours is false without any interval', () => {
  expect([null, {}, { mon: [] }, { sun: 'x' }, { sat: day('10:00-20:00') }].map(hasAnyHours)).toEqual([
    false,
    false,
    false,
    false,
    true,
  ]);
});
