import type { GamePlayer, HealthChange } from '#shared/api/game-state';

export interface HealthTotals {
  totalDealt: number;
  totalReceived: number;
  totalHealed: number;
  /** Damage type → damage dealt, in the order of first occurrence. */
  dealtByType: ReadonlyMap<string, number>;
  ultimatesUsed: number;
}

/** Sums up what a player has dealt and received in a match. Damage to oneself counts as both. */
export function summarizeHealthLog(log: readonly HealthChange[], playerId: string): HealthTotals {
  const totals = { totalDealt: 0, totalReceived: 0, totalHealed: 0, ultimatesUsed: 0 };
  const dealtByType = new Map<string, number>();
  for (const { type, amount, damageType = 'normal', changedBy, targetId } of log) {
    if (type === 'damage' && changedBy === playerId) {
      totals.totalDealt += amount;
      dealtByType.set(damageType, (dealtByType.get(damageType) ?? 0) + amount);
      if (damageType === 'ultimate') totals.ultimatesUsed += 1;
    }
    if (type === 'damage' && targetId === playerId) totals.totalReceived += amount;
    if (type === 'heal' && targetId === playerId) totals.totalHealed += amount;
  }
  return { ...totals, dealtByType };
}

/** The player's health after the changes. Full health if there are none. */
export function healthAfterChanges(
  changes: readonly HealthChange[],
  { id, maxHealth }: Pick<GamePlayer, 'id' | 'maxHealth'>,
): number {
  // Use the recorded value instead of adding up the changes: a host can set the health to any value.
  const last = changes.findLast(({ type, targetId }) => targetId === id && /^(?:damage|heal)$/.test(type));
  return last?.healthAfter ?? maxHealth;
}
