/** The phases of a Dice Throne turn, in order. */
export const TURN_PHASE_ORDER = [
  'UPKEEP',
  'INCOME',
  'MAIN_PHASE_1',
  'OFFENSIVE_ROLL',
  'TARGETING',
  'DEFENSIVE_ROLL',
  'MAIN_PHASE_2',
  'DISCARD',
] as const;

/**
 * The type is derived from the array, so a phase added to the order is a compile error in the
 * labels below until it gets one there.
 */
export type TurnPhase = (typeof TURN_PHASE_ORDER)[number];

export const TURN_PHASE_LABELS: Readonly<Record<TurnPhase, string>> = {
  UPKEEP: 'Upkeep',
  INCOME: 'Income',
  MAIN_PHASE_1: 'Main Phase 1',
  OFFENSIVE_ROLL: 'Offensive Roll',
  TARGETING: 'Targeting',
  DEFENSIVE_ROLL: 'Defensive Roll',
  MAIN_PHASE_2: 'Main Phase 2',
  DISCARD: 'Discard',
};
