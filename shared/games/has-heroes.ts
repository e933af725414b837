/** Whether players fight as heroes, who have health, combat points and phases. */
export function hasHeroes(gameType: unknown): gameType is 'DICE_THRONE' {
  return gameType === 'DICE_THRONE';
}
