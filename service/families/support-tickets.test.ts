/*
 * Posts one ticket as a player, as a visitor without an address and as a visitor with one, then
 * counts what was stored.
 */
import { expect, test } from 'vitest';
import { caller, signInAs, startTestService } from '../testing/visitors';
import { supportTickets } from './support-tickets';

/**
 * The spaces around the subject let the first answer prove that it is trimmed.
 */
const REQUEST = { category: 'bug', subject: ' Dice under the couch ', body: 'Again.' };

test('players and visitors reach the support team, visitors with an address only', async () => {
  const service = await startTestService();
  const asPlayer = await signInAs(service, 'JuniperVale').call('POST /api/support/tickets', REQUEST);
  expect(asPlayer).toMatchObject({ status: 201, body: { ticket: { subject: 'Dice under the couch' } } });

  const asVisitor = caller(service);
  expect(await asVisitor('POST /api/support/tickets', REQUEST)).toMatchObject({ status: 400 });
  const withAddress = { ...REQUEST, contactEmail: 'otto@example.com' };
  expect(await asVisitor('POST /api/support/tickets', withAddress)).toMatchObject({ status: 201 });
  // Two of the three calls count, since the refusal comes before the ticket is stored.
  expect(service.use(supportTickets).tickets).toHaveLength(2);
});
