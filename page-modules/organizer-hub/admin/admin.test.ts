/*
 * Runs the admin area in a simulated hub, with prepared answers by request, and checks what the
 * viewer sees and which requests are sent. `mountedConsole` opens a section and returns the page
 * with helpers to press controls and read the text. `lateAnswer` holds an answer back until the
 * test releases it, which makes the order of answers testable. The last tests go through tables of
 * failures, filters and selectors, so a new case there is mostly a new row.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, lateAnswer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { mountedConsole } from './testing/mounted-console';

// Timeouts and intervals of the page don't run on real time here, so they can't fire in the middle
// of a check.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const DASHBOARD = 'GET /admin/dashboard';
const REPORTS = 'GET /admin/reports?status=PENDING&page=1';
const NONE = { reports: [], total: 0 };

/**
 * Texts of the admin tabs in order, with "*" after the selected one, so that one comparison covers
 * labels, order and selection.
 */
const strip = (root: Element) =>
  [...root.querySelectorAll('[aria-label="Admin"] [role="tab"]')].map(
    (tab) => (tab.textContent?.trim() ?? '') + (tab.getAttribute('aria-selected') === 'true' ? '*' : ''),
  );

test("an administrator starts at the dashboard, which first shows the counts of the hub's record", async () => {
  const late = lateAnswer();
  // The empty view names no section, so the first one that the viewer may open is used.
  const { root, text } = await mountedConsole({ [DASHBOARD]: late.answer }, '');
  expect(strip(root)[0]).toBe('Overview*');
  expect(text()).toContain('2Pending reports');
  // The hub's record has no number of players, so a dash stands there until the dashboard's own
  // answer comes.
  expect(text()).toContain('—Total players');
  await late.come({ pendingReports: 1, totalPlayers: 40 });
  expect(text()).toContain('1Pending reports');
  expect(text()).toContain('40Total players');
});

test("a dashboard that fails to load does not show the counts of the hub's record", async () => {
  const { text } = await mountedConsole({ [DASHBOARD]: 500 }, '');
  expect(text()).toContain('Could not load the dashboard (500)');
  expect(text()).not.toContain('Pending reports');
});

test('a moderator who opens a forbidden section gets the reports instead', async () => {
  const { root, requests } = await mountedConsole({ [REPORTS]: NONE }, 'overview', { role: 'moderator' });
  // "Mutes" is the restricted label of the players section. The star on "Reports" shows the
  // fallback from the forbidden "overview".
  expect(strip(root)).toEqual(['Reports*', 'Support', 'Mutes', 'Mute reviews', 'Demo tournaments']);
  expect(requests).toContain(REPORTS);
  // Falling back must happen before loading: the forbidden section may not even send its request.
  expect(requests).not.toContain(DASHBOARD);
});

test('a closed section ignores late answers, and can be opened again', async () => {
  const [first, second] = [lateAnswer(), lateAnswer()];
  const answers = [first.answer, second.answer];
  // Each request takes the next held answer, so the first visit gets `first` and the reopened
  // section gets `second`. A third request would get a 500.
  const { text, press } = await mountedConsole({ [REPORTS]: () => answers.shift()?.() ?? 500 }, 'reports');
  await press('Reports');
  // The answers arrive in reverse order. Without a check for outdated requests, "Older" would
  // overwrite "Newer".
  await second.come({ reports: [{ id: 'r2', reported: { displayName: 'Newer' } }] });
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
])('the answer %o shows the text "%s"', async (failure, shown, hasRetry) => {
  // The host reads this variable at every request, so changing it below makes the next attempt
  // succeed.
  let answer: Answer = failure;
  const { root, text, press } = await mountedConsole({ [REPORTS]: () => answer }, 'reports');
  expect(text()).toContain(shown);
  answer = NONE;
  expect([...root.querySelectorAll('button')].some((one) => one.textContent === 'Try Again')).toBe(hasRetry);
  // A refusal replaces the section and offers no retry button, so the way back is to press the tab
  // again.
  await press(hasRetry ? 'Try Again' : 'Reports');
  await settled();
  expect(text()).toContain('No reports found.');
});

