/*
 * Renders the whole support section against a faked service and checks what the player sees. One
 * test follows a ticket from the list into its thread, where a reply is first refused and then
 * accepted. The other covers a list that fails to load and one that is empty. The fake also
 * records the requests, which shows what was sent and how often the list was loaded.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { fill, press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { SupportSettings } from './support-settings';

vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);

const TICKET = {
  id: 't1',
  subject: 'Lost dice',
  category: 'bug',
  status: 'waiting',
  messages: [{ id: 'm1', authorKind: 'staff', body: 'Look under the couch.' }],
};

test('a ticket can be opened and answered, and a refused reply stays in the field', async () => {
  // The fake calls its answer function for each reply, so changing this flag is enough to let the
  // second attempt through.
  let refused = true;
  const requests = fakeService({
    'GET /api/support/tickets': { tickets: [TICKET] },
    'GET /api/support/tickets/t1': { ticket: TICKET },
    'POST /api/support/tickets/t1/messages': () => (refused ? refusal(409) : {}),
  });
  const { host } = await act(async () => render(<SupportSettings />));
  expect(host.textContent).toContain('Waiting on you');
  await act(async () => host.querySelector<HTMLElement>('[aria-expanded="false"]')?.click());
  expect(host.textContent).toContain('Look under the couch.');
  // Both lookups are functions because a reload may replace the elements between two checks.
  const field = () => host.querySelector<HTMLTextAreaElement>('.qlmr-ticket-thread textarea');
  const reply = () => host.querySelector<HTMLButtonElement>('.qlmr-ticket-thread [type="submit"]');
  expect(reply()?.disabled).toBe(true);
  await fill('reply', ' They were there. ');
  await press('Reply');
  expect(host.textContent).toContain('This ticket has reached its message limit.');
  expect(field()?.value).toBe(' They were there. ');
  refused = false;
  await press('Reply');
  expect(field()?.value).toBe('');
  expect(requests.findLast(({ call }) => call.startsWith('POST'))?.body).toEqual({
    body: 'They were there.',
  });
  // One request comes from the first render and one from the reload after the accepted reply. The
  // refused reply must not cause another.
  expect(requests.filter(({ call }) => call === 'GET /api/support/tickets')).toHaveLength(2);
});

// A 500 becomes null in `listSupportTickets` and then a rejection in `loaded`. An answer without
// tickets counts as an empty list, not as a failure.
test.each([
  ['a server error', refusal(500), 'Could not load your tickets.'],
  ['an empty answer', {}, 'No tickets yet.'],
])('%s shows the matching text instead of a list', async (_, answer, text) => {
  fakeService({ 'GET /api/support/tickets': answer });
  const { host } = await act(async () => render(<SupportSettings />));
  expect(host.textContent).toContain(text);
});
