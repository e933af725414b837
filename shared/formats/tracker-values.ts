/*
 * Reads and changes the numbers that players track, such as life or damage. Values and amounts
 * pass through the same clamp, so results stay whole numbers within one range.
 */
import type { GameTrackers } from '#shared/api/game-state';
import { clamp } from '#shared/lib/numbers';

/** Starting life for games without formats. */
export const DEFAULT_START_LIFE = 20;

const TRACKER_MAX = 999_999;
/**
 * The colon separates the prefix from the player id, which gives each source player a separate
 * tracker.
 */
const COMMANDER_DAMAGE = 'commanderDamage:';

export function clampTrackerValue(value: number): number {
  return Number.isFinite(value) ? clamp(Math.trunc(value), 0, TRACKER_MAX) : 0;
}

/** The key of the tracker for damage received from that player's commander. */
export function commanderDamageKey(sourcePlayerId: string): string {
  return COMMANDER_DAMAGE + sourcePlayerId;
}

export type TrackerOp = 'add' | 'subtract' | 'set';

export function applyTrackerOp(op: TrackerOp, amount: number, current: number): number {
  // A negative amount counts as 0, so "add" can't lower a value and "subtract" can't raise it.
  const by = clampTrackerValue(amount);
  if (op === 'set') return by;
  const value = clampTrackerValue(current);
  // Clamped again because the result can leave the range: 8000 - 9000 gives 0.
  return clampTrackerValue(op === 'subtract' ? value - by : value + by);
}

export function readTracker(trackers: GameTrackers, playerId: string, key: string, fallback = 0): number {
  return trackers[playerId]?.[key] ?? fallback;
}

export function trackerGoalReached(value: number, goal: number): boolean {
  return clampTrackerValue(value) >= goal;
}
