import { flag, givenList, givenNumber, id, orNull, type Read, record, text } from '#shared/lib/reading';
import { SupportTicket } from './support-tickets';

/** Requests to the support team, as the team reads them: `/api/admin/support` */

export const SUPPORT_PAGE_SIZE = 25;

export const AdminSupportTicket = record({
  ...SupportTicket.fields,
  id,
  surface: text,
  /** Of guests, and told to administrators only. */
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

/** GET `/api/support/tickets/:id`, for the staff. */
export const AdminTicketAnswer = record({ ticket: AdminSupportTicket });
