/**
 * Names the trackers that formats can use. The keys also form the `TrackerKey` type, so a new
 * tracker starts with a label here, and it is shown as a score unless `SIDE_TRACKERS` lists it.
 */
export const TRACKER_LABELS = {
  life: 'Life',
  prizes: 'Prizes',
  lore: 'Lore',
  leaderLife: 'Life Cards',
  baseHp: 'Base HP',
  lp: 'Life Points',
  commanderDamage: 'Commander Damage',
  poison: 'Poison',
  initiative: 'Initiative',
  points: 'Points',
} as const;

export type TrackerKey = keyof typeof TRACKER_LABELS;

/** Trackers that aren't shown as scores. */
export const SIDE_TRACKERS = ['poison', 'initiative'] as const;
