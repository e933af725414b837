/**
 * Lists the interests that a profile can have and reduces any input to them; the order here is the
 * order of the result.
 */
export const INTERESTS = [
  'strategy',
  'tcgs',
  'cooperative',
  'competitive',
  'casual',
  'community',
  'events',
  'teaching',
  'deckbuilding',
  'collecting',
] as const;

export type Interest = (typeof INTERESTS)[number];

export const INTERESTS_MAX = 8;

/** Removes unknown and duplicate interests, and sorts them. */
export function cleanInterests(value: unknown): Interest[] {
  if (!Array.isArray(value)) return [];
  // Filtering the known list, not the input, removes duplicates and sorts in one step. Beyond
  // eight, the last ones in `INTERESTS` are dropped, not the last ones chosen.
  return INTERESTS.filter((interest) => value.includes(interest)).slice(0, INTERESTS_MAX);
}
