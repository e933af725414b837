/*
 * Translates a score into a letter and the colour that goes with it.
 */
import { TIER_TONES } from '../tier-tones';

/**
 * Has to stay sorted from the highest limit down, because the first match wins: 70 misses 80 but
 * reaches 65, so it is an A.
 */
const GRADES = [
  { least: 80, letter: 'S', tone: TIER_TONES.S },
  { least: 65, letter: 'A', tone: TIER_TONES.A },
  { least: 50, letter: 'B', tone: TIER_TONES.B },
  { least: 35, letter: 'C', tone: TIER_TONES.C },
  { least: 20, letter: 'D', tone: TIER_TONES.D },
] as const;

const LOWEST = { letter: 'F', tone: 'var(--red)' } as const;

/** The grade for a score from 0 to 100. */
export function statGrade(score: number) {
  return GRADES.find(({ least }) => score >= least) ?? LOWEST;
}
