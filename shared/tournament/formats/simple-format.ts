import type { TimerMode } from '#shared/tournament/clock/round-clock';

/** Formats for games without heroes, in which players make no choices in the system. */
export const SIMPLE_FORMATS = {
  swiss: {
    name: 'Swiss',
    rules:
      'Players are paired against opponents with a similar record each round. No eliminations — most points after all rounds wins.',
  },
  elimination: {
    name: 'Single Elimination',
    rules: 'Single-elimination bracket — one loss and you are out.',
  },
} as const;
export type SimpleStructure = keyof typeof SIMPLE_FORMATS;

/** The fields from which the service creates the format. */
export interface SimpleFormat {
  preset: 'custom';
  name: string;
  base: SimpleStructure;
  bring: 0;
  ban: 0;
  winLock: false;
  rules: string;
  timerMode?: TimerMode;
  extraTurns?: number;
}

export function simpleFormat(structure: SimpleStructure, rules = ''): SimpleFormat {
  const { name, rules: usualRules } = SIMPLE_FORMATS[structure];
  return {
    preset: 'custom',
    name,
    base: structure,
    bring: 0,
    ban: 0,
    winLock: false,
    rules: rules.trim() || usualRules,
  };
}
