/** Available in addition to the status effects of the heroes. */
export const COMMON_STATUS_EFFECTS = [
  'Poison',
  'Burn',
  'Stun',
  'Shield',
  'Evasive',
  'Knockdown',
  'Concussion',
  'Bleed',
] as const;
