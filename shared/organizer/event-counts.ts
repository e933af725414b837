/*
 * Joins the registration counts above zero into one label, in the table's order and not the order
 * of the input.
 */
import { numberOr } from '#shared/lib/numbers';

/** The registration statuses that are counted, in this order. */
const COUNTED = [
  ['pending', 'pending'],
  ['approved', 'approved'],
  ['waitlisted', 'waitlisted'],
  ['checked_in', 'checked in'],
] as const;

export type EventCounts = Partial<Record<(typeof COUNTED)[number][0], unknown>>;

export function eventCountsLabel(counts: EventCounts | null | undefined): string {
  const parts = COUNTED.filter(([state]) => numberOr(counts?.[state], 0) > 0).map(
    ([state, words]) => `${counts?.[state]} ${words}`,
  );
  // With no parts the join gives an empty string, which `||` replaces.
  return parts.join(' · ') || 'No registrations yet';
}
