export type WinRateClass = 'good' | 'even' | 'bad';

export function winRateClass(wins: number, losses: number): WinRateClass {
  const games = wins + losses;
  if (games === 0) return 'even';
  const percent = (wins / games) * 100;
  if (percent >= 55) return 'good';
  return percent >= 45 ? 'even' : 'bad';
}
