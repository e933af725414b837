/*
 * Plays an administrator in the shops section, with its list of shops and its reports about them,
 * against scripted answers. The tests about reports go through `openReport`, which switches to the
 * second view and unfolds the single report. They then check the request bodies, the questions
 * asked and the messages shown, including what happens to typed notes.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { mountedConsole } from '#modules/organizer-hub/admin/testing/mounted-console';
import { enter } from '#modules/tournament-console/testing/entering';

// With fake timers, `openReport` can move time forward itself instead of waiting for it.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const SHOPS = 'GET /admin/shops?status=PENDING';
const REPORTS = 'GET /admin/shop-reports?status=PENDING&page=1';

const PIP = { id: 's1', name: 'Ninth Pip', status: 'PENDING', games: ['Chess'] };
/**
 * Has no owner, so a test that needs one adds it. `given` replaces whole top-level fields: passing
 * `shop` would drop the id and city given here.
 */
const CONTEST = {
  id: 'r1',
  reason: 'ownership_contest',
  status: 'PENDING',
  shop: { id: 's1', name: 'Ninth Pip', city: 'Milwaukee' },
  reporter: { displayName: 'Ash', email: 'ash@example.com' },
};

type Answers = Parameters<typeof mountedConsole>[0];

async function openReport(given: object, answers: Answers = {}) {
  // `answers` is spread last, so a test can also replace the two lists, for instance with a 500.
  const page = await mountedConsole(
    { [SHOPS]: [], [REPORTS]: { reports: [{ ...CONTEST, ...given }], total: 1 }, ...answers },
    'shops',
  );
  // Select it by its attributes: the tab bar above has a tab with the same label.
  page.root.querySelector<HTMLElement>('[aria-label="Shops view"] [aria-selected="false"]')?.click();
  // Gives the reports time to arrive and be drawn. Without it the header might not exist yet, and
  // the optional click below would silently do nothing.
  await vi.advanceTimersByTimeAsync(10);
  page.root.querySelector<HTMLElement>('.qlmr-oh-case__head')?.click();
  return page;
}

test('approving a shop needs no confirmation, rejecting or deleting it does', async () => {
  const page = await mountedConsole(
    { [SHOPS]: [PIP], 'PATCH /admin/shops/s1': 204, 'DELETE /admin/shops/s1': 409 },
    'shops',
  );
  await page.press('Approve');
  // Already sent, though no question was agreed to.
  expect(page.bodies['PATCH /admin/shops/s1']).toEqual({ status: 'APPROVED' });
  expect(page.said()).toBe('Shop updated.');
  // The reload brings back the same pending shop, so its other buttons can still be pressed.
  await page.press('Reject');
  expect(await page.agree()).toBe('Set "Ninth Pip" to Rejected? Tournaments tagged with it are flagged.');
  expect(page.bodies['PATCH /admin/shops/s1']).toEqual({ status: 'REJECTED' });
  await page.press('Delete');
  expect(await page.agree()).toContain('Its events are deleted with it.');
  expect(page.said()).toBe('Could not delete the shop (409)');
});

test('a list that fails to load shows its error, even if the other one has loaded', async () => {
  // The shop list answers with an empty array, so it counts as loaded. The error has to show up in
  // the part that failed regardless.
  const page = await openReport({}, { [REPORTS]: 500 });
  expect(page.text()).toContain('Could not load shop reports (500)');
});

// Covers both word forms, "1 live tournament" and "0 co-owner keys", and an answer without counts,
// which reads as zeros.
test.each([
  [
    { tournamentsReassigned: 1, coKeysCleared: 0 },
    '1 live tournament moved to them. 0 co-owner keys cancelled.',
  ],
  [{}, '0 live tournaments moved to them. 0 co-owner keys cancelled.'],
])('a shop can be given to the reporter: %o', async (answer, told) => {
  const page = await openReport(
    { owner: { displayName: 'Rook' } },
    { 'POST /admin/shop-reports/r1/transfer-owner': answer },
  );
  // Typed so that there is something to discard once the transfer settles the report.
  await enter(page.root, 'Admin notes (optional)', 'Ash has the lease');
  await page.press('Give shop to reporter');
  expect(page.text()).toContain("Ash the shop's primary owner and removes Rook from its staff.");
  await page.press('Yes, give the shop');
  expect(page.said()).toBe(`The shop now belongs to the reporter. ${told}`);
  const notes = () => page.root.querySelector<HTMLTextAreaElement>('[name=srepnotes]');
  // The row has folded, and its notes field went with it. The reload still lists the report as
  // pending, so reopening shows the field again, now empty.
  expect(notes()).toBeNull();
  page.root.querySelector<HTMLElement>('.qlmr-oh-case__head')?.click();
  expect(notes()?.value.trim()).toBe('');
});

test('resolving another report saves its notes and transfers no shop', async () => {
  // Any reason but an ownership contest will do here: the button to give the shop away must not
  // appear.
  const page = await openReport({ reason: 'wrong_info' }, { 'PATCH /admin/shop-reports/r1': 204 });
  expect(page.text()).toContain('Current owner: none');
  expect(page.text()).not.toContain('Give shop');
  await enter(page.root, 'Admin notes (optional)', ' Moved ');
  await page.press('Resolve');
  expect(await page.agree()).toBe('Resolve this report about "Ninth Pip"?');
  // The spaces around "Moved" are trimmed before it is sent.
  expect(page.bodies['PATCH /admin/shop-reports/r1']).toEqual({ status: 'RESOLVED', notes: 'Moved' });
});
