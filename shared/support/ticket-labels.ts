/*
 * Gives tickets their display texts: label and tone for each status, and the label of a category.
 */
import { SUPPORT_CATEGORIES } from './ticket-draft';

export const TICKET_STATUS_LABELS = {
  open: { label: 'Open', tone: 'teal' },
  waiting: { label: 'Waiting on you', tone: 'gold' },
  closed: { label: 'Closed', tone: 'green' },
} as const;

export type TicketStatus = keyof typeof TICKET_STATUS_LABELS;

/**
 * An id that isn't among the categories is shown as it is.
 */
export function ticketCategoryLabel(id: string): string {
  return SUPPORT_CATEGORIES.find((category) => category.id === id)?.label ?? id;
}
