/*
 * Checks what a ticket request contains and which text each failure gives. The service is faked,
 * so the tests can read the recorded bodies and authorization headers.
 */
import { beforeEach, expect, test } from 'vitest';
import { EMPTY_DRAFT } from '#shared/support/ticket-draft';
import { beginSession } from '../../core/session/session';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { submitSupportTicket } from './support-requests';

const CALL = 'POST /api/support/tickets';
/**
 * The spaces and the line break around the texts are there to be trimmed.
 */
const DRAFT = {
  ...EMPTY_DRAFT,
  category: 'bug',
  subject: ' Dice ',
  body: 'They roll off.\n',
  contactEmail: ' ada@example.com ',
};
/**
 * What guests and players have in common. The contact address is left out, although the draft has
 * one, because a player's request must not contain it.
 */
const FIELDS = {
  category: 'bug',
  subject: 'Dice',
  body: 'They roll off.',
  surface: 'desktop',
  appVersion: '1.0.5',
};
const guest = { guest: true, appVersion: '1.0.5' };
const player = { guest: false, appVersion: '1.0.5' };

// There is a session in the guest tests too. Only so does a missing header show that the token was
// held back.
beforeEach(() => beginSession({ token: 't1', playerId: 'p1', remember: false }));

test("a guest's request has an e-mail address and no token, a player's only the token", async () => {
  const requests = fakeService({ [CALL]: { ticket: {} } });
  expect(await submitSupportTicket(DRAFT, guest)).toEqual({ ok: true, ticket: null });
  await submitSupportTicket(DRAFT, player);
  expect(requests.map(({ body, authorization }) => [body, authorization])).toEqual([
    [{ ...FIELDS, contactEmail: 'ada@example.com', website: '' }, null],
    [FIELDS, 'Bearer t1'],
  ]);
});

test('the screenshot is the last field of the form', async () => {
  const requests = fakeService({ [CALL]: {} });
  const screenshot = new File(['pixels'], 'shot.png', { type: 'image/png' });
  await submitSupportTicket({ ...DRAFT, screenshot }, player);
  const form = requests[0]?.body;
  // If the body isn't form data, the left side is false and the comparison fails. The keys are
  // compared in order, not just as a set.
  expect(form instanceof FormData && [...form.keys()]).toEqual([...Object.keys(FIELDS), 'screenshot']);
});

// The first two rows have a text of their own for the status, and the third shows the server's
// sentence. The last two fall back to the general text: 200 characters are one too many, and an
// empty error says nothing.
test.each([
  [413, {}, 'That screenshot is too large (5 MB max).'],
  [429, { error: 'rate' }, 'You have sent several requests recently. Please try again later.'],
  [400, { error: 'No such category.' }, 'No such category.'],
  [500, { error: 'x'.repeat(200) }, 'Could not send your request.'],
  [500, { error: '' }, 'Could not send your request.'],
])('the error for status %i with the body %j', async (status, body, error) => {
  fakeService({ [CALL]: refusal(status, body) });
  expect(await submitSupportTicket(DRAFT, guest)).toEqual({ ok: false, error });
});

test('without a response the error text blames the connection', async () => {
  // No route is defined, so the request gets no response and no HTTP status.
  fakeService({});
  const error = 'Could not reach the server. Check your connection.';
  expect(await submitSupportTicket(DRAFT, guest)).toEqual({ ok: false, error });
});
