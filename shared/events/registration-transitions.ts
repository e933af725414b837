import type { RegistrationStatus } from '#shared/api/shop-events';

/**
 * New status → the current statuses that the shop's staff can change to it. Checked-in registrations can't be changed.
 */
export const REGISTRATION_TRANSITIONS: Readonly<
  Partial<Record<RegistrationStatus, readonly RegistrationStatus[]>>
> = {
  approved: ['pending', 'waitlisted', 'declined'],
  waitlisted: ['pending', 'approved', 'declined'],
  declined: ['pending', 'approved', 'waitlisted'],
  checked_in: ['approved'],
};
