/*
 * Checks the amounts, empty tables and month buttons of the billing report, with the clock fixed
 * in January 2025.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { mountedConsole } from '#modules/organizer-hub/admin/testing/mounted-console';

beforeEach(() => void vi.useFakeTimers({ now: new Date('2025-01-15T12:00:00Z') }));
afterEach(() => void vi.useRealTimers());

test('a month without payments says so, and the previous month can be opened', async () => {
  const report = {
    totals: { onlineFeeCents: 100_000, cashFeeCents: 0, refundedFeeCents: 1999.5, netFeeCents: -123_456 },
    flags: [{ action: 'late', details: { days: 3 } }],
  };
  const page = await mountedConsole(
    {
      'GET /admin/billing/report?month=2025-01': report,
      'GET /admin/billing/report?month=2024-12': {},
    },
    'billing',
  );
  // In the order of the totals above. The 1999.5 isn't a whole number of cents and has to appear
  // as a dash.
  const totals = ['$1,000.00', '$0.00', '—', '-$1,234.56'];
  for (const total of totals) expect(page.text()).toContain(total);
  expect(page.text()).toContain('No activity this month.');
  expect(page.text()).toContain('{"days":3}');
  // January is the current month, so "Next" must change nothing.
  await page.press('Next');
  expect(page.text()).toContain('Jan 2025');
  await page.press('Prev');
  expect(page.text()).toContain('Dec 2024');
});
