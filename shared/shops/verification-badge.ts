import { GLOSSARY } from '#shared/organizer/glossary';

export interface VerificationBadge {
  label: string;
  verified: boolean;
}

/** Whether the shop has confirmed any tournament that names it as venue. Null if there are no tournaments. */
export function shopVerificationBadge(
  tournaments: readonly { verified?: boolean }[],
): VerificationBadge | null {
  if (tournaments.length === 0) return null;
  return tournaments.some(({ verified }) => verified === true)
    ? { label: 'Verified by shop', verified: true }
    : { label: GLOSSARY.statusAwaitingShop, verified: false };
}
