import type { DiceNeeded } from '#shared/api/hero-files';

/** Formats required dice: "3x blade + 2x boot". */
export function diceText(dice: readonly DiceNeeded[]): string {
  return dice.map(({ count, symbol }) => `${count}x ${symbol}`).join(' + ');
}

export function noAbilitiesText(name: string): string {
  return `${name} has no ability list here. Its rules are on Scrollwick.`;
}
