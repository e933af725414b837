/** The service's names for the cards of a Dice Throne hero. Not used by any screen yet. */
export const CardKind = {
  UPGRADE: 'upgrade',
  ACTION: 'action',
} as const;

export type CardKind = (typeof CardKind)[keyof typeof CardKind];

export const CardTiming = {
  INSTANT: 'instant',
  MAIN_PHASE: 'main_phase',
  ROLL_PHASE: 'roll_phase',
} as const;

export type CardTiming = (typeof CardTiming)[keyof typeof CardTiming];
