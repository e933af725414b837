export const FIRST_PLAYER_LABELS = {
  d20: 'D20 Roll',
  highDie: 'High Die Roll',
  coin: 'Coin Flip',
  rps: 'Rock–Paper–Scissors',
  random: 'Random',
} as const;

export type FirstPlayerMethod = keyof typeof FIRST_PLAYER_LABELS;

/** Used instead of a `FirstPlayerMethod` if the draft has decided who goes first. */
export const SETTLED_IN_DRAFT = 'draft';
