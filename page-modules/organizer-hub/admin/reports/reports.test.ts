/*
 * Plays an administrator working through the player reports: the console is mounted with scripted
 * answers, keyed by method and path, and driven by pressing and typing. Each test mounts its own
 * console through `openQueue`, and most then unfold a report with `open`. What counts afterwards
 * is the requests sent, the message shown and what is left on screen. `agree` accepts the pending
 * question and yields its text, so wording and consent are checked in one step.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { lateAnswer } from '#modules/kit/frame/testing/fake-host';
import { mountedConsole } from '#modules/organizer-hub/admin/testing/mounted-console';
import { enter } from '#modules/tournament-console/testing/entering';

// The clock stands at noon UTC on 1 January 2030. An expiry of 31 December 2029, 10:00 is
// therefore past in each time zone, and one in February 2030 lies ahead, whatever day the tests
// run.
beforeEach(() => void vi.useFakeTimers({ now: Date.parse('2030-01-01T12:00:00Z') }));
afterEach(() => void vi.useRealTimers());

/**
 * The request a fresh queue makes. It serves as the key of the scripted answer and as the entry
 * counted in the request log.
 */
const LIST = 'GET /admin/reports?status=PENDING&page=1';

/**
 * The id is part of the reported name, as in "Rook r1", which is how `open` and the assertions
 * tell the rows apart. `given` is spread last, so it replaces defaults such as the status.
 */
const report = (id: string, given: object = {}) => ({
  id,
  reporter: { id: 'p1', displayName: 'Ash' },
  reported: { id: 'p2', displayName: `Rook ${id}` },
  reason: 'cheating',
  status: 'PENDING',
  ...given,
});

/**
 * `answers` comes after the default list, so a test can replace `LIST` itself. The paging test
 * does, because it needs a total larger than the number of reports sent.
 */
function openQueue(reports: object[], answers: Parameters<typeof mountedConsole>[0] = {}) {
  return mountedConsole({ [LIST]: { reports, total: reports.length }, ...answers }, 'reports');
}

/** Opens a report by pressing its header. */
async function open({ root, press }: Awaited<ReturnType<typeof openQueue>>, id = 'r1') {
  // The header is recognised by the id within the reported name. Without a match, `press` is given
  // a text such as "report r1".
  const head = [...root.querySelectorAll('[aria-expanded]')].find((one) => one.textContent?.includes(id));
  await press(head?.textContent?.trim() ?? `report ${id}`);
}

test('resolving a report saves its notes, confirms it and reloads the queue', async () => {
  // The earlier notes matter: emptying them has to send an explicit null, while a report without
  // stored notes would leave the field out.
  const queue = await openQueue([report('r1', { adminNotes: 'Seen before' })], {
    'PATCH /admin/reports/r1': 204,
  });
  await open(queue);
  await enter(queue.root, 'Admin notes (optional)', '  ');
  await queue.press('Resolve');
  expect(await queue.agree()).toBe('Resolve this report against Rook r1? Closing deletes the evidence.');
  expect(queue.bodies['PATCH /admin/reports/r1']).toEqual({ status: 'RESOLVED', adminNotes: null });
  expect(queue.said()).toBe('Report resolved.');
  // One request comes from the mount, the other from the reload after the decision.
  expect(queue.requests.filter((one) => one === LIST)).toHaveLength(2);
});

test('opening the next report while one is being resolved keeps the notes typed there', async () => {
  // `late` holds back the answer to the PATCH until `come` is called, so r2 can be opened and
  // written in while r1 is still being closed.
  const late = lateAnswer();
  const queue = await openQueue([report('r1'), report('r2')], { 'PATCH /admin/reports/r1': late.answer });
  await open(queue);
  await queue.press('Dismiss');
  await queue.agree();
  await open(queue, 'r2');
  await enter(queue.root, 'Admin notes (optional)', 'Spoke to them');
  await late.come(204);
  expect(queue.said()).toBe('Report dismissed.');
  // Going to r1 and back shows that the notes survive a change of report too, not just the late
  // answer.
  await open(queue, 'r1');
  await open(queue, 'r2');
  expect(queue.root.querySelector('textarea')?.value).toContain('Spoke to them');
});

test('changing the tab asks before it discards typed notes', async () => {
  const queue = await openQueue([report('r1')]);
  await open(queue);
  await enter(queue.root, 'Admin notes (optional)', 'Spoke to them');
  await queue.press('Support');
  // Until the question is answered, the section and its notes have to stay in place.
  expect(queue.root.querySelector('textarea')?.value).toContain('Spoke to them');
  expect(await queue.agree()).toBe('Leave without saving? What you typed will be lost.');
  expect(queue.requests.at(-1)).toContain('/admin/support');
});

test('a failed decision leaves the report open with its notes', async () => {
  const queue = await openQueue([report('r1')], { 'PATCH /admin/reports/r1': 500 });
  await open(queue);
  await enter(queue.root, 'Admin notes (optional)', 'Spoke to them');
  await queue.press('Dismiss');
  await queue.agree();
  expect(queue.bodies['PATCH /admin/reports/r1']).toEqual({
    status: 'DISMISSED',
    adminNotes: 'Spoke to them',
  });
  expect(queue.said()).toBe('Could not update the report (500)');
  // The typed text is kept after a failure, so the decision can be tried again without writing it
  // anew.
  expect(queue.root.querySelector('textarea')?.value).toContain('Spoke to them');
});

