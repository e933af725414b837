/*
 * Tests the registrations section as a user meets it: each test mounts it on a fake host, presses
 * buttons by their text, and checks the page and the requests sent. The tests share openList,
 * which opens event e1 of shop s1.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { mountedSection } from '#modules/organizer-hub/testing/mounted-hub';
import { sampleHub, sampleShop } from '#modules/organizer-hub/testing/sample-hub';

beforeEach(() => void vi.useFakeTimers());
// Restores the real timers so that the fake ones don't outlast a test.
afterEach(() => void vi.useRealTimers());

const LIST = '/shops/s1/events/e1/registrations';

/**
 * Answers in given are spread last, so a test can add requests or replace the default ones.
 */
async function openList(rows: readonly { id: string; displayName?: string; status: string }[], given = {}) {
  const answers: Record<string, Answer> = {
    'GET /organizer/hub': sampleHub({
      shops: [sampleShop(['registrations.manage'])],
      events: [{ id: 'e1', title: 'Bingo' }],
    }),
    // A function, so each request reads rows anew. A test can change rows after mounting, and the
    // next reload brings the change.
    [`GET ${LIST}`]: () => ({ registrations: rows }),
    ...given,
  };
  const section = await mountedSection(answers, {
    tab: 'events',
    view: 'registrations',
    shopId: 's1',
    id: 'e1',
  });
  return {
    ...section,
    // Only status changes count here; loading and reloading the list are GET requests.
    changed: () => section.requests.filter((request) => request.startsWith('PATCH')),
    // Answers the question with yes, then waits for the work that follows.
    async confirm() {
      section.root.querySelector<HTMLElement>('[data-confirm=yes]')?.click();
      await settled();
    },
  };
}

/**
 * The ids count from zero: pending(2) gives r0 and r1.
 */
const pending = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ id: `r${index}`, status: 'pending' }));

test('lists registrations with their possible actions, and filters them', async () => {
  const page = await openList([
    { id: 'a', displayName: 'Otto', status: 'pending' },
    { id: 'b', displayName: '', status: 'checked_in' },
  ]);
  const buttonsOf = (key: string) =>
    [...page.root.querySelectorAll(`[data-key="${key}"] button`)].map((button) => button.textContent);
  expect(buttonsOf('a')).toEqual(['Approve', 'Waitlist', 'Decline']);
  expect(buttonsOf('b')).toEqual([]);
  // The registration with an empty name is shown as "Guest". It is checked in, so the pending
  // filter below must hide it.
  expect(page.text()).toContain('Guest');
  await page.press('Pending 1');
  expect(page.text()).not.toContain('Guest');
});

test('"Approve all" is limited to 200 registrations', async () => {
  const rows = pending(250);
  const page = await openList(rows, Object.fromEntries(rows.map(({ id }) => [`PATCH ${LIST}/${id}`, 204])));
  await page.press('Approve All (250)');
  // The button counts all 250, but the question names only the 200 that will be approved.
  expect(page.text()).toContain('Approve all 200 pending registrations?');
  await page.confirm();
  expect(page.text()).toContain('Approved 200 registrations.');
  expect(page.changed()).toHaveLength(200);
});

test('"Approve all" skips registrations that somebody else has declined meanwhile', async () => {
  const rows = pending(2);
  const page = await openList(rows, { [`PATCH ${LIST}/r1`]: 204 });
  // Changes the service's data while the page still shows r0 as pending, so only the reload after
  // the confirmation can reveal it.
  rows[0] = { id: 'r0', status: 'declined' };
  await page.press('Approve All (2)');
  await page.confirm();
  expect(page.changed()).toEqual([`PATCH ${LIST}/r1`]);
  expect(page.text()).toContain('Approved 1 registration.');
});

test('"Approve all" stops at the first error', async () => {
  const page = await openList(pending(5), {
    [`PATCH ${LIST}/r0`]: 204,
    [`PATCH ${LIST}/r1`]: 204,
    [`PATCH ${LIST}/r2`]: new Refused(409, { error: 'It is full.' }),
  });
  await page.press('Approve All (5)');
  await page.confirm();
  expect(page.text()).toContain('Approved 2 of 5, then stopped: It is full.');
  // r0, r1 and the refused r2 were sent; r3 and r4 were never tried.
  expect(page.changed()).toHaveLength(3);
});

test('adds a walk-in', async () => {
  const sent = vi.fn(() => 201);
  const page = await openList([], { [`POST ${LIST}`]: sent });
  const name = page.root.querySelector<HTMLInputElement>('[name=displayName]');
  await page.press('Add Walk-in');
  expect(page.text()).toContain('Enter a name for the walk-in.');
  if (name) name.value = ' Otto ';
  await page.press('Add Walk-in');
  // The first press, with an empty name, sent nothing. The second sends the trimmed name and no
  // note at all.
  expect(sent).toHaveBeenCalledExactlyOnceWith({ displayName: 'Otto' });
  expect(page.text()).toContain('Added Otto.');
  expect(name?.value).toBe('');
});
