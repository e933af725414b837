import type { RegistrationStatus } from '#shared/api/shop-events';

/** What the staff of a shop can make of a sign-up, and of which ones. Nobody who has come in is sent away again. */
export const REGISTRATION_TRANSITIONS: Readonly<
  Partial<Record<RegistrationStatus, readonly RegistrationStatus[]>>
> = {
  approved: ['pending', 'waitlisted', 'declined'],
  waitlisted: ['pending', 'approved', 'declined'],
  declined: ['pending', 'approved', 'waitlisted'],
  checked_in: ['approved'],
};
