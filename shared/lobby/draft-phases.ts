/** The phases of a draft, in order. */
export const DRAFT_PHASES = [
  'WAITING',
  'ROSTER_SELECT',
  'BAN_ROLL',
  'BAN_PHASE',
  'ORDER_ROLL',
  'ORDER_CHOICE',
  'PICK_PHASE',
  'CONFIRM',
  'REVEAL',
  'DONE',
] as const;

export type DraftPhase = (typeof DRAFT_PHASES)[number];
