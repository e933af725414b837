/*
 * Turns a hero's stats into labelled and formatted figures, each with a score that `statGrade` can
 * rate.
 */
import { round1, roundTo } from '#shared/lib/numbers';
import type { HeroStats } from './codex-stats';

interface GradedFigure {
  label: string;
  value: string;
  /** From 0 to 100. Determines the grade. */
  score: number;
}

/** The hero's figures with their scores. Figures without data are left out. */
export function performanceGrades(stats: HeroStats): GradedFigure[] {
  const { winRate, pickRate, avgDamagePerGame = 0, totalDamageDealt = 0, totalDamageReceived = 0 } = stats;
  // Null stands for missing data and also avoids a division by zero. An efficiency of 0 is a real
  // result and stays in the list.
  const efficiency = totalDamageReceived > 0 ? totalDamageDealt / totalDamageReceived : null;
  // The factors bring the figures to the common scale of the grades: a pick rate of 40 scores 80,
  // an average damage of 31 scores 62, and dealing as much damage as received scores 50.
  return [
    { label: 'Win Rate', value: `${round1(winRate)}%`, score: winRate },
    { label: 'Pick Rate', value: `${round1(pickRate)}%`, score: pickRate * 2 },
    ...(avgDamagePerGame > 0
      ? [
          {
            label: 'Avg Dmg',
            value: `${round1(avgDamagePerGame)}`,
            score: Math.min(100, avgDamagePerGame * 2),
          },
        ]
      : []),
    ...(efficiency === null
      ? []
      : [
          {
            label: 'Dmg Eff.',
            value: roundTo(efficiency, 2).toFixed(2),
            score: Math.min(100, efficiency * 50),
          },
        ]),
  ];
}
