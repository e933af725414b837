import { findFormat } from '#shared/formats/formats';
import { sortedUnique } from '#shared/lib/lists';
import type { LobbyTierId } from './tiers';

/** Dice Throne counts its short turns in seconds, the other games count minutes. */
export type TimerUnit = 'sec' | 'min';

export const DT_RANKED_TIMER_SECONDS = 120;
export const DT_TIMER_SECONDS = 30;

/** The durations that unranked lobbies offer; 0 means no timer. Other games add the default of their format. */
export const DT_TIMER_PRESETS = [0, 30, 45, 60, 90] as const;
export const CARD_TIMER_PRESETS = [0, 30, 45, 60] as const;

export const CASUAL_TIMERS: Readonly<Record<TimerUnit, { min: number; max: number }>> = {
  sec: { min: 10, max: 120 },
  min: { min: 1, max: 120 },
};

/** The duration that is stored while the timer is off, if there was none before. */
export const STANDBY_TIMER_DURATION = 30;

export function timerUnitOf(gameType: unknown): TimerUnit {
  return gameType === 'DICE_THRONE' ? 'sec' : 'min';
}

export function defaultTimer(gameType: unknown, formatId: unknown, tier: LobbyTierId = 'unranked'): number {
  if (gameType === 'DICE_THRONE') return tier === 'ranked' ? DT_RANKED_TIMER_SECONDS : DT_TIMER_SECONDS;
  return findFormat(gameType, formatId)?.timerDefaultMins ?? 0;
}

export function timerPresets(gameType: unknown, formatId: unknown): number[] {
  if (gameType === 'DICE_THRONE') return [...DT_TIMER_PRESETS];
  return sortedUnique([...CARD_TIMER_PRESETS, defaultTimer(gameType, formatId)]);
}
