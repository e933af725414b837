/*
 * Runs the crashes section in a mounted console with canned API answers. One open crash is
 * expanded, resolved and then found again under "All", where it must no longer offer "Resolve".
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { mountedConsole } from '#modules/organizer-hub/admin/testing/mounted-console';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a crash can be opened and resolved, and stays in the list of all crashes', async () => {
  // The message is longer than the 120 characters a row title keeps, so the cut title and the full
  // text under "Details" can be told apart. There is no `installCount`, which must read as "0
  // installs".
  const crash = { id: 'c1', appVersion: '1.0.5', name: 'TypeError', message: 'x'.repeat(300), count: 1 };
  const list = (status: string) => `GET /admin/client-errors?status=${status}&page=1`;
  const page = await mountedConsole(
    {
      [list('open')]: { reports: [crash], total: 51 },
      [list('all')]: { reports: [{ ...crash, resolvedAt: '2027-01-01', count: 2 }] },
      'POST /admin/client-errors/c1/resolve': 204,
    },
    'crashes',
  );
  expect(page.text()).toContain(`TypeError: ${'x'.repeat(120)}v1.0.5`);
  expect(page.text()).toContain('1 crash0 installs');
  expect(page.text()).toContain('1 / 2');
  await page.press('Details');
  expect(page.text()).toContain('x'.repeat(300));
  await page.press('Resolve');
  expect(page.said()).toBe('Marked resolved.');
  await page.press('All');
  expect(page.text()).toContain('2 crashes');
  expect([...page.root.querySelectorAll('button')].map(({ textContent }) => textContent)).not.toContain(
    'Resolve',
  );
});
