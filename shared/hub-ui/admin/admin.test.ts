/*
 * Mounts the admin console on a fake host and checks it from outside: by the text on the page, the
 * requests that went out and the addresses asked for. Answers are given by method and path; a late
 * one is held back until the test lets it come, which fixes the order of request and reply. Fake
 * timers are set before each test and taken off after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, lateAnswer, Refused, settled } from '#shared/ui/page-module/testing/fake-host';
import { mountedConsole } from './testing/mounted-console';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const DASHBOARD = 'GET /admin/dashboard';
const REPORTS = 'GET /admin/reports?status=PENDING&page=1';
const NONE = { reports: [], total: 0 };

/**
 * The tabs by their names, the chosen one with a star, so that 'Overview*' checks both place and
 * choice.
 */
const strip = (root: Element) =>
  [...root.querySelectorAll('[aria-label="Admin"] [role="tab"]')].map(
    (tab) => (tab.textContent?.trim() ?? '') + (tab.getAttribute('aria-selected') === 'true' ? '*' : ''),
  );

test('an administrator begins with what there is to do, at first as the hub knows it', async () => {
  const late = lateAnswer();
  const { root, text } = await mountedConsole({ [DASHBOARD]: late.answer }, '');
  expect(strip(root)[0]).toBe('Overview*');
  expect(text()).toContain('2Pending reports');
  expect(text()).toContain('—Total players');
  // Until now 2 pending reports were shown and the number of players was a dash; the answer
  // replaces both.
  await late.come({ pendingReports: 1, totalPlayers: 40 });
  expect(text()).toContain('1Pending reports');
  expect(text()).toContain('40Total players');
});

test('figures that did not come are not passed off as those of the hub', async () => {
  const { text } = await mountedConsole({ [DASHBOARD]: 500 }, '');
  expect(text()).toContain('Could not load the dashboard (500)');
  expect(text()).not.toContain('Pending reports');
});

test('a moderator is led from what is not theirs to the reports', async () => {
  const { root, requests } = await mountedConsole({ [REPORTS]: NONE }, 'overview', { role: 'moderator' });
  expect(strip(root)[0]).toBe('Reports*');
  expect(strip(root)).not.toContain('Overview');
  expect(requests).toContain(REPORTS);
  // Ending up at Reports is not enough: the dashboard must not even be asked for on the way.
  expect(requests).not.toContain(DASHBOARD);
});

test('a section that was left takes no answer any more, and the same one can be opened anew', async () => {
  const [first, second] = [lateAnswer(), lateAnswer()];
  const answers = [first.answer, second.answer];
  // The first opening takes `first`, the press on the tab takes `second`; a third request would
  // get 500.
  const { text, press } = await mountedConsole({ [REPORTS]: () => answers.shift()?.() ?? 500 }, 'reports');
  await press('Reports');
  await second.come({ reports: [{ id: 'r2', reported: { displayName: 'Newer' } }] });
  // The older answer comes last on purpose, since it would overwrite the newer list if it were
  // still taken.
  await first.come({ reports: [{ id: 'r1', reported: { displayName: 'Older' } }] });
  expect(text()).toContain('Newer');
  expect(text()).not.toContain('Older');
});

test.each([
  [500, 'Could not load reports (500)', true],
  [0, 'Could not load reports', true],
  [{ reports: 'none' }, 'The server sent an unexpected response.', true],
  [new Refused(403, { error: 'Not for you.' }), 'Not allowedNot for you.', false],
  [403, 'You do not have access to the admin tools', false],
])('an answer %o reads "%s"', async (failure, shown, hasRetry) => {
  // Read anew at each request, so that the second try can succeed once this is `NONE`.
  let answer: Answer = failure;
  const { root, text, press } = await mountedConsole({ [REPORTS]: () => answer }, 'reports');
  expect(text()).toContain(shown);
  answer = NONE;
  expect([...root.querySelectorAll('button')].some((one) => one.textContent === 'Try Again')).toBe(hasRetry);
  // Where trying again is not offered, pressing the tab opens the section anew and asks once more.
  await press(hasRetry ? 'Try Again' : 'Reports');
  await settled();
  expect(text()).toContain('No reports found.');
});

test.each([
  ['reports', 'RESOLVED', 'reports?status=RESOLVED&page=1'],
  ['crashes', 'resolved', 'client-errors?status=resolved&page=1'],
  ['support', 'closed billing', 'support?page=1&status=closed&category=billing'],
  ['shops', 'APPROVED', 'shops?status=APPROVED'],
  ['shops', 'reports DISMISSED', 'shop-reports?status=DISMISSED&page=1'],
  ['players', 'Ash Rook', 'players?q=Ash%20Rook'],
  ['logs', 'user_banned', 'logs?page=1&action=user_banned'],
  ['billing', '2029-11', 'billing/report?month=2029-11'],
])('back in %s at "%s", the same list is there', async (view, id, request) => {
  const { requests } = await mountedConsole({}, view, { initial: { tab: 'admin', view, id } });
  // One id can hold two choices: 'closed billing' becomes the status `closed` and the category
  // `billing`.
  expect(requests).toContain(`GET /admin/${request}`);
});

test('the address names the list that is chosen, and the section stays', async () => {
  const navigate = vi.fn();
  const { root, requests } = await mountedConsole({}, 'shops', { navigate });
  for (const name of ['Approved', 'Reports', 'DISMISSED', 'Listings']) {
    const choices = [...root.querySelectorAll<HTMLElement>('.qlmr-panel button')];
    choices.find((one) => one.textContent?.trim() === name)?.click();
    await settled();
  }
  // Coming back to Listings names APPROVED again, so the listings keep their status while the
  // reports are looked at.
  expect(navigate.mock.calls.map(([, , { id }]) => id)).toEqual([
    'APPROVED',
    'reports PENDING',
    'reports DISMISSED',
    'APPROVED',
  ]);
  expect(requests.filter((one) => one === 'GET /organizer/hub')).toHaveLength(1);
});
