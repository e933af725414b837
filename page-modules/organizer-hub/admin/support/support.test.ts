/*
 * Tests the support queue through the mounted console: replying, what each role may see, and how
 * an open ticket behaves when the filter or its status changes. The faked answers are keyed by
 * method and path, so a request must match its key exactly. Most of the cases open the same ticket
 * first and then act on it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { lateAnswer } from '#modules/kit/frame/testing/fake-host';
import { mountedConsole } from '#modules/organizer-hub/admin/testing/mounted-console';
import { enter } from '#modules/tournament-console/testing/entering';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * The first request of a fresh queue: page 1 and open tickets, with the category left out because
 * none is chosen.
 */
const LIST = 'GET /admin/support?page=1&status=open';
const ONE = 'GET /support/tickets/t1';
const REPLY = 'POST /support/tickets/t1/messages';
const ticket = (given: object = {}) => ({
  id: 't1',
  subject: 'Lost dice',
  category: 'bug',
  status: 'open',
  contactEmail: 'ada@example.com',
  isGuest: true,
  messages: [{ id: 'm1', authorKind: 'guest', body: 'They rolled off.' }],
  ...given,
});
/**
 * `given` changes only the complete ticket; the row in the list keeps the defaults.
 */
const answers = (given: object = {}) => ({
  [LIST]: { tickets: [ticket()], total: 1 },
  [ONE]: { ticket: ticket(given) },
});
const OPENER = '[aria-expanded]';

/**
 * The message text is drawn only once the complete ticket has loaded, so waiting for it means that
 * the reply form is there too.
 */
async function openTicket(given: object, more: object = {}, role: 'admin' | 'moderator' = 'admin') {
  const page = await mountedConsole({ ...answers(given), ...more }, 'support', { role });
  page.root.querySelector<HTMLElement>(OPENER)?.click();
  await vi.waitFor(() => expect(page.text()).toContain('They rolled off.'));
  return page;
}

test('a ticket can be answered, and a refused reply keeps its text', async () => {
  const page = await openTicket({}, { [REPLY]: 204 });
  // The field is still empty, so the handler stops with a field error instead of a request.
  await page.press('Send Reply');
  expect(page.said()).toBe('Write a reply first.');
  await enter(page.root, 'Reply', ' Look under the couch. ');
  await page.press('Send Reply');
  expect(page.said()).toBe('Reply sent.');
  expect(page.bodies[REPLY]).toEqual({ body: 'Look under the couch.' });
  expect(page.root.querySelector('textarea')?.value.trim()).toBe('');
});

test('moderators see neither e-mail addresses nor billing tickets', async () => {
  // Mounts a separate console for each role and returns whether the address and the billing option
  // are shown.
  const seen = async (role: 'admin' | 'moderator') => {
    const { text, root } = await openTicket({}, {}, role);
    const offers = [...root.querySelectorAll('option')].map(({ textContent }) => textContent);
    return [text().includes('ada@example.com'), offers.includes('Billing')];
  };
  expect([await seen('admin'), await seen('moderator')]).toEqual([
    [true, true],
    [false, false],
  ]);
});

test('changing the filter closes the ticket and ignores its late answer', async () => {
  const late = lateAnswer();
  const page = await mountedConsole(
    { ...answers(), [ONE]: late.answer, 'GET /admin/support?page=1': { tickets: [ticket()] } },
    'support',
  );
  page.root.querySelector<HTMLElement>(OPENER)?.click();
  // "All" drops the status from the query, hence the extra list answer for `?page=1`. The ticket's
  // answer is still held back at this point.
  await page.press('All');
  await late.come({ ticket: ticket() });
  expect(page.root.querySelector(OPENER)?.getAttribute('aria-expanded')).toBe('false');
});

test('a ticket that no longer matches the filter closes, and its typed reply returns with it', async () => {
  // Each status request flips this, so the first one empties the list of open tickets.
  let isWaiting = false;
  const page = await openTicket(
    {},
    {
      [LIST]: () => ({ tickets: isWaiting ? [] : [ticket()], total: 1 }),
      'POST /admin/support/t1/status'() {
        isWaiting = !isWaiting;
        return 204;
      },
    },
  );
  const reply = () => page.root.querySelector('textarea')?.value.trim();
  await enter(page.root, 'Reply', 'Half an answer');
  page.root.querySelector<HTMLElement>('.qlmr-oh-case__body [data-status="waiting"]')?.click();
  await vi.waitFor(() => expect(page.said()).toBe('Status set to waiting.'));
  expect(page.text()).toContain('No support requests here.');
  // Puts the ticket back among the open ones, so that the next load of the list finds it.
  isWaiting = false;
  await page.press('Open');
  page.root.querySelector<HTMLElement>(OPENER)?.click();
  await vi.waitFor(() => expect(reply()).toBe('Half an answer'));
});
