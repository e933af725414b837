import { beforeEach, expect, test } from 'vitest';
import { EMPTY_DRAFT } from '#shared/support/ticket-draft';
import { beginSession } from '../../core/session/session';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { submitSupportTicket } from './support-requests';

const CALL = 'POST /api/support/tickets';
const DRAFT = {
  ...EMPTY_DRAFT,
  category: 'bug',
  subject: ' Dice ',
  body: 'They roll off.\n',
  contactEmail: ' ada@example.com ',
};
const FIELDS = {
  category: 'bug',
  subject: 'Dice',
  body: 'They roll off.',
  surface: 'desktop',
  appVersion: '1.0.5',
};
const guest = { guest: true, appVersion: '1.0.5' };
const player = { guest: false, appVersion: '1.0.5' };

beforeEach(() => beginSession({ token: 't1', playerId: 'p1', remember: false }));

test('guests leave an address and nobody’s token, players their token alone', async () => {
  const requests = fakeService({ [CALL]: { ticket: {} } });
  expect(await submitSupportTicket(DRAFT, guest)).toEqual({ ok: true, ticket: null });
  await submitSupportTicket(DRAFT, player);
  expect(requests.map(({ body, authorization }) => [body, authorization])).toEqual([
    [{ ...FIELDS, contactEmail: 'ada@example.com', website: '' }, null],
    [FIELDS, 'Bearer t1'],
  ]);
});

test('a screenshot goes last', async () => {
  const requests = fakeService({ [CALL]: {} });
  const screenshot = new File(['pixels'], 'shot.png', { type: 'image/png' });
  await submitSupportTicket({ ...DRAFT, screenshot }, player);
  const form = requests[0]?.body;
  expect(form instanceof FormData && [...form.keys()]).toEqual([...Object.keys(FIELDS), 'screenshot']);
});

test.each([
  [413, {}, 'That screenshot is too large (5 MB max).'],
  [429, { error: 'rate' }, 'You have sent several requests recently. Please try again later.'],
  [400, { error: 'No such category.' }, 'No such category.'],
  [500, { error: 'x'.repeat(200) }, 'Could not send your request.'],
  [500, { error: '' }, 'Could not send your request.'],
])('%i with %j', async (status, body, error) => {
  fakeService({ [CALL]: refusal(status, body) });
  expect(await submitSupportTicket(DRAFT, guest)).toEqual({ ok: false, error });
});

test('without an answer the connection is to blame', async () => {
  fakeService({});
  const error = 'Could not reach the server. Check your connection.';
  expect(await submitSupportTicket(DRAFT, guest)).toEqual({ ok: false, error });
});
