import { flag, givenList, givenNumber, id, orNull, type Read, record, text } from '#shared/lib/reading';
import { SupportTicket } from './support-tickets';

/** Support tickets as the support team sees them: `/api/admin/support` */

export const SUPPORT_PAGE_SIZE = 25;

export const AdminSupportTicket = record({
  ...SupportTicket.fields,
  id,
  surface: text,
  /** The guest's address. Only sent to administrators. */
  contactEmail: text,
  isGuest: flag,
  playerName: text,
});
export type AdminSupportTicket = Read<typeof AdminSupportTicket>;

export const AdminSupportAnswer = record({
  tickets: givenList(AdminSupportTicket),
  total: orNull(givenNumber),
});
export type AdminSupportAnswer = Read<typeof AdminSupportAnswer>;

/** GET `/api/support/tickets/:id`, as sent to staff. */
export const AdminTicketAnswer = record({ ticket: AdminSupportTicket });
