/*
 * Checks the label and the end state of the month pager against a fixed clock, and the adding of
 * months across a year's end.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { html } from '#shared/lib/markup';
import { monthPager, shiftMonth } from './month-pager';

afterEach(() => void vi.useRealTimers());

test.each([
  ['2026-12', 'Dec 2026', false],
  ['2027-01', 'Jan 2027', true],
  ['2027-13', '—', true],
])('%s is shown as %s; is it the last month: %s', (month, label, isLast) => {
  // Half an hour into 2027 in UTC it is still December further west, so a pager that used local
  // time could fail here.
  vi.useFakeTimers({ now: new Date('2027-01-01T00:30:00Z') });
  const host = document.createElement('div');
  host.innerHTML = monthPager(month, (dir) => html` data-dir="${dir}"`).toString();
  expect(host.querySelector('b')?.textContent).toBe(label);
  expect(host.querySelector('[data-dir=next]')?.getAttribute('aria-disabled')).toBe(isLast ? 'true' : null);
});

// "later" is not a month key, so it gives null.
test('adding months continues into other years', () => {
  expect([shiftMonth('2026-01', -1), shiftMonth('2026-11', 3), shiftMonth('later', 1)]).toEqual([
    '2025-12',
    '2027-02',
    null,
  ]);
});
