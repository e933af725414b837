/*
 * Lists support tickets for staff and changes their status. Both calls first narrow the tickets to
 * those the viewer may see, and only then search or filter, so neither reveals a ticket that the
 * viewer's role excludes. A status change is made on the shared ticket itself and logged.
 */
import {
  type AdminSupportAnswer,
  type AdminSupportTicket,
  SUPPORT_PAGE_SIZE,
} from '#shared/api/admin-support';
import { hasOwnKey } from '#shared/lib/records';
import { sortedBy } from '#shared/lib/sorting';
import { textOf } from '#shared/lib/texts';
import { TICKET_STATUS_LABELS } from '#shared/support/ticket-labels';
import type { Account } from '../accounts/account';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { pageOf } from '../core/search-query';
import type { StoredTicket } from '../support/support-seeds';
import { supportTickets, ticketFor } from '../support/support-tickets';
import { staffCalls } from './staff-calls';

/** Support tickets of players and guests. */
export function adminSupport({ http, use }: Ground) {
  const { moderator } = use(staffCalls);
  const { tickets } = use(supportTickets);

  /** Only administrators see tickets about billing. */
  const isFor =
    ({ role }: Account) =>
    (ticket: StoredTicket) =>
      role === 'admin' || ticket.category !== 'billing';

  http.get('/api/admin/support', moderator, (c) => {
    const { account } = c.var;
    const [status, category] = [c.req.query('status'), c.req.query('category')];
    // Each filter is skipped when its parameter is missing or empty, so a call without parameters
    // lists all that the viewer may see.
    const found = tickets
      .filter(isFor(account))
      .filter((ticket) => !status || ticket.status === status)
      .filter((ticket) => !category || ticket.category === category);
    const waiting = sortedBy(found, ({ updatedAt }) => updatedAt.getTime());
    // Rows go out with an empty message list, and the total counts the matches on all pages.
    return c.json<AdminSupportAnswer>({
      tickets: pageOf(c, waiting, SUPPORT_PAGE_SIZE).items.map(
        (ticket): AdminSupportTicket => ({ ...ticketFor(ticket, account), messages: [] }),
      ),
      total: found.length,
    });
  });

  http.post('/api/admin/support/:id/status', moderator, async (c) => {
    // Uses the same rule as the list, so a billing ticket gives a moderator the same 404 as an
    // unknown id.
    const ticket = tickets.filter(isFor(c.var.account)).find(({ id }) => id === c.req.param('id'));
    if (!ticket) throw new Refusal(404, 'There is no such request.');
    const status = textOf((await bodyFields(c)).status);
    // The table of labels doubles as the list of valid statuses, so a status without a label is
    // refused here.
    if (!hasOwnKey(TICKET_STATUS_LABELS, status)) throw new Refusal(400, 'There is no such status.');
    ticket.status = status;
    c.var.log(`ticket_${status}`, 'ticket', ticket.id, ticket.subject);
    return c.body(null, 204);
  });
}