// The first row stops at the missing reason; its empty expiry is no complaint, as that field is
// optional. The second has a reason and fails on a date before the fake clock's.
test.each([
  ['', '', 'Enter a mute reason.'],
  ['Swears', '2029-12-31T10:00', 'That expiry date has passed already.'],
])('a mute with the reason "%s" until "%s" is refused', async (reason, expiry, complaint) => {
  const queue = await openQueue([report('r1')]);
  await open(queue);
  await queue.press('Mute Player');
  await enter(queue.root, 'Mute reason', reason);
  await enter(queue.root, 'Expires (optional)', expiry);
  await queue.press('Confirm Mute');
  expect(queue.said()).toBe(complaint);
  // The complaint has to come before the network: not one POST may be in the log.
  expect(queue.requests.some((request) => request.startsWith('POST'))).toBe(false);
});

test('a ban sends its expiry, and the form closes after success', async () => {
  const queue = await openQueue([report('r1')], { 'POST /admin/players/p2/ban': 204 });
  await open(queue);
  // Opening the mute form first shows that the ban button switches the form instead of adding a
  // second one.
  await queue.press('Mute Player');
  await queue.press('Ban Player');
  await enter(queue.root, 'Ban reason', 'Loaded dice');
  await enter(queue.root, 'Expires (optional)', '2030-02-03T10:00');
  await queue.press('Confirm Ban');
  expect(await queue.agree()).toBe(
    'Ban Rook r1 until Feb 3 · 10:00 AM? They are signed out and cannot log in.',
  );
  // The field holds a local time without a zone. The expected value is converted to UTC in the
  // same way, so the test holds in each time zone.
  expect(queue.bodies['POST /admin/players/p2/ban']).toEqual({
    reason: 'Loaded dice',
    expiresAt: new Date('2030-02-03T10:00').toISOString(),
    scope: 'ACCOUNT',
  });
  expect(queue.said()).toBe('Player banned.');
  expect(queue.text()).not.toContain('Confirm Ban');
});

test('a refused mute (403) closes the whole section', async () => {
  // A mute goes to the same `ban` path as a ban; the scope in the body tells them apart.
  const queue = await openQueue([report('r1')], { 'POST /admin/players/p2/ban': 403 });
  await open(queue);
  await queue.press('Mute Player');
  await enter(queue.root, 'Mute reason', 'Swears');
  await queue.press('Confirm Mute');
  await queue.agree();
  expect(queue.text()).toContain('Not allowed');
  expect(queue.text()).not.toContain('Rook r1');
});

test('the messages around a reported one are only shown for the report that is open', async () => {
  // The answer for r1 is held back until r2 is open and has shown its own messages. Arriving last,
  // it must not replace them.
  const late = lateAnswer();
  const said = (text: string) => ({ messages: [{ author: { displayName: 'deleted_5eed1e55' }, text }] });
  const ofMessage = { messageSource: 'chat', channelKind: 'lobby' };
  const queue = await openQueue([report('r1', ofMessage), report('r2', ofMessage)], {
    'GET /admin/reports/r1/chat-context': late.answer,
    'GET /admin/reports/r2/chat-context': said('the second'),
  });
  await open(queue);
  await queue.press('View context');
  await open(queue, 'r2');
  await queue.press('View context');
  await late.come(said('the first'));
  expect(queue.text()).toContain('Deleted player the second');
  expect(queue.text()).not.toContain('the first');
});

test('returns to the last page if others have emptied the current one', async () => {
  // Each load of page 2 takes one total: 60 on the way forward, 40 on the way back. Page 3 is then
  // empty with a total of 40, which fills two pages, so the queue returns to page 2 and shows "2 /
  // 2".
  const totals = [60, 40];
  const queue = await openQueue([], {
    [LIST]: { reports: [report('r1')], total: 60 },
    'GET /admin/reports?status=PENDING&page=2': () => ({ reports: [report('r21')], total: totals.shift() }),
    'GET /admin/reports?status=PENDING&page=3': { reports: [], total: 40 },
  });
  await queue.press('Next');
  await queue.press('Next');
  expect(queue.text()).toContain('Rook r21');
  expect(queue.text()).toContain('2 / 2');
});

// The order of the labels counts as well. A resolved report offers nothing, an actioned one can
// still be closed, and muting and banning belong to pending ones.
test.each([
  ['RESOLVED', []],
  ['ACTIONED', ['Resolve', 'Dismiss']],
  ['PENDING', ['Resolve', 'Dismiss', 'Mute Player', 'Ban Player']],
])('a report with the status %s offers %o', async (status, offered) => {
  const queue = await openQueue([report('r1', { status })]);
  await open(queue);
  // Limited to the body of the report, so the buttons of its header, the filter and the paging are
  // not counted.
  const buttons = queue.root.querySelectorAll('.qlmr-oh-case__body button');
  expect([...buttons].map((one) => one.textContent)).toEqual(offered);
});
