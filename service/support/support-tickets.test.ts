/*
 * Covers support requests from creation to answer, through the web API, the outbox and the guest's
 * page. Requests are sent as a player, as a guest and as the support team, and the stored tickets
 * are read directly where the answers don't show a field.
 */
import { expect, test } from 'vitest';
import { SUPPORT_LIMITS } from '#shared/support/ticket-draft';
import { outbox } from '../core/outbox';
import { encodePng } from '../core/png';
import { caller, signInAs, startTestService } from '../testing/visitors';
import { supportTickets } from './support-tickets';

const REQUEST = { category: 'bug', subject: ' Dice under the couch ', body: 'Again.' };

test('players and guests can contact support, guests only with an e-mail address', async () => {
  const service = await startTestService();
  // The service starts with sample tickets, so the test counts from there.
  const before = service.use(supportTickets).tickets.length;
  const asPlayer = await signInAs(service, 'JuniperVale').call('POST /api/support/tickets', {
    ...REQUEST,
    surface: 'desk'.repeat(1000),
  });
  expect(asPlayer).toMatchObject({ status: 201, body: { ticket: { subject: 'Dice under the couch' } } });

  const asVisitor = caller(service);
  expect(await asVisitor('POST /api/support/tickets', REQUEST)).toMatchObject({ status: 400 });
  const withAddress = { ...REQUEST, contactEmail: 'otto@example.com' };
  expect(await asVisitor('POST /api/support/tickets', withAddress)).toMatchObject({ status: 201 });
  const { tickets } = service.use(supportTickets);
  // Two more, not three: the request without an address was refused before anything was stored.
  expect(tickets).toHaveLength(before + 2);
  // Both new tickets have this subject. The player's was added first, so it is the one found, with
  // its 4000 characters cut to 40.
  expect(tickets.find(({ subject }) => subject === 'Dice under the couch')?.surface).toHaveLength(40);
});

test('a guest reads and answers the request through the link in the e-mail', async () => {
  const service = await startTestService();
  const contactEmail = 'otto@example.com';
  const { ticket } = (await caller(service)('POST /api/support/tickets', { ...REQUEST, contactEmail })).body;
  // Reads the outbox anew at each call, so that later e-mails show up as well.
  const links = () =>
    service
      .use(outbox)
      .sentTo(contactEmail)
      .map(({ link = '' }) => link);
  const [link = ''] = links();
  const staff = signInAs(service, 'WardenHollis');
  const path = `/api/support/tickets/${ticket.id}` as const;
  await staff.call(`POST ${path}/messages`, { body: 'Which <couch>?' });
  // The confirmation and the answer of the support team lead to the same page, as the key of a
  // ticket stays the same.
  expect(links()).toEqual([link, link]);
  expect(await (await fetch(link)).text()).toContain('Which &lt;couch&gt;?');

  const reply = (body: string) => fetch(link, { method: 'POST', body: new URLSearchParams({ body }) });
  // A single space is trimmed to nothing, which is too short. The guest sees that on the page
  // itself.
  expect(await (await reply(' ')).text()).toContain('Reply must be 1 to');
  // The request follows the redirect, so it ends on the page of the ticket again.
  expect((await reply('The green one.')).url).toBe(link);
  // The answer of the support team had set the ticket to waiting, and the guest's reply opens it
  // again.
  expect((await staff.call(`GET ${path}`)).body.ticket).toMatchObject({
    status: 'open',
    messages: [{}, {}, { authorKind: 'guest', body: 'The green one.' }],
  });
  // The id is known to everyone who receives the ticket as data, but it doesn't open the guest's
  // page. That takes the key.
  expect((await fetch(`${service.origin}/support/${ticket.id}`)).status).toBe(404);
});

test('a screenshot may be up to 5 MB large', async () => {
  const { call } = signInAs(await startTestService(), 'JuniperVale');
  // Puts a real picture of one pixel at the start and fills up with zeros, so that the file still
  // begins as a PNG at any size the test asks for.
  function sendScreenshot(bytes: number) {
    const form = new FormData();
    for (const [field, value] of Object.entries(REQUEST)) form.set(field, value);
    const content = new Uint8Array(bytes);
    content.set(encodePng(1, 1, () => [90, 40, 120]));
    form.set('screenshot', new File([content], 'couch.png', { type: 'image/png' }));
    return call('POST /api/support/tickets', form);
  }
  const { screenshotBytes } = SUPPORT_LIMITS;
  // The limit itself is still allowed, and one byte more is refused.
  expect(await sendScreenshot(screenshotBytes)).toMatchObject({
    status: 201,
    body: { ticket: { hasAttachment: true } },
  });
  expect(await sendScreenshot(screenshotBytes + 1)).toMatchObject({ status: 413 });
});

test('only the player who created a request and the support team can read and answer it', async () => {
  const service = await startTestService();
  const [juniper, marlo, staff] = ['JuniperVale', 'MarloTinderbox', 'WardenHollis'].map((name) =>
    signInAs(service, name),
  );
  const { ticket } = (await juniper?.call('POST /api/support/tickets', REQUEST))?.body ?? {};
  const path = `/api/support/tickets/${ticket.id}` as const;
  // Marlo gets the same status as for a ticket that doesn't exist, both when reading and when
  // writing.
  expect((await marlo?.call(`GET ${path}`))?.status).toBe(404);
  expect((await marlo?.call(`POST ${path}/messages`, { body: 'Hi' }))?.status).toBe(404);
  await staff?.call(`POST ${path}/messages`, { body: 'Which couch?' });
  const asked = (await juniper?.call(`GET ${path}`))?.body.ticket;
  expect(asked).toMatchObject({ status: 'waiting', messages: [{ body: 'Again.' }, { authorKind: 'staff' }] });
  await juniper?.call(`POST ${path}/messages`, { body: 'The green one.' });
  // The list must contain exactly this one ticket, so the samples and other players' requests
  // would make it fail.
  expect((await juniper?.call('GET /api/support/tickets'))?.body.tickets).toMatchObject([{ status: 'open' }]);
});
