import { anything, date, flag, id, list, optional, type Read, record, text } from '#shared/lib/reading';

/** Support tickets of the signed-in player: `/api/support/tickets` */

export const SupportMessage = record({
  id,
  /** "staff" for the support team; any other value is the player. */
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
  /** The ticket has a screenshot. */
  hasAttachment: flag,
  messages: list(SupportMessage),
});
export type SupportTicket = Read<typeof SupportTicket>;

export const SupportTicketsAnswer = record({ tickets: list(SupportTicket) });
export const SupportTicketAnswer = record({ ticket: SupportTicket });
/** Answers POST. Some services don't return the ticket. */
export const SentTicketAnswer = record({ ticket: optional(anything) });
