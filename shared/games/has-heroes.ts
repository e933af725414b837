/** Whether players choose heroes with health, combat points and turn phases. */
export function hasHeroes(gameType: unknown): gameType is 'DICE_THRONE' {
  return gameType === 'DICE_THRONE';
}
