import type { EventCounts, RegistrationStatus } from '#shared/api/shop-events';
import { EVENT_DEFAULT_LENGTH_MS } from '#shared/events/event-lists';
import type { ShopEvent } from '../shop';

export const isPublished = ({ status }: ShopEvent) => status === 'published';

export function endOf({ startDate, endDate }: ShopEvent): number {
  return endDate ? Date.parse(endDate) : Date.parse(startDate) + EVENT_DEFAULT_LENGTH_MS;
}

function countOf({ registrations }: ShopEvent, ...statuses: RegistrationStatus[]): number {
  return registrations.filter(({ status }) => statuses.includes(status)).length;
}

/** Sign-ups that wait for approval also take a seat. */
const seatsTaken = (event: ShopEvent) => countOf(event, 'pending', 'approved', 'checked_in');

export const publicCounts = (event: ShopEvent): EventCounts => ({ going: seatsTaken(event) });

export function staffCounts(event: ShopEvent): EventCounts {
  return {
    ...publicCounts(event),
    pending: countOf(event, 'pending'),
    approved: countOf(event, 'approved'),
    waitlisted: countOf(event, 'waitlisted'),
    checked_in: countOf(event, 'checked_in'),
  };
}

export const hasSeat = (event: ShopEvent) => event.capacity === null || seatsTaken(event) < event.capacity;

export function statusOfNext(event: ShopEvent): RegistrationStatus {
  if (!hasSeat(event)) return 'waitlisted';
  return event.requireApproval ? 'pending' : 'approved';
}

/**
 * Runs a change and gives the seats that it frees to the waiting list, in the order of sign-up. If seats were free
 * before, everybody on the list was put there by the staff, and stays there.
 */
export function passOnSeats(event: ShopEvent, change: () => void): void {
  const waiting = hasSeat(event) ? [] : event.registrations.filter(({ status }) => status === 'waitlisted');
  change();
  for (const registration of waiting) {
    if (registration.status === 'waitlisted' && hasSeat(event)) registration.status = statusOfNext(event);
  }
}
