import { DAY_MS, HOUR_MS, MINUTE_MS } from '#shared/lib/dates';

/** How long somebody has been looking. Clocks that go apart make nobody look from the future. */
export function listingAgeText(createdAt: number, now: number): string {
  const age = now - createdAt;
  if (age < MINUTE_MS) return 'just now';
  if (age < HOUR_MS) return `${Math.floor(age / MINUTE_MS)}m ago`;
  return age < DAY_MS ? `${Math.floor(age / HOUR_MS)}h ago` : `${Math.floor(age / DAY_MS)}d ago`;
}
