import { anything, date, flag, id, list, optional, type Read, record, text } from '#shared/lib/reading';

/** Requests to the support team: `/api/support/tickets` */

export const SupportMessage = record({
  id,
  /** "staff" for the support team, else it is the one who asked. */
  authorKind: text,
  body: text,
  createdAt: date,
});
export type SupportMessage = Read<typeof SupportMessage>;

export const SupportTicket = record({
  id,
  subject: text,
  category: text,
  status: text,
  updatedAt: date,
  /** A screenshot is kept with it. */
  hasAttachment: flag,
  messages: list(SupportMessage),
});
export type SupportTicket = Read<typeof SupportTicket>;

export const SupportTicketsAnswer = record({ tickets: list(SupportTicket) });
export const SupportTicketAnswer = record({ ticket: SupportTicket });
/** What comes of a new one; some answers name none. */
export const SentTicketAnswer = record({ ticket: optional(anything) });