test.each([
  ['reports', 'RESOLVED', 'reports?status=PENDING&page=1', 'reports?status=RESOLVED&page=1'],
  ['crashes', 'Resolved', 'client-errors?status=open&page=1', 'client-errors?status=resolved&page=1'],
  ['support', 'All', 'support?page=1&status=open', 'support?page=1'],
])('%s keeps its list while "%s" is loaded, and if that fails', async (view, name, ...lists) => {
  // The first path is the list that the view opens with, the second is the one requested after
  // pressing `name`.
  const [first, next] = lists.map((path) => `GET /admin/${path}`);
  // One entry serves all three views: each finds "Found" under the field that it shows.
  const entries = [{ id: 'a1', subject: 'Found', name: 'Found', reported: { displayName: 'Found' } }];
  const late = lateAnswer();
  const navigate = vi.fn();
  const answers = { [first ?? '']: { reports: entries, tickets: entries }, [next ?? '']: late.answer };
  const { press, text, requests } = await mountedConsole(answers, view, { navigate });
  await press(name);
  expect(requests.at(-1)).toBe(next);
  expect(text()).toContain('Found');
  // The new list fails, so the old entries must stay beside the message with the status.
  await late.come(500);
  expect(text()).toContain('Found');
  expect(text()).toContain('(500)');
  // A failed request must not reopen the section: that would discard its state.
  expect(navigate).not.toHaveBeenCalled();
});

const PENDING = { id: 'a1', status: 'PENDING' };
/**
 * By view: the answers it needs, then the selectors to look for. Their order matters, because they
 * are clicked in turn and a click can bring up what a later selector needs: `ad-feed-edit` opens
 * the form with the key "ea1".
 */
const HOOKS: Record<string, [answers: Record<string, Answer>, hooks: string[]]> = {
  reports: [
    { [REPORTS]: { reports: [{ ...PENDING, messageSource: 'chat' }], total: 21 } },
    [
      '[data-action="ad-rep-filter"][data-filter="ACTIONED"]',
      '[data-action="ad-rep-page"][data-dir="next"]',
      '[data-action="ad-rep-toggle"][data-id="a1"]',
      '[data-action="ad-rep-ctx"][data-id="a1"]',
      '[data-action="ad-rep-act"][data-id="a1"][data-status="DISMISSED"]',
      '[data-action="ad-rep-muteform"][data-id="a1"]',
      '#qlmr-oh-ad-notes',
      '[data-action="ad-rep-banform"][data-id="a1"]',
      '[data-action="ad-rep-ban"][data-id="a1"]',
    ],
  ],
  players: [
    { 'GET /admin/players?q=a': [{ id: 'a1', role: 'user' }] },
    [
      '[data-form="ad-players-search"]',
      '[data-change="ad-role"][data-id="a1"]',
      '[data-action="ad-pl-muteform"][data-id="a1"]',
      '[data-action="ad-pl-ban"][data-id="a1"]',
    ],
  ],
  support: [
    { 'GET /admin/support?page=1&status=open': { tickets: [{ id: 'a1' }] } },
    ['[data-change="ad-sup-cat"]', '[data-action="ad-sup-toggle"][data-id="a1"]'],
  ],
  orphans: [
    { 'GET /admin/orphans': { orphans: [{ kind: 'shop', id: 'a1' }] } },
    ['[data-action="ad-orph-open"][data-kind="shop"][data-id="a1"]', '[data-form="ad-orph-search"]'],
  ],
  feed: [
    { 'GET /admin/feed': [{ id: 'a1' }] },
    [
      '[data-action="ad-feed-new"]',
      '[data-form="ad-feed"][data-key="new"] [name="imageUrl"]',
      '[data-action="ad-feed-edit"][data-id="a1"]',
      '[data-form="ad-feed"][data-key="ea1"] [data-action="ad-form-cancel"]',
    ],
  ],
  news: [
    { 'GET /news': [{ title: 'Old' }] },
    ['[data-action="ad-news-edit"][data-i="0"]', '[data-form="ad-news"][data-key="i0"] #qlmr-oh-ad-sort'],
  ],
};

test.each(Object.entries(HOOKS))(
  'the controls of %s keep the names that hosts rely on',
  async (view, [answers, hooks]) => {
    const { root } = await mountedConsole(answers, view);
    expect(root.querySelector('[data-action="nav"][aria-selected="true"]')).toHaveProperty(
      'dataset.view',
      view,
    );
    // Each control is looked up only after the previous one was used, since the page may have been
    // redrawn.
    for (const hook of hooks) {
      const control = root.querySelector<HTMLElement>(`[data-ad-kind="${view}"] ${hook}`);
      expect(control, hook).not.toBeNull();
      // A search form is filled in and sent instead of clicked. For players this requests `q=a`,
      // whose answer holds the row that the next selectors need. Pager and filter controls are
      // only looked for, because a click would request a list that `answers` doesn't have.
      if (control instanceof HTMLFormElement) {
        const field = control.querySelector<HTMLInputElement>('[name="q"]');
        if (field) field.value = 'a';
        if (field) control.requestSubmit();
      } else if (!hook.includes('-page') && !hook.includes('-filter')) control?.click();
      await settled();
    }
  },
);
